/*
 * Decodes the bytes of resource files into Content, where a failure gives the empty one. XML and
 * bundles of documents go through readOnce(), which can keep its results; pictures are decoded
 * anew at each call.
 */
#include "resources/loading/Content.h"

#include "platform/reader/Picture.h"

namespace marovell {

namespace {

// Without a map nothing is kept. The keys are the whole bytes of the files, not their names. There
// is no lock, so it must stay off where workers read.
std::optional<std::map<std::string, Content, std::less<>>> keptContents;  // by their files

template <class File>
Content readOnce(const File& file, Content (*read)(const File&)) {
    if (!keptContents) return read(file);
    const std::string_view bytes = file;
    const auto kept = keptContents->find(bytes);
    // A failed read is kept as well, as empty content.
    return (kept != keptContents->end() ? kept : keptContents->emplace(bytes, read(file)).first)->second;
}

Content parseDocument(const std::string_view& file) {
    const auto document = std::make_shared<pugi::xml_document>();
    // load_buffer() copies the bytes, so the document may outlive the file.
    return document->load_buffer(file.data(), file.size()) ? Content(XmlPtr(document)) : Content();
}

Content listDocuments(const FileBytes& zip) {
    auto entries = readZip(zip);
    if (!entries) return {};
    for (ZipEntry& entry : *entries) {
        constexpr std::size_t extension = 4;  // ".xml"
        // "login.xml" has 9 letters and keeps 5: "login". The minimum stops a name shorter than
        // four from wrapping below zero; it becomes empty.
        entry.name.resize(entry.name.size() - std::min(extension, entry.name.size()));
    }
    return std::move(*entries);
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

Content readDocuments(const FileBytes& zip) {
    return readOnce(zip, listDocuments);
}

}  // namespace marovell
