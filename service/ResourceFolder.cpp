/*
 * Reads resource files for addresses with or without a version. read strips the version, readFile
 * keeps to the folder, and withVersions rewrites start.xml so that its addresses carry a hash of
 * each file's content, which read later strips again.
 */
#include "service/ResourceFolder.h"

#include <functional>
#include <pugixml.hpp>
#include <sstream>

namespace marovell {

std::optional<std::string> ResourceFolder::read(const std::string& address) const {
    std::string name = address;
    // In "main/chips_7.png" the "_" is at 10 and the last dot at 12, so two characters go. Without
    // a "_" version is npos, and the name stays whole.
    const std::size_t version = name.find('_'), extension = name.rfind('.');
    if (version < extension && extension != name.npos) name.erase(version, extension - version);
    auto content = readFile(name);
    return content && name == "start.xml" ? withVersions(*content) : content;
}

std::optional<std::string> ResourceFolder::readFile(const std::string& address) const {
    // Normalizing first turns "a/../../b" into "../b", so the first part alone shows whether the
    // path leaves the folder.
    const Path inside = Path(address).lexically_normal();
    const bool outside = inside.empty() || inside.is_absolute() || *inside.begin() == "..";
    return outside ? std::nullopt : m_files.read(m_folder / inside);
}

std::string ResourceFolder::withVersions(const std::string& list) const {
    pugi::xml_document document;
    document.load_string(list.c_str());
    for (const pugi::xml_node group : document.document_element().children()) {
        for (const pugi::xml_node item : group.children()) {
            std::string url = item.attribute("url").value();
            const auto content = readFile(url);
            // The list is asked for by its plain name, and an entry without a readable file keeps
            // its address.
            if (!content || url == "start.xml") continue;
            url.insert(url.rfind('.'), "_" + std::to_string(std::hash<std::string>()(*content)));
            item.attribute("url") = url.c_str();
        }
    }
    std::ostringstream text;
    document.save(text);
    return text.str();
}

}  // namespace marovell
