#include "tools/gallery/WholePack.h"

#include "resources/loading/CAssetManager.h"
#include "resources/loading/CGameDataLoading.h"
#include "resources/loading/FileAddress.h"
#include "resources/text/LocalizedText.h"

namespace marovell::gallery {

std::vector<std::string> loadWholePack(TestWorld& world, std::string_view type) {
    const auto read = [&world](const char* file) { return world.files.read(world.files.programFolder / file).value(); };
    auto& assets = CAssetManager::getInstance();
    assets.assetLoadProcess("builtin", readImage(read("builtin/builtin.png")));
    assets.assetLoadProcess("builtin", readXml(read("builtin/builtin.xml")));
    LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "en");
    const auto loader = std::make_shared<CGameDataLoading>();
    loader->StartLoad({});
    loader->StartXMLLoad({});
    world.loop.advance(1s);

    std::vector<std::string> names;
    const Content list = readXml(read("files/resourceAnd/start.xml"));
    for (const pugi::xml_node group : std::get<XmlPtr>(list)->document_element().children()) {
        loader->StartGroupLoad(group.attribute("id").value(), {});
        for (const pugi::xml_node file : group.children()) {
            if (file.attribute("type").value() == type) {
                names.push_back(FileAddress::assetName(file.attribute("id").value()));
            }
        }
    }
    world.loop.advance(10s);
    return names;
}

}  // namespace marovell::gallery
