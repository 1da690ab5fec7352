#include "resources/loading/Content.h"

#include "platform/reader/Picture.h"
#include "platform/reader/Zip.h"

namespace marovell {

namespace {

std::optional<std::map<std::string, Content, std::less<>>> keptContents;  // by their files

Content readOnce(std::string_view file, Content (*read)(std::string_view)) {
    if (!keptContents) return read(file);
    const auto kept = keptContents->find(file);
    return (kept != keptContents->end() ? kept : keptContents->emplace(file, read(file)).first)->second;
}

Content parseDocument(std::string_view file) {
    const auto document = std::make_shared<pugi::xml_document>();
    return document->load_buffer(file.data(), file.size()) ? Content(XmlPtr(document)) : Content();
}

Content unpackDocuments(std::string_view zip) {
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

}  // namespace

void keepWhatIsRead(bool keeps) {
    if (!keeps) return keptContents.reset();
    if (!keptContents) keptContents.emplace();
}

Content readImage(std::string_view file) {
    auto pixels = readPicture(file);
    return pixels ? Content(std::move(*pixels)) : Content();
}

Content readTiles(const FileBytes& file) {
    auto tiles = TiledPicture::read(file);
    return tiles ? Content(std::move(*tiles)) : Content();
}

Content readXml(std::string_view file) {
    return readOnce(file, parseDocument);
}

Content readDocuments(std::string_view zip) {
    return readOnce(zip, unpackDocuments);
}

}  // namespace marovell
