#include "pack/picture/Definitions.h"

#include <set>

#include "pack/Problem.h"

namespace marovell::pack {

namespace {

using Ids = std::set<std::string, std::less<>>;

// What the node and all below it are called and what they use.
struct References : pugi::xml_tree_walker {
    bool for_each(pugi::xml_node& node) override {
        for (const pugi::xml_attribute attribute : node.attributes()) {
            const std::string_view name = attribute.name(), value = attribute.value();
            if (name == "id") ids.emplace(value);
            if ((name == "href" || name == "xlink:href") && value.starts_with('#')) uses.emplace(value.substr(1));
            addAddresses(value);
        }
        return true;
    }

    void addAddresses(std::string_view value) {
        constexpr std::string_view opening = "url(#";
        for (auto at = value.find(opening); at != value.npos; at = value.find(opening, at)) {
            at += opening.size();
            uses.emplace(value.substr(at, value.find(')', at) - at));
        }
    }

    Ids ids, uses;
};

}  // namespace

Definitions::Definitions(const Path& folder) {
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
    References own;
    picture.traverse(own);
    pugi::xml_node place;
    Ids missing = own.uses;
    while (!missing.empty()) {
        const std::string id = missing.extract(missing.begin()).value();
        if (own.ids.contains(id)) continue;
        const auto found = m_nodes.find(id);
        if (found == m_nodes.end()) throw Problem(name, "uses #" + id + ", which neither it nor shared/ has");
        if (!place) place = picture.prepend_child("defs");
        pugi::xml_node copy = place.append_copy(found->second);
        own.ids.insert(id);
        References more;
        more.for_each(copy);
        copy.traverse(more);
        missing.merge(more.uses);
    }
}

}  // namespace marovell::pack
