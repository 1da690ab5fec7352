#include "resources/loading/Content.h"

#include "platform/reader/Picture.h"
#include "platform/reader/Zip.h"

namespace marovell {

Content readImage(std::string_view file) {
    auto pixels = readPicture(file);
    return pixels ? Content(std::move(*pixels)) : Content();
}

Content readXml(std::string_view file) {
    const auto document = std::make_shared<pugi::xml_document>();
    return document->load_buffer(file.data(), file.size()) ? Content(XmlPtr(document)) : Content();
}

Content readDocuments(std::string_view zip) {
    auto entries = readZip(zip);
    if (!entries) return {};
    Documents documents;
    for (ZipEntry& entry : *entries) {
        constexpr std::size_t extension = 4;  // ".xml"
        const std::string name = entry.name.substr(0, entry.name.size() - std::min(extension, entry.name.size()));
        documents.emplace_back(name, std::move(entry.content));
    }
    return documents;
}

}  // namespace marovell
