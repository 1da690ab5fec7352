#pragma once

#include <functional>
#include <map>
#include <set>

#include "pack/Source.h"

namespace marovell::pack {

// A list of what the game loads, in groups. It is written as the game reads it, but for short: an item's url names a
// source, "main/jov/home/jovhome.atlas", and stands for all files made of it, or one of those files alone. Attributes
// that an item has are kept, the others are added. Of a group, `base` is put before each url; one with a web address
// there has the same files as another, and their ids. Apart from that, only an item that says shared="true" may be
// another group's too; such groups have to be removed together.
class ResourceList {
public:
    // `name` is the list's path in assets/; urls count from its folder.
    ResourceList(const Path& file, const std::string& name);

    // The file that the list becomes.
    const std::string& target() const { return m_target; }

    // Finds what the groups name, and says what is wrong with them. `sources` are all there are, by name; `ids` are
    // those of the items of all lists so far, and get this one's.
    std::vector<std::string> resolve(const std::map<std::string, const Source*>& sources, std::set<std::string>& ids);

    // The sources that the list names.
    const std::set<std::string>& used() const { return m_used; }

    // By the groups' ids.
    std::map<std::string, std::vector<std::string>> filesOfGroups() const;

    std::string write(const std::function<std::uintmax_t(const std::string& file)>& sizeOf) const;

private:
    struct Entry {
        Item item;
        std::map<std::string, std::string> attributes;  // those that the source gives
    };
    struct Group {
        pugi::xml_node node;
        std::vector<Entry> entries;
    };

    std::vector<Item> find(const std::string& name, const std::map<std::string, const Source*>& sources);
    void check(std::set<std::string>& ids, std::vector<std::string>& problems) const;

    std::string m_name, m_folder, m_target;
    pugi::xml_document m_document;
    std::vector<Group> m_groups;
    std::set<std::string> m_used;
};

}  // namespace marovell::pack
