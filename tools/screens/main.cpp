/*
 * Gathers the loading, alert and layout pages and hands them to the gallery's viewer. The pack is
 * loaded before the layouts are listed, since their names come from the world it was loaded into.
 */
#include "tools/gallery/WholePack.h"
#include "tools/screens/AlertPages.h"
#include "tools/screens/LayoutPage.h"
#include "tools/screens/LoadingPages.h"

using namespace marovell;

static std::vector<gallery::Page> screens(TestWorld& world) {
    std::vector<gallery::Page> pages = gallery::loadingPages();
    std::ranges::move(gallery::alertPages(), std::back_inserter(pages));
    gallery::loadWholePack(world);
    gallery::loadWebLook(world);
    for (const std::string& name : gallery::loadedLayouts(world)) {
        // Copies the name, as the page is built long after the loop has ended.
        pages.push_back({name, [name] { return std::make_shared<gallery::LayoutPage>(name); }});
    }
    return pages;
}

int main(int count, char** arguments) {
    const gallery::Viewer viewer{
        "screens [NAME ...]                     shows the loading screen, alerts, and each layout by its name\n"
        "screens --pictures FOLDER [NAME ...]   writes them as PNG files",
        screens, gallery::makePackWorld};
    return viewer.run(count, arguments);
}
