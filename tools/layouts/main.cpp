/*
 * Shows each layout of the pack as a page of its own, through the same Viewer as the gallery.
 * layouts() starts the loading and takes the names from start.xml, and a LayoutPage is built from
 * its name later, when the XML has to be there. It lets CGUIManager build the layout and then
 * walks the same XML again to mark places on top.
 */
#include <cmath>

#include "display/Quad.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CGameDataLoading.h"
#include "resources/loading/FileAddress.h"
#include "tests/resources/Pack.h"
#include "tools/gallery/Samples.h"
#include "tools/gallery/Viewer.h"
#include "ui/layout/CGUIManager.h"

using namespace marovell;
using namespace marovell::gallery;

namespace {

// A layout as its screen gets it. The places that screens only read are marked with crosses.
class LayoutPage : public Container {
public:
    explicit LayoutPage(const std::string& name) {
        const auto view = std::make_shared<Container>();
        // Added after the view, so that the crosses lie above the layout.
        const auto marks = std::make_shared<Container>();
        add(view);
        add(marks);
        // The name must be that of a loaded XML, as the document is dereferenced below.
        const XmlPtr layout = CAssetManager::getInstance().getXml(name);
        m_gui.addXML(layout, view);
        markPlaces(*layout, {}, *marks);
    }

private:
    // Adds up the offsets on the way down: an element at x 10 inside one at 100 is marked at 110,
    // and a missing x or y counts as 0. An element with children is only walked through, even if
    // it has "pass" itself.
    static void markPlaces(const pugi::xml_node& parent, Point origin, Container& marks) {
        for (const pugi::xml_node element : parent.children()) {
            const Point place{origin.x + element.attribute("x").as_double(),
                              origin.y + element.attribute("y").as_double()};
            if (element.first_child()) {
                markPlaces(element, place, marks);
            } else if (std::string_view(element.attribute("pass").value()) == "true") {
                // A bar of 13 that starts 6 before the place has the place in its middle. The
                // namespace is needed, because the local point hides the function of the same
                // name.
                gallery::place(marks, std::make_shared<Quad>(13, 1, 0x8EDB3E), place.x - 6, place.y);
                gallery::place(marks, std::make_shared<Quad>(1, 13, 0x8EDB3E), place.x, place.y - 6);
                const auto name =
                    gallery::place(marks, caption(element.attribute("id").value(), 0, 0, 200), place.x + 4, place.y);
                name->horizontalAlign(HorizontalAlign::left);
            }
        }
    }

    CGUIManager m_gui;
};

// Loads the whole pack, and lists its layouts.
std::vector<gallery::Page> layouts(TestWorld& world) {
    const auto loader = std::make_shared<CGameDataLoading>();
    loader->StartLoad({});
    loader->StartXMLLoad({});
    world.loop.advance(1s);
    std::vector<gallery::Page> pages;
    const Content list = readXml(world.files.read(world.files.programFolder / "files/resourceAnd/start.xml").value());
    for (const pugi::xml_node group : std::get<XmlPtr>(list)->document_element().children()) {
        loader->StartGroupLoad(group.attribute("id").value(), {});
        for (const pugi::xml_node file : group.children()) {
            const std::string name = FileAddress::assetName(file.attribute("id").value());
            const bool isLayout = std::string_view(file.attribute("type").value()) == "uidata";
            // The name is copied into the function, since the loop's string is gone when the page
            // is made.
            if (isLayout) pages.push_back({name, [name] { return std::make_shared<LayoutPage>(name); }});
        }
    }
    // The pages above are only listed. Their files get the time to load here, before the Viewer
    // makes a page.
    world.loop.advance(10s);
    return pages;
}

}  // namespace

int main(int count, char** arguments) {
    const Viewer viewer{
        "layouts [LAYOUT ...]                     shows the screens' layouts\n"
        "layouts --pictures FOLDER [LAYOUT ...]   writes them as PNG files",
        layouts, [] { return std::make_unique<PackWorld>(); }};
    return viewer.run(count, arguments);
}
