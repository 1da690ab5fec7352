#include "ui/clips/ClipDataImporter.h"

#include <stdexcept>

#include "resources/loading/CAssetManager.h"

namespace marovell {

std::shared_ptr<ConvertedClip> ClipDataImporter::importFromXML(std::string_view id, const XmlPtr& document, bool loop,
                                                               Task complete, double frameRate) {
    const auto read = World::current().single<ClipDataImporter>().read(id, document);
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
    return clip;
}

std::shared_ptr<const ClipDocument> ClipDataImporter::read(std::string_view id, const XmlPtr& document) {
    if (!document) throw std::runtime_error("there is no animation " + std::string(id));
    const auto known = m_read.find(document);
    if (known != m_read.end()) return known->second;
    std::erase_if(m_read, [](const auto& entry) { return entry.first.expired(); });
    return m_read[document] = std::make_shared<const ClipDocument>(document->document_element());
}

}  // namespace marovell
