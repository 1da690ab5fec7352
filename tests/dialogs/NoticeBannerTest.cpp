/*
 * Shows notices in a banner and reads the page on view after moving the clock. Covered are the
 * turning of pages and the choice and length of the text.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "core/time/DelayCallManager.h"
#include "dialogs/CNotificationView.h"
#include "display/TextField.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct NoticeBanner : testing::Test {
    // The last child is cast unchecked, so it must be the text field.
    std::string page(Duration after = {}) {
        world.loop.advance(after);
        if (!banner->parent() || !banner->visible()) return "gone";
        return std::static_pointer_cast<TextField>(banner->children().back())->text();
    }

    TestWorld world;
    const std::shared_ptr<Container> layer = std::make_shared<Container>();
    const std::shared_ptr<CNotificationView> banner = std::make_shared<CNotificationView>();
};

TEST_F(NoticeBanner, ShowsTwoLinesEveryTenSeconds) {
    banner->Show(*layer, "old\nold\nold");
    page(4s);
    banner->Show(*layer, "one\ntwo\n\nfour\nfive");
    // The replaced notice's timer must not count: it would have turned the page after six seconds.
    EXPECT_EQ(page(9s), "one\ntwo");
    // Neither this nor the empty notice disturbs the one on view.
    DelayCallManager::GetInstance().Clear();
    banner->Show(*layer, R"({"default": ""})");
    EXPECT_EQ(page(1s), "four");
    EXPECT_EQ(page(10s), "five");
    EXPECT_EQ(page(10s), "gone");
}

TEST_F(NoticeBanner, ChoosesAndCutsItsText) {
    CGlobalInfo::getInstance().gs_strDefaultLocale("de-AT");
    const std::string line(49, 'x');
    // Null falls back to the default, but an empty text does not. The limit is 50 UTF-16 units: 49
    // + 2 for the card is too long, so the whole character goes.
    const std::pair<std::string, std::string> cases[] = {
        {R"({"de": "Hallo", "default": "Hello"})", "Hallo"},
        {R"({"de": null, "default": "Hello"})", "Hello"},
        {R"({"de": "", "default": "Hello"})", "gone"},
        {R"({"default": 7})", "gone"},
        {R"(["default"])", "gone"},
        {"12", "gone"},
        {"", ""},
        {line + "한글", line + "한"},
        {line + "🂡", line},
    };
    for (const auto& [notice, shown] : cases) {
        banner->Show(*layer, notice);
        EXPECT_EQ(page(), shown) << notice;
        banner->Hide();
    }
}

}  // namespace
}  // namespace marovell
