/*
 * Turns a list of cuts into drawings that each hold a complete SVG. The list goes through the
 * templates first; then every cut takes over what the list says for all, is checked for unknown
 * attributes and is filled in from its board. Its box comes from the cut, from the board or from
 * measuring, in this order, and becomes the viewBox, while the size decides how large that box is
 * drawn.
 */
#include "pack/picture/Cuts.h"

#include <sstream>

#include "display/Geometry.h"
#include "pack/Problem.h"
#include "pack/Source.h"
#include "pack/picture/AtlasPage.h"

namespace marovell::pack {

namespace {

std::string boxText(const Rect& box) {
    return numberText(box.x) + " " + numberText(box.y) + " " + numberText(box.width) + " " + numberText(box.height);
}

Drawing framed(const std::string& region, const std::string& content, const Rect& box, Size size) {
    return {region, size,
            "<svg xmlns='http://www.w3.org/2000/svg' width='" + numberText(size.width) + "' height='" +
                numberText(size.height) + "' viewBox='" + boxText(box) + "'>" + content + "</svg>"};
}

// Looks far around a board first, and coarsely; then closely where something was.
std::string measure(const std::string& region, const std::string& content) {
    // The first look covers 4000 by 4800 units at an eighth, so 500 by 600 pixels; what lies
    // outside isn't noticed. Its border pixel is kept as 8 units of room for the second look,
    // which takes its own border off. Seen at 130 and 20 wide, something lies within x 40 to 200;
    // seen there at 7 and 146 wide, it begins at 48 and is 144 wide.
    Rect box{-1000, -1000, 4000, 4800};
    for (const double scale : {1.0 / 8, 1.0}) {
        const Box seen = visiblePart(framed(region, content, box, {box.width, box.height}).draw(scale), 1);
        const int border = scale == 1 ? 1 : 0;
        box = {box.x + (seen.x + border) / scale, box.y + (seen.y + border) / scale, (seen.width - 2 * border) / scale,
               (seen.height - 2 * border) / scale};
    }
    return boxText(box);
}

Size sizeOf(const pugi::xml_node& cut, const Rect& box) {
    const double width = cut.attribute("width").as_double(), height = cut.attribute("height").as_double();
    if (width > 0 && height > 0) return {width, height};
    // One given side sets the scale for both: a box of 240 by 112 with width="120" becomes 120 by
    // 56.
    const double scale = width > 0    ? width / box.width
                         : height > 0 ? height / box.height
                                      : cut.attribute("scale").as_double(1);
    return {box.width * scale, box.height * scale};
}

std::string contentOf(const pugi::xml_node& cut, const std::string& name, Boards& boards) {
    pugi::xml_document document;
    // The cut needs a parent, as it is searched for below this group and replaced there. The group
    // also carries the filter, which so covers all that is filled in.
    pugi::xml_node group = document.append_child("g");
    if (cut.attribute("grey").as_bool()) group.append_attribute("filter") = "grayscale(1)";
    group.append_copy(cut);
    boards.fillIn(group, name);
    std::ostringstream text;
    group.print(text, "", pugi::format_raw);
    return std::move(text).str();
}

Drawing readCut(const pugi::xml_node& cut, const std::string& name, Workshop& workshop) {
    const std::string region = cut.attribute("name").as_string(cut.attribute("id").value());
    if (region.empty()) throw Problem(name, "a cut has neither name nor id");
    const std::string content = contentOf(cut, name, workshop.boards);
    std::string bounds = cut.attribute("box") ? cut.attribute("box").value() : workshop.boards.boundsOf(cut, name);
    if (bounds.empty())
        bounds = workshop.cache.findOrMake("bounds " + content, [&] { return measure(region, content); });
    // Numbers may be parted by commas, at which reading them from the stream would stop.
    std::ranges::replace(bounds, ',', ' ');
    Rect box;
    std::istringstream(bounds) >> box.x >> box.y >> box.width >> box.height;
    if (box.width <= 0 || box.height <= 0) throw Problem(name, "nothing can be seen of " + region);
    Drawing drawing = framed(region, content, box, sizeOf(cut, box));
    drawing.slices = cut.attribute("slices").value();
    drawing.open = cut.attribute("open").value();
    return drawing;
}

}  // namespace

std::vector<Drawing> readCuts(const Path& file, const std::string& name, Workshop& workshop) {
    static const std::set<std::string_view> known = {"board", "id",    "name",   "without", "children", "placed", "box",
                                                     "scale", "width", "height", "grey",    "slices",   "open"};
    pugi::xml_document list;
    workshop.templates.writeOut(parseXml(readFile(file), name), list, {}, name);
    std::vector<Drawing> drawings;
    for (pugi::xml_node cut : list.document_element().children("cut")) {
        // Done before the check below, so a wrong attribute on the list is noticed as well.
        for (const pugi::xml_attribute common : cut.parent().attributes()) {
            if (!cut.attribute(common.name())) cut.append_copy(common);
        }
        for (const pugi::xml_attribute attribute : cut.attributes()) {
            if (!known.contains(attribute.name())) throw Problem(name, "a cut has no " + std::string(attribute.name()));
        }
        drawings.push_back(readCut(cut, name, workshop));
    }
    return drawings;
}

}  // namespace marovell::pack
