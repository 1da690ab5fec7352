/*
 * Finds the ids that an SVG element holds and uses, and renames them. Only usedBy() knows what a
 * use looks like, a `#id` in an href or a `url(#id)` in any value, so collecting and prefixing
 * agree on it. The sets of References let addWhatIsUsed() go from one added element to the next.
 */
#include "pack/picture/References.h"

namespace marovell::pack {

namespace {

// The id that an attribute uses, as a part of its value; empty when it uses none.
std::string_view usedBy(const pugi::xml_attribute& attribute, std::size_t from = 0) {
    constexpr std::string_view opening = "url(#";
    const std::string_view value = attribute.value();
    if (from == 0 && value.starts_with('#') && std::string_view(attribute.name()).ends_with("href"))
        return value.substr(1);
    const auto at = value.find(opening, from);
    if (at == value.npos) return {};
    const std::string_view rest = value.substr(at + opening.size());
    return rest.substr(0, rest.find(')'));
}

// Calls a function with each id that the attribute uses and its place in the value.
void forEachUse(const pugi::xml_attribute& attribute, const auto& visit) {
    std::size_t at = 0;
    // The next search starts at the id just found, at 1 or later, where a `#id` no longer counts,
    // so an href ends after one round.
    for (std::string_view id; !(id = usedBy(attribute, at)).empty();) {
        at = std::size_t(id.data() - attribute.value());
        visit(id, at);
    }
}

}  // namespace

void forEachElement(const pugi::xml_node& element, const std::function<void(pugi::xml_node)>& visit) {
    visit(element);
    for (pugi::xml_node child = element.first_child(); child; child = child.next_sibling()) {
        if (child.type() == pugi::node_element) forEachElement(child, visit);
    }
}

References::References(const pugi::xml_node& element) {
    forEachElement(element, [this](pugi::xml_node node) {
        if (const pugi::xml_attribute id = node.attribute("id")) ids.emplace(id.value());
        for (const pugi::xml_attribute attribute : node.attributes()) {
            forEachUse(attribute, [this](std::string_view id, std::size_t) { uses.emplace(id); });
        }
    });
}

void addWhatIsUsed(const pugi::xml_node& element, const std::function<pugi::xml_node(const std::string& id)>& add) {
    References own(element);
    while (!own.uses.empty()) {
        const std::string id = own.uses.extract(own.uses.begin()).value();
        // The id is noted before `add` runs, so things that use each other come to an end.
        if (own.ids.insert(id).second) own.uses.merge(References(add(id)).uses);
    }
}

void prefixIds(const pugi::xml_node& element, const std::string& prefix) {
    forEachElement(element, [&](pugi::xml_node node) {
        if (pugi::xml_attribute id = node.attribute("id")) id = (prefix + id.value()).c_str();
        for (pugi::xml_attribute attribute : node.attributes()) {
            if (usedBy(attribute).empty()) continue;
            std::string value = attribute.value();
            std::size_t grown = 0;
            forEachUse(attribute, [&](std::string_view, std::size_t at) {
                // Places are those of the unchanged attribute: with the prefix `a-`, the second id
                // in `url(#x) url(#y)` moves from 13 to 15.
                value.insert(at + grown, prefix);
                grown += prefix.size();
            });
            // Written last, because forEachUse() reads the attribute's own text as it goes.
            attribute = value.c_str();
        }
    });
}

}  // namespace marovell::pack
