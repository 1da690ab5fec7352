#include "ui/clips/ClipDataImporter.h"

#include <map>
#include <stdexcept>

#include "resources/loading/CAssetManager.h"
#include "resources/loading/CZipManager.h"

namespace marovell {

// What is read of a document belongs to no world: those that share the document share that, too.
static std::shared_ptr<const ClipDocument> readClipDocument(std::string_view id, const XmlPtr& document) {
    static std::map<std::weak_ptr<const pugi::xml_document>, std::shared_ptr<const ClipDocument>, std::owner_less<>>
        read;
    if (!document) throw std::runtime_error("there is no animation " + std::string(id));
    const auto known = read.find(document);
    if (known != read.end()) return known->second;
    std::erase_if(read, [](const auto& entry) { return entry.first.expired(); });
    return read[document] = std::make_shared<const ClipDocument>(document->document_element());
}

static void giveMask(ConvertedClip& clip, const Rect& mask) {
    clip.gs_bMask(true);
    clip.gs_nMaskX(mask.x);
    clip.gs_nMaskY(mask.y);
    clip.gs_nMaskWidth(mask.width);
    clip.gs_nMaskHeight(mask.height);
    clip.SetMaskEnable(true);
}

static std::shared_ptr<ConvertedClip> clipOf(const std::shared_ptr<const ClipDocument>& read, bool loop,
                                             const Task& complete, double frameRate) {
    std::vector<TexturePtr> pictures;
    for (const ClipDocument::Image& image : read->images) {
        pictures.push_back(CAssetManager::getInstance().getTexture(image.region));
        if (!pictures.back()) throw std::runtime_error("createImage texture null Name : " + image.region);
    }
    const auto clip = std::make_shared<ConvertedClip>(read, std::move(pictures),
                                                      frameRate > 0 ? frameRate : read->frameRate, loop, complete);
    clip->name(read->name);
    clip->matrix(read->pose.gs_oTransformationMatrix.matrix());
    clip->alpha(read->pose.gs_nAlpha);
    if (read->mask) giveMask(*clip, *read->mask);
    return clip;
}

std::shared_ptr<ConvertedClip> ClipDataImporter::importFromXML(std::string_view id, const XmlPtr& document, bool loop,
                                                               Task complete, double frameRate) {
    return clipOf(readClipDocument(id, document), loop, complete, frameRate);
}

std::shared_ptr<ConvertedClip> ClipDataImporter::import(std::string_view id, bool loop, Task complete,
                                                        double frameRate) {
    return clipOf(CZipManager::getInstance().GetClip(id, readClipDocument), loop, complete, frameRate);
}

}  // namespace marovell
