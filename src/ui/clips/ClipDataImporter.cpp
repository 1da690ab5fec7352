/*
 * Builds playable clips from documents in two stages. The document is parsed once into a
 * ClipDocument, which its clips share; then build() looks up the textures and makes a new
 * ConvertedClip for each call.
 */
#include "ui/clips/ClipDataImporter.h"

#include <map>
#include <stdexcept>

#include "resources/loading/CAssetManager.h"
#include "resources/loading/CZipManager.h"

namespace marovell {

// What is read of a document belongs to no world: those that share the document share that, too.
static std::shared_ptr<const ClipDocument> readClipDocument(std::string_view id, const XmlPtr& document) {
    // Weak keys, so this cache doesn't keep a removed document alive. They are ordered by owner
    // and not by address, so an expired key keeps its place and a new document at the same address
    // isn't taken for the old one.
    static std::map<std::weak_ptr<const pugi::xml_document>, std::shared_ptr<const ClipDocument>, std::owner_less<>>
        read;
    if (!document) throw std::runtime_error("there is no animation " + std::string(id));
    const auto known = read.find(document);
    if (known != read.end()) return known->second;
    // Only when another document is read, so what was read of a removed one can stay until then.
    std::erase_if(read, [](const auto& entry) { return entry.first.expired(); });
    // The right side is evaluated first. If the document can't be read, the exception leaves no
    // empty entry behind to be found next time.
    return read[document] = std::make_shared<const ClipDocument>(document->document_element());
}

// Null for an object that isn't an image, so the textures keep the same indices as the document's
// objects.
static TexturePtr textureOf(const ClipDocument::Object& object) {
    const auto* const image = std::get_if<ClipDocument::Image>(&object.kind);
    if (!image) return nullptr;
    if (TexturePtr texture = CAssetManager::getInstance().getTexture(image->region)) return texture;
    throw std::runtime_error("createImage texture null Name : " + image->region);
}

static void giveMask(ConvertedClip& clip, const Rect& mask) {
    clip.gs_bMask(true);
    clip.gs_nMaskX(mask.x);
    clip.gs_nMaskY(mask.y);
    clip.gs_nMaskWidth(mask.width);
    clip.gs_nMaskHeight(mask.height);
    clip.SetMaskEnable(true);
}

static std::shared_ptr<ConvertedClip> build(const std::shared_ptr<const ClipDocument>& document, bool loop,
                                            const Task& complete, double frameRate) {
    std::vector<TexturePtr> textures;
    std::ranges::transform(document->objects, std::back_inserter(textures), textureOf);
    // A frame rate of 0 or less means the document's own.
    const auto source = std::make_shared<const ClipSource>(
        ClipSource{document, std::move(textures), frameRate > 0 ? frameRate : document->frameRate});
    const auto clip = std::make_shared<ConvertedClip>(source, 0, loop, complete);
    // Object 0 is the whole animation. Its name, place and alpha go to the outermost clip.
    const ClipDocument::Object& whole = document->objects.front();
    clip->name(whole.name);
    clip->matrix(whole.place.matrix());
    clip->alpha(whole.alpha);
    if (document->mask) giveMask(*clip, *document->mask);
    return clip;
}

std::shared_ptr<ConvertedClip> ClipDataImporter::importFromXML(std::string_view id, const XmlPtr& document, bool loop,
                                                               const Task& complete, double frameRate) {
    return build(readClipDocument(id, document), loop, complete, frameRate);
}

std::shared_ptr<ConvertedClip> ClipDataImporter::import(std::string_view id, bool loop, const Task& complete,
                                                        double frameRate) {
    // Passes the reader along, so that the manager can have its document read through the same
    // cache.
    return build(CZipManager::getInstance().GetClip(id, readClipDocument), loop, complete, frameRate);
}

}  // namespace marovell
