/*
 * Translates a short layout source into the game's clipData format. write goes down the tree and
 * makes a "position" element for each source element, with its attributes renamed by
 * copyAttributes. Text elements then go to writeText and end there; for the others findLooks and
 * check compare pictures with the atlas regions before their children are written. The helpers
 * read the copied element, under the game's names, so copying has to come first.
 */
#include "pack/layout/LayoutMaker.h"

#include <set>
#include <stdexcept>

namespace marovell::pack {

namespace {

struct Kind {
    const char* type;
    const char* flag = nullptr;  // an attribute that is "true"
};

// What an element's name becomes: the game's type and, for some, an attribute set to "true".
// Sprites and places are images whose flag spares them the search for a picture in check.
const std::map<std::string_view, Kind> kinds = {
    {"container", {"MovieClip"}}, {"image", {"image"}},   {"text", {"textField"}},
    {"label", {"textField"}},     {"button", {"Button"}}, {"sprite", {"image", "spriteType"}},
    {"place", {"image", "pass"}},
};

// Short names of the source, and what the game calls them.
const std::map<std::string_view, const char*> names = {
    {"picture", "samelabel"}, {"down", "buttonDown"}, {"off", "buttondisable"}, {"colour", "color"}};

bool isTrue(const pugi::xml_node& element, const char* flag) {
    return std::string_view(element.attribute(flag).value()) == "true";
}

// The game gets the colour as a decimal number: #FFF4D6 becomes 16774358.
std::string decimalColour(const std::string& colour) {
    if (!colour.starts_with('#')) throw std::runtime_error("a colour looks like #FFF4D6, not " + colour);
    return std::to_string(std::stoul(colour.substr(1), nullptr, 16));
}

void copyAttributes(const pugi::xml_node& source, pugi::xml_node target) {
    for (const pugi::xml_attribute attribute : source.attributes()) {
        // Skips the id, which write has already set, and empty values, so that later tests for a
        // missing attribute treat both alike.
        if (std::string_view(attribute.name()) == "id" || !*attribute.value()) continue;
        const auto name = names.find(attribute.name());
        const bool isColour = std::string_view(attribute.name()) == "colour";
        // The string from decimalColour lives until the end of this statement, long enough for the
        // assignment to copy it.
        target.append_attribute(name == names.end() ? attribute.name() : name->second) =
            isColour ? decimalColour(attribute.value()).c_str() : attribute.value();
    }
}

}  // namespace

std::string LayoutMaker::make(const pugi::xml_node& layout) const {
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("clipData");
    write(layout, root.append_child("objects"), false);
    root.append_child("UIPosition").append_attribute("name") = layout.attribute("name").value();
    return writeXml(document);
}

void LayoutMaker::write(const pugi::xml_node& source, pugi::xml_node target, bool isPassed) const {
    // Belongs to this call, so ids must differ among siblings only; another container may use the
    // same one.
    std::set<std::string> ids;
    for (const pugi::xml_node node : source.children()) {
        if (node.type() != pugi::node_element) continue;
        const auto kind = kinds.find(node.name());
        if (kind == kinds.end()) throw std::runtime_error("<" + std::string(node.name()) + "> is unknown");
        // An image without an id goes by the name of its picture and may appear more than once.
        const bool isOrnament = kind->first == "image" && !node.attribute("id");
        const std::string id = node.attribute(isOrnament ? "picture" : "id").value();
        const bool isLabel = kind->first == "label";
        if (id.empty() && !isLabel) throw std::runtime_error("a " + std::string(node.name()) + " has no id");
        if (!isLabel && !isOrnament && !ids.insert(id).second) throw std::runtime_error(id + " is there twice");

        pugi::xml_node element = target.append_child("position");
        element.append_attribute("id") = isLabel ? "label" : id.c_str();
        element.append_attribute("type") = kind->second.type;
        // The parent's id as the source has it, which is empty if it has none.
        element.append_attribute("parent") = source.attribute("id").value();
        copyAttributes(node, element);
        if (kind->second.flag) element.append_attribute(kind->second.flag) = "true";
        if (std::string_view(kind->second.type) == "textField") {
            writeText(node, element);
            continue;
        }
        // The children are tested on the source, as nothing has been written into the element yet.
        if (kind->first == "container" && !node.first_child()) throw std::runtime_error(id + " is empty");
        // Comes before check, which then covers the looks that were found as well as those written
        // by hand.
        if (kind->first == "button") findLooks(element);
        check(element, isPassed);
        // isPassed turns off the picture check for what lies below. A container sets it anew from
        // its own pass attribute; other elements hand on what they were given.
        write(node, element, kind->first == "container" ? isTrue(element, "pass") : isPassed);
    }
}

void LayoutMaker::writeText(const pugi::xml_node& source, pugi::xml_node element) const {
    // An align that is empty in the source was not copied, so it gets the default too.
    if (!element.attribute("align")) element.append_attribute("align") = "center";
    element.append_attribute("text") = source.text().get();
    const std::string key = element.attribute("key").value();
    if (!key.empty() && !m_workshop.textKeys.contains(key)) throw std::runtime_error("there is no text " + key);
}

// Looks for regions named after the button's picture, or after its id if it has none: "ok" leads
// to ok_Down and ok_Off. A look that is already given stays, and one without a region is left out
// without an error.
void LayoutMaker::findLooks(pugi::xml_node button) const {
    const std::string up = button.attribute("samelabel").as_string(button.attribute("id").value());
    for (const auto& [look, region] : {std::pair("buttonDown", up + "_Down"), {"buttondisable", up + "_Off"}}) {
        if (!button.attribute(look) && m_workshop.regions.find(region)) button.append_attribute(look) = region.c_str();
    }
}

// Pictures that the game will look for.
void LayoutMaker::check(const pugi::xml_node& element, bool isPassed) const {
    const std::string type = element.attribute("type").value();
    if (type == "MovieClip" || isPassed || isTrue(element, "pass") || isTrue(element, "spriteType")) return;
    const std::string id = element.attribute("id").value();
    const std::string picture = element.attribute("samelabel").value();
    // An image or button without a picture is looked up by its id. Looks that aren't set are empty
    // and are skipped.
    for (const std::string& region :
         {picture.empty() ? id : picture, std::string(element.attribute("buttonDown").value()),
          std::string(element.attribute("buttondisable").value())}) {
        if (!region.empty() && !m_workshop.regions.find(region)) {
            throw std::runtime_error(id + " shows " + region + ", which no atlas has");
        }
    }
}

}  // namespace marovell::pack
