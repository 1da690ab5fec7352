#include "resources/loading/CAssetManager.h"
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
    for (const auto& file : std::filesystem::recursive_directory_iterator(world.files.programFolder)) {
        const std::string name = file.path().stem();
        const XmlPtr xml = file.path().extension() == ".xml" ? CAssetManager::getInstance().getXml(name) : nullptr;
        if (!xml || !xml->child("clipData").child("UIPosition")) continue;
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
