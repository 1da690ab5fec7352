/*
 * Reads a folder of clip sources and offers them as one zip. read expands the templates into
 * m_clips, which products then uses for the key and, when the product's function is called,
 * makeClips for the documents.
 */
#include "pack/clip/ClipSource.h"

#include "pack/Problem.h"
#include "pack/clip/ClipMaker.h"

namespace marovell::pack {

void ClipSource::read(Workshop& workshop) {
    for (const auto& entry : std::filesystem::directory_iterator(m_file)) {
        const std::string name = m_name + "/" + entry.path().filename().string();
        workshop.clips.claim(entry.path().stem(), name);
        const pugi::xml_document source = parseXml(readFile(entry), name);
        workshop.templates.writeOut(source, m_clips[entry.path().stem()], {}, name);
    }
    if (m_clips.empty()) throw Problem(m_name, "holds no clip");
}

// The key holds the expanded clips and the sizes of the regions they show, because ClipMaker works
// out image offsets from these sizes. m_clips is sorted by id, so the order of the folder's
// entries has no effect.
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
    // The function keeps this and a reference to the regions, so both must live until it is
    // called.
    return {
        {key, {file}, {}, [this, file, &regions] { return std::vector{File{file, writeZip(makeClips(regions))}}; }}};
}

FilesToZip ClipSource::makeClips(const Regions& regions) const {
    FilesToZip files;
    for (const auto& [id, clip] : m_clips) {
        try {
            // A new maker for each clip, as it gathers its document and object numbers in members.
            files.emplace_back(id + ".xml", ClipMaker(id, regions).make(clip.document_element()));
        } catch (const std::exception& error) {
            throw Problem(m_name + "/" + id + ".xml", error.what());
        }
    }
    return files;
}

}  // namespace marovell::pack
