/*
 * Checks how loaded resources are recognised, named, found and released. Assets go in through
 * assetLoadProcess as parsed or raw content; loadAltasXML then joins atlas descriptions with their
 * pictures, and only after that can the parts be asked for by name. Further tests cover file
 * addresses, file lists, clip documents and game data. The managers are singletons, so a test that
 * uses one makes a TestWorld first.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "core/CGlobalInfo.h"
#include "display/drawing/Page.h"
#include "display/text/Fonts.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CContensManager.h"
#include "resources/loading/CFileListManager.h"
#include "resources/loading/CZipManager.h"
#include "resources/loading/FileAddress.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

XmlPtr xml(std::string_view text) {
    return std::get<XmlPtr>(readXml(text));
}

// The frame of ace is 10 by 20 pixels; at scale 2 that makes a texture of 5 by 10 with density 2.
// The image path ends in cards.png, so the atlas belongs to the asset named cards.
constexpr const char* atlas = R"(<TextureAtlas imagePath="folder/cards.png" scale="2">
    <SubTexture name="ace" x="2" y="0" width="4" height="6" frameX="-2" frameY="-4" frameWidth="10" frameHeight="20"/>
    <SubTexture name="ace2" x="0" y="0" width="2" height="2"/></TextureAtlas>)";

constexpr const char* font = R"(<font><info size="10"/><common lineHeight="10" base="8"/>
    <pages><page id="0" file="ace.png"/></pages><chars><char id="65" width="4" height="4" xadvance="5"/></chars></font>)";

struct Assets : testing::Test {
    TestWorld world;
    CAssetManager& assets = CAssetManager::getInstance();
};

TEST_F(Assets, MakeAtlasesOfWhatArrivedInAnyOrder) {
    // The font arrives before the atlas that holds its page ace.png, and the atlas before its
    // picture; loadAltasXML must cope with this order.
    assets.assetLoadProcess("acefont", xml(font));
    assets.assetLoadProcess("cards", xml(atlas));
    assets.assetLoadProcess("cards", Pixels(8, 8));
    EXPECT_TRUE(assets.getTexture("cards"));
    EXPECT_FALSE(assets.getTexture("ace"));

    assets.loadAltasXML();
    EXPECT_FALSE(assets.getTexture("cards"));
    EXPECT_FALSE(assets.getXml("cards"));
    const TexturePtr ace = assets.getTexture("ace");
    ASSERT_TRUE(ace);
    EXPECT_EQ(ace->width(), 5);
    EXPECT_EQ(ace->height(), 10);
    EXPECT_EQ(ace->density(), 2);
    // The name works as a prefix here, so ace2 is found too.
    EXPECT_EQ(assets.getTextures("ace"), (std::vector{ace, assets.getTexture("ace2")}));
    EXPECT_EQ(Fonts::getInstance().typeface("ace")->regular.size(), 1u);

    // This atlas has no picture yet when loadAltasXML runs. A picture that comes later must still
    // be there under its own name after the next run, unlike cards above.
    assets.assetLoadProcess("late", xml(R"(<TextureAtlas imagePath="late.png"/>)"));
    assets.loadAltasXML();
    assets.assetLoadProcess("late", Pixels(8, 8));
    assets.loadAltasXML();
    EXPECT_TRUE(assets.getTexture("late"));
}

TEST_F(Assets, ShowPicturesInThePlayersLanguage) {
    CGlobalInfo::getInstance().gs_strDefaultLocale("fr");
    assets.assetLoadProcess("words", Pixels(8, 8));
    assets.assetLoadProcess("words", xml(R"(<TextureAtlas imagePath="words.png">
        <SubTexture name="win" width="1" height="1"/><SubTexture name="win" width="2" height="1" language="fr"/>
        <SubTexture name="win" width="3" height="1" language="it"/></TextureAtlas>)"));
    assets.loadAltasXML();
    EXPECT_EQ(assets.getTexture("win")->width(), 2);
}

TEST_F(Assets, GiveTheirMemoryBack) {
    assets.assetLoadProcess("cards", xml(atlas));
    assets.assetLoadProcess("cards", Pixels(8, 8));
    assets.loadAltasXML();
    // A weak pointer doesn't keep the page alive, so it expires only when the last texture on it
    // has been let go.
    const std::weak_ptr<Page> page = assets.getTexture("ace")->page();
    assets.removeTextureAndAtlas("cards");
    EXPECT_FALSE(assets.getTexture("ace"));
    EXPECT_TRUE(page.expired());

    assets.assetLoadProcess("song", SoundFile{FileBytes("mp3")});
    assets.assetLoadProcess("layout", xml("<a/>"));
    world.sound.playMusic("song");
    assets.dispose();
    EXPECT_FALSE(assets.getXml("layout"));
    EXPECT_FALSE(world.sound.playing("song"));
}

TEST_F(Assets, KnowBytesByTheirBeginning) {
    // A byte order mark and white space come before the bracket and must be skipped to recognise
    // JSON.
    assets.assetLoadProcess("json", std::string("\xEF\xBB\xBF \n[1, 2]"));
    assets.assetLoadProcess("xml", std::string("<layout/>"));
    assets.assetLoadProcess("zip", std::string("PK\3\4"));
    // What begins like JSON but can't be read is kept as plain bytes, unchanged.
    assets.assetLoadProcess("broken", std::string("{1, 2"));
    EXPECT_EQ((*assets.getObject("json"))[1], 2);
    EXPECT_TRUE(assets.getXml("xml"));
    EXPECT_EQ(*assets.getByteArray("zip"), "PK\3\4");
    EXPECT_EQ(*assets.getByteArray("broken"), "{1, 2");
}

TEST(FileAddresses, TellKindAndVersion) {
    // The result has at most three small letters: a query is cut off, jpeg becomes jpe, and a name
    // without a dot gives its own first letters.
    EXPECT_EQ(FileAddress::extension("main/jovhome.ATF"), "atf");
    EXPECT_EQ(FileAddress::extension("x.xml?v=3"), "xml");
    EXPECT_EQ(FileAddress::extension("picture.jpeg"), "jpe");
    EXPECT_EQ(FileAddress::extension("Readme"), "rea");

    struct Case {
        const char *url, *version, *local;
    };
    // In a file name with several underscores the version is the part after the first: x_y_3 gives
    // y. The local address loses what lies between the first underscore and the extension, even
    // when that underscore is in a folder name, so main/a_b/c.xml becomes main/a.xml.
    for (const auto& [url, version, local] : {Case{"a/b/chips_7.png", "7", "a/b/chips.png"},
                                              {"a/b/chips.png", "", "a/b/chips.png"},
                                              {"start_12.xml", "12", "start.xml"},
                                              {"a/x_y_3.png", "y", "a/x.png"},
                                              {"main/a_b/c.xml", "", "main/a.xml"},
                                              {"a/plain", "", "a/plain"}}) {
        EXPECT_EQ(FileAddress::version(url), version) << url;
        EXPECT_EQ(FileAddress::withoutVersion(url), local) << url;
    }

    // An address must end below the folder and not at the folder itself, so a/.. is refused. Two
    // dots on the way are fine: a/../b/c.png is b/c.png.
    for (const char* url : {"", "/etc/a.png", "../a.png", "a/../../a.png", "a/.."}) {
        EXPECT_FALSE(FileAddress::isInside(url)) << url;
    }
    EXPECT_TRUE(FileAddress::isInside("a/../b/c.png"));
}

TEST(ResourceLists, KnowFilesByGroup) {
    TestWorld world;
    auto& lists = CFileListManager::getInstance();
    const XmlPtr first = xml(R"(<files>
        <group id="login"><item id="login.png" url="/files/login.png" size="5"/><item id="gamecommondata1" url="a.xml"/></group>
        <group id="login_web"><item id="login.png" url="https://web/login.png" preload="true"/><item url="b.xml"/></group>
        </files>)");
    lists.AddXML(first.get());
    // Adding a list twice changes nothing, and null is ignored. Of four items two entries remain:
    // login.png occurs twice, and b.xml has no id.
    lists.AddXML(first.get());
    lists.AddXML(nullptr);
    ASSERT_EQ(lists.gs_aFileList().size(), 2u);
    const SFileInfo& login = *lists.GetFileInfo("login.png");
    // The second login.png is merged into the first: url and size stay, while group and preload
    // come from the later one.
    EXPECT_EQ(login.url, "/files/login.png");
    EXPECT_EQ(login.group, "login_web");
    EXPECT_EQ(login.size, 5u);
    EXPECT_TRUE(login.preload);
    EXPECT_EQ(lists.GetFileInfo("gamecommondata1")->group, "gamecommondata");

    // AddExXML fills a list apart from that of AddXML, so GetFileInfo doesn't find x.png. Versions
    // are cut from the addresses, y.png is left out as it points outside, and a group without
    // items isn't listed.
    lists.AddExXML(xml(R"(<files>
        <group id="home" childloadgroup="a,b"><item id="x.png" url="main/jovhome_12.png"/>
                                              <item id="y.png" url="../../secret.png"/></group>
        <group id="empty"/></files>)")
                       .get());
    const SFileGroup& home = *lists.getGroupList("home");
    EXPECT_EQ(home.childloadgroup, (std::vector<std::string>{"a", "b"}));
    ASSERT_EQ(home.items.size(), 1u);
    EXPECT_EQ(home.items[0].url, "main/jovhome.png");
    EXPECT_FALSE(lists.getGroupList("empty"));
    EXPECT_FALSE(lists.GetFileInfo("x.png"));
    lists.removeResource("empty");
}

TEST(ClipDocuments, GoWithTheirGroup) {
    TestWorld world;
    auto& clips = CZipManager::getInstance();
    const XmlPtr one = xml("<a/>"), other = xml("<b/>");
    clips.Add(one, "glow", "popup");
    clips.Add(one, "star", "popup");
    clips.Add(other, "glow", "home");
    // Two groups have a glow; the first one added is given until its group is deleted.
    EXPECT_EQ(clips.GetXML("glow"), one);
    clips.DeleteGroupXML("popup");
    EXPECT_EQ(clips.GetXML("glow"), other);
    EXPECT_FALSE(clips.GetXML("star"));
}

TEST(ClipDocuments, AreReadOnceWhenTheyAreAskedFor) {
    TestWorld world;
    auto& clips = CZipManager::getInstance();
    // GetXML parses such a document when it is first asked for and gives the same object later;
    // the broken star gives null.
    const auto documents = readZip(FileBytes(writeZip({{"glow.xml", "<glow/>"}, {"star.xml", "<star"}}))).value();
    clips.Add(documents[0], "glow");
    clips.Add(documents[1], "star");
    const XmlPtr glow = clips.GetXML("glow");
    EXPECT_TRUE(glow->child("glow"));
    EXPECT_EQ(clips.GetXML("glow"), glow);
    EXPECT_FALSE(clips.GetXML("star"));
}

TEST(GameData, KeepsTheFirstValueOfAKey) {
    TestWorld world;
    auto& data = CContensManager::getInstance();
    data.AddXML(xml(R"(<variables><group id="betchips"><chips id="5000" value="100,500"/><chips value="1"/></group>
        <group id="sound.voice"><sound id="hit" value="pack"/><sound id="" value="empty"/></group></variables>)")
                    .get(),
                "gamedata");
    // This key exists already, so 100,500 stays and 7 is dropped. Keys join group and id with a
    // dot, which is why an empty id is found as "sound.voice." with the dot at its end.
    data.AddXML(xml(R"(<variables><group id="betchips"><chips id="5000" value="7"/></group></variables>)").get(),
                "more");
    data.AddXML(nullptr, "missing");
    EXPECT_EQ(data.GetContens("betchips.5000"), "100,500");
    EXPECT_EQ(data.GetContens("sound.voice.hit"), "pack");
    EXPECT_EQ(data.GetContens("sound.voice."), "empty");
    EXPECT_EQ(data.GetContens("betchips.4000"), "");
}

}  // namespace
}  // namespace marovell
