/*
 * Turns a short list of groups into the full XML list. The constructor parses it, resolve replaces
 * each item by the files it stands for and checks the outcome, and filesOfGroups and write work on
 * the groups that resolve has stored. So resolve comes before them, and only once, since it
 * appends. The groups refer to nodes of m_document, which has to stay as long as they do. The set
 * of ids passes from list to list, which is how an id used in two lists is noticed.
 */
#include "pack/ResourceList.h"

#include <algorithm>
#include <sstream>

#include "pack/Problem.h"

namespace marovell::pack {

namespace {

// Version numbers are cut off at the first "_" of an address and extensions at its first point.
bool isPlain(std::string_view file) {
    // Looks at the whole path: "home/jov.png" passes, while "home_1/jov.png", "home/jov.min.png"
    // and a name without any extension do not.
    return file.find('_') == file.npos && std::count(file.begin(), file.end(), '.') == 1;
}

// An empty text gives no parts, so a group without childloadgroup has nothing to check. Blanks are
// kept: "a, b" gives "a" and " b".
std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
    return parts;
}

}  // namespace

// "main/game.list" gives the folder "main/" and the target "main/game.xml". Without a slash, rfind
// returns npos, adding 1 makes it 0, and the folder is empty.
ResourceList::ResourceList(const Path& file, const std::string& name)
    : m_name(name),
      m_folder(name.substr(0, name.rfind('/') + 1)),
      m_target(name.substr(0, name.rfind('.')) + ".xml"),
      m_document(parseXml(readFile(file), name)) {}

std::vector<std::string> ResourceList::resolve(const std::map<std::string, const Source*>& sources,
                                               std::set<std::string>& ids) {
    std::vector<std::string> problems;
    for (const pugi::xml_node node : m_document.document_element().children("group")) {
        Group group{node, {}};
        const std::string id = node.attribute("id").value();
        for (const pugi::xml_node item : node.children("item")) {
            const std::string name = m_folder + item.attribute("url").value();
            const std::vector<Item> found = find(name, sources);
            if (found.empty()) {
                // A missing name is noted and the loop goes on, so that one run shows all of them.
                problems.push_back(m_name + ": the group " + id + " names " + name + ", which is missing");
            }
            for (const Item& each : found) {
                Entry entry{each, {}};
                for (const auto attribute : item.attributes()) entry.attributes[attribute.name()] = attribute.value();
                // An id given in the list goes to each file the item stands for. With two files
                // check finds the second one taken, unless the group or the item is exempt there.
                if (entry.attributes.contains("id")) entry.item.id = entry.attributes["id"];
                group.entries.push_back(std::move(entry));
            }
        }
        m_groups.push_back(std::move(group));
    }
    check(ids, problems);
    return problems;
}

std::vector<Item> ResourceList::find(const std::string& name, const std::map<std::string, const Source*>& sources) {
    // A list may name its own target, which is answered here without marking a source as used:
    // "main/game.xml" gets the id "game.xml".
    if (name == m_target) return {{name.substr(m_folder.size()), name}};
    const auto whole = sources.find(name);
    if (whole != sources.end()) {
        m_used.insert(name);
        return whole->second->items();
    }
    // The name is no source, so it may be a single file made of one. The source counts as used
    // even if only this file of it is wanted.
    for (const auto& [source, made] : sources) {
        for (const Item& item : made->items()) {
            if (item.file != name) continue;
            m_used.insert(source);
            return {item};
        }
    }
    return {};
}

void ResourceList::check(std::set<std::string>& ids, std::vector<std::string>& problems) const {
    std::set<std::string> groups;
    const auto report = [&](const Group& group, const std::string& what) {
        problems.push_back(m_name + ": the group " + group.node.attribute("id").value() + " " + what);
    };
    for (const Group& group : m_groups) {
        if (!groups.insert(group.node.attribute("id").value()).second) report(group, "is there twice");
        if (std::string_view(group.node.first_attribute().name()) != "id") report(group, "needs its id first");
        // Asks the list's own nodes and not the entries, so a group whose items are all missing is
        // not called empty as well.
        if (!group.node.child("item")) report(group, "is empty");
        const bool isOnTheWeb = std::string_view(group.node.attribute("base").value()).starts_with("http");
        for (const Entry& entry : group.entries) {
            const std::string& file = entry.item.file;
            if (!isPlain(file)) {
                report(group, "has " + file + ": no \"_\" and one point only in a file's or folder's name");
            }
            // The order matters: insert comes last, so items that are exempt neither fail here nor
            // put their ids into the set.
            if (!isOnTheWeb && !entry.attributes.contains("shared") && !ids.insert(entry.item.id).second) {
                report(group, "has an item " + entry.item.id + ", which exists already");
            }
        }
    }
    // A second pass, once all ids are collected, since a group may load one that stands further
    // down.
    for (const Group& group : m_groups) {
        for (const std::string& child : split(group.node.attribute("childloadgroup").value(), ',')) {
            if (!groups.contains(child)) report(group, "loads \"" + child + "\", which is no group");
        }
    }
}

std::map<std::string, std::vector<std::string>> ResourceList::filesOfGroups() const {
    std::map<std::string, std::vector<std::string>> files;
    for (const Group& group : m_groups) {
        // A group without entries gets no key in the result.
        for (const Entry& entry : group.entries) files[group.node.attribute("id").value()].push_back(entry.item.file);
    }
    return files;
}

std::string ResourceList::write(const std::function<std::uintmax_t(const std::string& file)>& sizeOf) const {
    pugi::xml_document document;
    pugi::xml_node files = document.append_child("files");
    for (const Group& group : m_groups) {
        pugi::xml_node node = files.append_child("group");
        for (const pugi::xml_attribute attribute : group.node.attributes()) {
            // The base goes into each url instead: with the folder "main/" and the base "x/", the
            // file "main/jov/a.png" becomes "x/jov/a.png".
            if (std::string_view(attribute.name()) != "base") node.append_copy(attribute);
        }
        for (const Entry& entry : group.entries) {
            const std::string& file = entry.item.file;
            pugi::xml_node item = node.append_child("item");
            // The id is added before all else, as the first attribute is the one the game goes by.
            item.append_attribute("id") = entry.item.id.c_str();
            item.append_attribute("url") =
                (group.node.attribute("base").value() + file.substr(m_folder.size())).c_str();
            if (!entry.attributes.contains("size")) {
                item.append_attribute("size") = std::to_string(sizeOf(file)).c_str();
            }
            if (!entry.item.type.empty()) item.append_attribute("type") = entry.item.type.c_str();
            for (const auto& [name, value] : entry.attributes) {
                // These were dealt with above. A size from the list is not among them, because the
                // step above passed it over and it is written here. The map is sorted, so the
                // order of the attributes is the same in each build.
                if (name != "id" && name != "url" && name != "type") {
                    item.append_attribute(name.c_str()) = value.c_str();
                }
            }
        }
    }
    return writeXml(document);
}

}  // namespace marovell::pack
