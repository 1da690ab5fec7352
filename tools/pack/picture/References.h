#pragma once

#include <functional>
#include <pugixml.hpp>
#include <set>
#include <string>

namespace marovell::pack {

using Ids = std::set<std::string, std::less<>>;

// What an element of SVG and all below it are called, and what they use.
struct References {
    explicit References(const pugi::xml_node& element);

    Ids ids, uses;
};

// Has `add` add each thing that the element uses and doesn't hold, and what that uses. It returns what it added.
void addWhatIsUsed(const pugi::xml_node& element, const std::function<pugi::xml_node(const std::string& id)>& add);

// Puts a prefix before all ids in and below the element, and before their uses.
void prefixIds(const pugi::xml_node& element, const std::string& prefix);

// Calls a function with the element and each element below it.
void forEachElement(const pugi::xml_node& element, const std::function<void(pugi::xml_node)>& visit);

}  // namespace marovell::pack
