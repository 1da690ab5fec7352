#include "pack/clip/ClipSource.h"

#include <zip.h>

#include "pack/Problem.h"
#include "pack/clip/ClipMaker.h"

namespace marovell::pack {

namespace {

// The same files give the same zip, whenever it is made.
std::string makeZip(const std::vector<File>& files) {
    zip_error_t error;
    zip_source_t* const content = zip_source_buffer_create(nullptr, 0, 0, &error);
    zip_source_keep(content);  // for reading it after the archive is closed
    zip_t* const archive = zip_open_from_source(content, ZIP_TRUNCATE, &error);
    for (const File& file : files) {
        zip_source_t* const source = zip_source_buffer(archive, file.content.data(), file.content.size(), 0);
        const auto index = zip_uint64_t(zip_file_add(archive, file.name.c_str(), source, ZIP_FL_ENC_UTF_8));
        zip_file_set_mtime(archive, index, 0, 0);
    }
    if (zip_close(archive) != 0) throw std::runtime_error("can't be zipped");

    zip_source_open(content);
    zip_source_seek(content, 0, SEEK_END);
    std::string zip(std::size_t(zip_source_tell(content)), '\0');
    zip_source_seek(content, 0, SEEK_SET);
    zip_source_read(content, zip.data(), zip.size());
    zip_source_close(content);
    zip_source_free(content);
    return zip;
}

}  // namespace

void ClipSource::read(Workshop& workshop) {
    for (const auto& entry : std::filesystem::directory_iterator(m_file)) {
        const std::string name = m_name + "/" + entry.path().filename().string();
        const pugi::xml_document source = parseXml(readFile(entry), name);
        workshop.templates.writeOut(source, m_clips[entry.path().stem()], {}, name);
    }
    if (m_clips.empty()) throw Problem(m_name, "holds no clip");
}

std::vector<Product> ClipSource::products(const Workshop& workshop) {
    std::string key;
    for (const auto& [id, clip] : m_clips) {
        key += id + writeXml(clip, false);
        for (const pugi::xpath_node picture : clip.select_nodes("//picture")) {
            const Size* const size = workshop.regions.find(picture.node().attribute("region").value());
            key += size ? numberText(size->width) + "x" + numberText(size->height) : " none";
        }
    }
    const std::string file = m_target + ".zip";
    const Regions& regions = workshop.regions;
    return {{key, {file}, {}, [this, file, &regions] { return std::vector{File{file, makeZip(makeClips(regions))}}; }}};
}

std::vector<File> ClipSource::makeClips(const Regions& regions) const {
    std::vector<File> files;
    for (const auto& [id, clip] : m_clips) {
        try {
            files.push_back({id + ".xml", ClipMaker(id, regions).make(clip.document_element())});
        } catch (const std::exception& error) {
            throw Problem(m_name + "/" + id + ".xml", error.what());
        }
    }
    return files;
}

}  // namespace marovell::pack
