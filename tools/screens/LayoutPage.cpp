/*
 * Builds a layout by its name and lays a second container over it for the marks, which keeps them
 * out of the layout's own tree. markPlaces finds their places by walking the same XML.
 */
#include "tools/screens/LayoutPage.h"

#include "display/Quad.h"
#include "resources/loading/CAssetManager.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

static void markPlaces(const pugi::xml_node& parent, Point origin, Container& marks) {
    // Places add up on the way down: a child at x 20 in a parent at x 100 is marked at 120.
    for (const pugi::xml_node element : parent.children()) {
        const double x = origin.x + element.attribute("x").as_double();
        const double y = origin.y + element.attribute("y").as_double();
        if (element.first_child()) {
            markPlaces(element, {x, y}, marks);
        } else if (std::string_view(element.attribute("pass").value()) == "true") {
            // Starting 6 before the place centres a bar of 13 on it: 6 + 1 + 6.
            place(marks, std::make_shared<Quad>(13, 1, 0x8EDB3E), x - 6, y);
            place(marks, std::make_shared<Quad>(1, 13, 0x8EDB3E), x, y - 6);
            const auto name = place(marks, caption(element.attribute("id").value(), 0, 0, 200), x + 4, y);
            name->horizontalAlign(HorizontalAlign::left);
        }
    }
}

LayoutPage::LayoutPage(const std::string& name) {
    const auto view = std::make_shared<Container>();
    const auto marks = std::make_shared<Container>();
    add(view);
    add(marks);
    const XmlPtr layout = CAssetManager::getInstance().getXml(name);
    m_gui.addXML(layout, *view);
    markPlaces(*layout, {}, *marks);
}

}  // namespace marovell::gallery
