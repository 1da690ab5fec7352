/*
 * Fills a test world with what the pack holds: the built-in atlas, the texts, and the resource
 * groups that start.xml names. Loading goes on while the world's loop is advanced, so
 * loadedLayouts() is of use only after loadWholePack() has returned. A skin for scroll bars is
 * drawn in code and put among the loaded pictures.
 */
#include "tools/gallery/WholePack.h"

#include "display/Display.h"
#include "display/drawing/Page.h"
#include "resources/loading/Atlas.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CGameDataLoading.h"
#include "resources/text/LocalizedText.h"

namespace marovell::gallery {

void loadWholePack(TestWorld& world) {
    // value() throws when there is nothing to read, so an incomplete pack stops here.
    const auto read = [&world](const char* file) { return world.files.read(world.files.programFolder / file).value(); };
    const Content regions = readXml(read("builtin/builtin.xml"));
    auto tiles = std::get<TiledPicture>(readTiles(FileBytes(read("builtin/builtin.tex"))));
    addAtlas(Display::current().builtIn(), std::get<XmlPtr>(regions)->document_element(),
             std::make_shared<marovell::Page>(std::move(tiles)));
    LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "en");
    const auto loader = std::make_shared<CGameDataLoading>();
    loader->StartLoad({});
    loader->StartXMLLoad({});
    // This is the world's own time. It lets what was started above run before the groups are asked
    // for.
    world.loop.advance(1s);

    const Content list = readXml(read("files/resourceAnd/start.xml"));
    for (const pugi::xml_node group : std::get<XmlPtr>(list)->document_element().children()) {
        loader->StartGroupLoad(group.attribute("id").value(), {});
    }
    world.loop.advance(10s);
}

std::vector<std::string> loadedLayouts(const TestWorld& world) {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::recursive_directory_iterator(world.files.programFolder)) {
        const std::string name = file.path().stem();
        const XmlPtr xml = file.path().extension() == ".xml" ? CAssetManager::getInstance().getXml(name) : nullptr;
        // A layout is known by its content, clipData with a UIPosition inside. Files that the
        // asset manager doesn't have give null and are passed over.
        if (xml && xml->child("clipData").child("UIPosition")) names.push_back(name);
    }
    return names;
}

std::string scrollBarSkin() {
    constexpr std::uint8_t brass[] = {0xFF, 0xDE, 0x7A, 0xFF};
    Pixels pixels(4, 12);
    // A pixel has four bytes, so i % 4 picks the channel: byte 6 is the third one of the second
    // pixel.
    for (std::size_t i = 0; i < pixels.bytes.size(); ++i) pixels.bytes[i] = brass[i % 4];
    CAssetManager::getInstance().assetLoadProcess("gallery-bar", std::move(pixels));
    return "gallery-bar";
}

}  // namespace marovell::gallery
