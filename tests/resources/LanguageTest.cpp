#include <gtest/gtest.h>

#include "core/CGlobalInfo.h"
#include "display/Button.h"
#include "resources/text/CLanguageContnesManager.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct Language : testing::Test {
    TestWorld world;
    CLanguageContnesManager& texts = CLanguageContnesManager::getInstance();

    void add(std::string_view language, std::string_view file) {
        texts.AddXML(std::get<XmlPtr>(readXml(file)).get(), language);
    }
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
    EXPECT_EQ(hand.text, "Best%20Hand&<");
    EXPECT_EQ(hand.fontname, "eng_regular");
    EXPECT_EQ(hand.langtype, "eng");
    EXPECT_EQ(hand.groupid, "dialog");
    const SLanguageInfo& ok = *texts.GetInfo("dialog_ok", "eng");
    EXPECT_EQ(ok.text, "OK!");
    EXPECT_EQ(ok.size, 12);
    EXPECT_TRUE(ok.bold);

    EXPECT_EQ(texts.GetInfo("dialog_hand", "tai")->text, "มือที่ดีที่สุด");
    EXPECT_EQ(texts.GetInfo("dialog_hand", "fre")->text, "มือที่ดีที่สุด");
    EXPECT_EQ(texts.GetInfo("dialog_ok", "tai")->text, "OK!");
    EXPECT_EQ(texts.GetInfo("dialog_ok", "tai")->fontname, "tai_regular");
    EXPECT_FALSE(texts.GetInfo("dialog_other", "tai"));

    addBoth();  // after a sign-out, with the other library still there
    EXPECT_EQ(texts.GetInfo("dialog_hand")->text, "Best%20Hand&<");

    EXPECT_THROW(add("tai", R"(<dialog id="new"><a id="x" lang="eng"/></dialog>)"), std::logic_error);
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
    CGlobalInfo::getInstance().gs_strSelectLanguage("tai");
    texts.ChangeLanguage(screen.get());
    EXPECT_EQ(button->label().text(), "OK!");
    EXPECT_EQ(field->text(), "มือที่ดีที่สุด");
    EXPECT_EQ(other->text(), "stays");
}

}  // namespace
}  // namespace marovell
