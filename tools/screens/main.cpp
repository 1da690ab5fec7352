#include "resources/loading/CAssetManager.h"
#include "resources/loading/CGameDataLoading.h"
#include "resources/loading/FileAddress.h"
#include "resources/text/LocalizedText.h"
#include "tests/resources/Pack.h"
#include "tools/gallery/Viewer.h"
#include "tools/screens/LayoutPage.h"
#include "tools/screens/LoadingPages.h"

using namespace marovell;
using gallery::LayoutPage;
using Pages = std::vector<gallery::Page>;

namespace {

// Loads the whole pack.
Pages screens(TestWorld& world) {
    const auto read = [&world](const char* file) { return world.files.read(world.files.programFolder / file).value(); };
    auto& assets = CAssetManager::getInstance();
    assets.assetLoadProcess("builtin", readImage(read("builtin/builtin.png")));
    assets.assetLoadProcess("builtin", readXml(read("builtin/builtin.xml")));
    LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "en");
    const auto loader = std::make_shared<CGameDataLoading>();
    loader->StartLoad({});
    loader->StartXMLLoad({});
    world.loop.advance(1s);

    Pages pages = gallery::loadingPages();
    const Content list = readXml(read("files/resourceAnd/start.xml"));
    for (const pugi::xml_node group : std::get<XmlPtr>(list)->document_element().children()) {
        loader->StartGroupLoad(group.attribute("id").value(), {});
        for (const pugi::xml_node file : group.children()) {
            const std::string name = FileAddress::assetName(file.attribute("id").value());
            const bool isLayout = std::string_view(file.attribute("type").value()) == "uidata";
            if (isLayout) pages.push_back({name, [name] { return std::make_shared<LayoutPage>(name); }});
        }
    }
    world.loop.advance(10s);
    return pages;
}

}  // namespace

int main(int count, char** arguments) {
    const gallery::Viewer viewer{
        "screens [NAME ...]                     shows the loading screen, and each layout by its name\n"
        "screens --pictures FOLDER [NAME ...]   writes them as PNG files",
        screens, [] { return std::make_unique<PackWorld>(); }};
    return viewer.run(count, arguments);
}
