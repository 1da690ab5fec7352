#pragma once

#include <map>
#include <string>

#include "pack/source/Template.h"

namespace marovell::pack {

// What all pictures share: the house's gradients, patterns, shapes and finished drawings, each with an id of its own at
// the top of a file in shared/. A picture uses them as if they were its own: fill="url(#brass)", <use href="#lock"/>.
class Definitions {
public:
    explicit Definitions(const Path& folder);

    // Puts what the picture refers to, and what that refers to, into it.
    void complete(pugi::xml_node picture, const std::string& name) const;

private:
    std::vector<pugi::xml_document> m_files;
    std::map<std::string, pugi::xml_node, std::less<>> m_nodes;
};

}  // namespace marovell::pack
