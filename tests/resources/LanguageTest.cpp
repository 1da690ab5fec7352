/*
 * Checks how on-screen texts are chosen by language, put into the nodes of a screen and reloaded
 * when the language changes during a game. The fixture feeds small XML documents to the text
 * manager: a lib holds numbered texts, and the entries of a dialog point to them by lib_index or
 * carry their own. Lookups join the outer id to the inner one, as in dialog_hand. The last test
 * takes the longer way, from files on a made-up disk through the file list and the loader to the
 * notification that the table hears.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "display/Button.h"
#include "platform/reader/Zip.h"
#include "platform/storage/DiskFiles.h"
#include "platform/storage/ProjectFolders.h"
#include "resources/language/CLanguageContnesManager.h"
#include "resources/language/CLanguageDataLoading.h"
#include "resources/language/CPackDecryptManager.h"
#include "resources/loading/CFileListManager.h"
#include "support/Overheard.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using testing::ElementsAre;

struct Language : testing::Test {
    TestWorld world;
    CLanguageContnesManager& texts = CLanguageContnesManager::getInstance();

    // The parsed document is a temporary that lives until AddXML returns. If readXml gives
    // anything but a document, std::get throws before AddXML is reached.
    void add(std::string_view language, std::string_view file) {
        texts.AddXML(std::get<XmlPtr>(readXml(file)).get(), language);
    }
    // English goes in first because the Thai ok entry names eng as its lang, and an entry that
    // refers to a missing English one throws.
    void addBoth() {
        add("eng", R"(<lib id="languagelib"><text Index="1" contents="Best%20Hand%26%3C"/></lib>)");
        add("eng", R"(<dialog id="dialog"><a id="hand" lang="" fontname="" size="" lib_index="1" text="other"/>
                       <a id="ok" size="12" fontname="eng_bold" text="OK&#9;!"/><a text="nameless"/></dialog>)");
        add("tai", R"(<lib id="languagelib"><text Index="1" contents="มือที่ดีที่สุด"/></lib>)");
        add("tai", R"(<dialog id="dialog"><a id="hand" lang="" fontname="tai_regular" lib_index="1"/>
                       <a id="ok" lang="eng" fontname="tai_regular" text="ignored"/></dialog>)");
    }
};

TEST_F(Language, FallsBackToEnglish) {
    addBoth();
    const SLanguageInfo& hand = *texts.GetInfo("dialog_hand");
    // Of the escapes, %26 and %3C turn into & and <, while %20 stays. The library's text wins over
    // the entry's own "other", and the empty fontname becomes eng_regular.
    EXPECT_EQ(hand.text, "Best%20Hand&<");
    EXPECT_EQ(hand.fontname, "eng_regular");
    EXPECT_EQ(hand.langtype, "eng");
    EXPECT_EQ(hand.groupid, "dialog");
    const SLanguageInfo& ok = *texts.GetInfo("dialog_ok", "eng");
    // The tab is dropped from the text, and the font name eng_bold makes the entry bold.
    EXPECT_EQ(ok.text, "OK!");
    EXPECT_EQ(ok.size, 12);
    EXPECT_TRUE(ok.bold);

    EXPECT_EQ(texts.GetInfo("dialog_hand", "tai")->text, "มือที่ดีที่สุด");
    EXPECT_EQ(texts.GetInfo("dialog_hand", "fre")->text, "มือที่ดีที่สุด");
    // With lang="eng" the text comes from the English entry and "ignored" is passed over, yet the
    // font remains the Thai entry's own.
    EXPECT_EQ(texts.GetInfo("dialog_ok", "tai")->text, "OK!");
    EXPECT_EQ(texts.GetInfo("dialog_ok", "tai")->fontname, "tai_regular");
    EXPECT_FALSE(texts.GetInfo("dialog_other", "tai"));

    addBoth();  // after a sign-out, with the other library still there
    EXPECT_EQ(texts.GetInfo("dialog_hand")->text, "Best%20Hand&<");

    EXPECT_THROW(add("tai", R"(<dialog id="new"><a id="x" lang="eng"/></dialog>)"), std::logic_error);
    // Without a language this removes the English group; the Thai one must survive it.
    texts.DeleteElementToGroupId("dialog");
    EXPECT_FALSE(texts.GetInfo("dialog_hand"));
    EXPECT_TRUE(texts.IsContends("dialog_hand", "tai"));
}

TEST_F(Language, ReachesTheNodesOfAScreen) {
    addBoth();
    const auto screen = std::make_shared<Container>(), inner = std::make_shared<Container>();
    const auto button = std::make_shared<Button>();
    const auto field = std::make_shared<TextField>(100, 20, "before"),
               other = std::make_shared<TextField>(100, 20, "stays");
    button->name("dialog_ok");
    field->name("dialog_hand");
    screen->add(button);
    screen->add(inner);
    inner->add(field);
    inner->add(other);
    // The language has to be selected before ChangeLanguage, which receives just the screen. The
    // field sits one container deeper than the button, and the unnamed one keeps its text.
    CGlobalInfo::getInstance().gs_strSelectLanguage("tai");
    texts.ChangeLanguage(screen.get());
    EXPECT_EQ(button->label().text(), "OK!");
    EXPECT_EQ(field->text(), "มือที่ดีที่สุด");
    EXPECT_EQ(other->text(), "stays");
}

TEST_F(Language, ChangesWhileTheGameRuns) {
    Overheard table({SFacadeMessage::MAIN_TO_GAME_NOTI}, [](const Notification& sent) {
        return sent.type() == SFacadeMessage::MAIN_CHANGE_LANGUAGE ? sent.body<std::string>() : "";
    });
    // The loader lives until the lambda returns, so it is still there while the loop does its
    // work.
    const auto change = [&](const std::string& language) {
        CLanguageDataLoading loader;
        loader.Loading(language);
        world.loop.advance(1s);
        return table.take();
    };
    addBoth();
    EXPECT_THAT(change("tai"), ElementsAre("tai"));  // though it has no files
    EXPECT_THAT(change("eng"), ElementsAre("eng"));

    world.files.write("/program/lib.xml", R"(<lib id="languagelib"><text Index="2" contents="ชนะ"/></lib>)");
    world.files.write("/program/texts.xml", R"(<a id="game"><a id="win" fontname="tai_regular" lib_index="2"/></a>)");
    const std::string font = DiskFiles::readFromDisk(packFolder() / "fonts/notosansthai.ttf").value();
    // The entry tai_regular.ttf of the scrambled zip is later found as the font tai_regular,
    // without its ending.
    world.files.write("/program/fonts.pak", CPackDecryptManager::scramble(writeZip({{"tai_regular.ttf", font}})));
    // lost.pak is listed but never written: a file that can't be loaded must not keep the change
    // from being announced.
    const Content list = readXml(R"(<files><group id="tai">
        <item id="texts.xml" url="texts.xml" preload="true"/><item id="lib.xml" url="lib.xml" preload="true"/>
        <item id="fonts.pak" url="fonts.pak" preload="true" zip="true"/><item id="lost.pak" url="lost.pak" preload="true"/>
        </group></files>)");
    CFileListManager::getInstance().AddXML(std::get<XmlPtr>(list).get());
    EXPECT_THAT(change("tai"), ElementsAre("tai"));
    EXPECT_EQ(texts.GetInfo("game_win")->text, "ชนะ");
    EXPECT_EQ(std::string_view(texts.GetFont("tai_regular").value()), font);

    world.files.remove("/program/fonts.pak");
    EXPECT_THAT(change("tai"), ElementsAre("tai"));  // all is there already
}

}  // namespace
}  // namespace marovell
