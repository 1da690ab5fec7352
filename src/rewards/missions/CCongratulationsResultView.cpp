/*
 * Congratulates on a milestone or on a prize, which differ in what is shown and in how the popup
 * ends. A milestone can be posted and leads to the next popup after a game; its amount is no gift,
 * so no chips are collected. A prize is collected first, and then the start-up queue goes on.
 */
#include "rewards/missions/CCongratulationsResultView.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "resources/text/LocalizedText.h"
#include "ui/clips/CClipEffect.h"
#include "widgets/Collecting.h"
#include "widgets/ShareBox.h"

namespace marovell {
namespace {

std::string milestoneLabel(const BigInt& milestone) {
    // Amounts are in hundredths, so 500,000,000 gives "5M". Only exact milestones match; any other
    // amount is labelled "1M". The type must have 64 bits, as 1000 times this value doesn't fit
    // into 32.
    constexpr std::int64_t million = 1'000'000'00;
    for (const int millions : {5, 10, 50, 100, 500, 1000}) {
        if (milestone == BigInt(millions * million)) return std::to_string(millions) + "M";
    }
    return "1M";
}

}  // namespace

CCongratulationsResultView::CCongratulationsResultView(BigInt amount, int type)
    : RewardPopup("congratulationspopupuidata"),
      m_amount(std::move(amount)),
      m_isPrize(type == FEED_TYPE),
      m_share(ShareBox::in(*this, "share", "feed_congratulationsresult")) {
    constexpr int maxDigits = 10;
    const BigInt& fortune = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
    // A milestone popup shows the player's whole fortune; the milestone itself appears in the post
    // alone.
    write("oBonusMoney", rewardText(m_isPrize ? m_amount : fortune, maxDigits));
    show("freeChips", m_isPrize);
    show("achieved", !m_isPrize);
    if (m_isPrize) m_share->withdraw();
    loop("fireworks", "reward_fireworks");
    CClipEffect::playIn(get<Container>("oCongratulationsContainer"), "congratulationtitleani",
                        "congratulationtitleaniRe");
    onTap("ok", [this] { dismiss(); });
}

void CCongratulationsResultView::dismiss() {
    if (!acceptsPress()) return;
    if (m_share->store()) feed();
    if (!m_isPrize) return finish();
    // The chips fly from the sparkle, and the popup closes only when the collecting calls back.
    collectWithFlight(get("sparkle").toStage({}), m_amount, {*this, [this] { finish(); }});
}

void CCongratulationsResultView::feed() const {
    constexpr int title = 240, beforeName = 241, beforeFortune = 242, afterFortune = 243;
    const std::string& player = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
    const std::string story = localized(beforeName) + player + " " + localized(beforeFortune) + " " +
                              milestoneLabel(m_amount) + localized(afterFortune);
    postFeed(SDefine::FEED_CONGRATULATIONS, {"millionaire.jpg", localized(title), story});
}

void CCongratulationsResultView::finish() {
    close();
    m_isPrize ? continueStart() : continueChain();
}

}  // namespace marovell
