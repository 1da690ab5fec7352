/*
 * Indexes the top elements of the shared files by id, and copies into a picture those it refers
 * to.
 */
#include "pack/picture/Definitions.h"

#include <set>

#include "pack/Problem.h"
#include "pack/picture/References.h"

namespace marovell::pack {

Definitions::Definitions(const Path& folder) {
    // Sorted, so that the same file is blamed for a double id on every run.
    std::set<Path> files;
    if (exists(folder)) files.insert(std::filesystem::directory_iterator(folder), {});
    for (const Path& file : files) {
        const std::string name = "shared/" + file.filename().string();
        m_files.push_back(parseXml(readFile(file), name));
        for (const pugi::xml_node node : m_files.back().document_element()) {
            const std::string id = node.attribute("id").value();
            if (!id.empty() && !m_nodes.emplace(id, node).second) throw Problem(name, "#" + id + " exists already");
        }
    }
}

void Definitions::complete(pugi::xml_node picture, const std::string& name) const {
    pugi::xml_node place;
    addWhatIsUsed(picture, [&](const std::string& id) {
        const auto found = m_nodes.find(id);
        if (found == m_nodes.end()) throw Problem(name, "uses #" + id + ", which neither it nor shared/ has");
        // Made at the first use, so a picture that needs nothing shared gets no empty defs.
        if (!place) place = picture.prepend_child("defs");
        return place.append_copy(found->second);
    });
}

}  // namespace marovell::pack
