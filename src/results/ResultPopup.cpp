/*
 * Holds the steps shared by result popups: choosing the panel that fits the share box, formatting
 * amounts, paying for the next tournament and playing the winner's effects. The share box is made
 * first, because its visibility decides which panel is shown and, later, which one showComfort()
 * measures.
 */
#include "results/ResultPopup.h"

#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "display/Stage.h"
#include "platform/Letters.h"
#include "state/CChannelListManager.h"
#include "ui/clips/CClipEffect.h"
#include "widgets/Affording.h"

namespace marovell {

ResultPopup::ResultPopup(const std::string& layout, ShareBox::Stores stores)
    : Popup(layout), m_share(ShareBox::in(*this, "share", SDefine::FEED_COOKIE_RTM_WIN, stores)) {
    show("panelWithShare", m_share->visible());
    show("panel", !m_share->visible());
}

// No crest stands on it, so it moves up into the middle of the stage.
void ResultPopup::showComfort() {
    // The ribbon is the top edge and the panel's end the bottom edge. With a stage of 600, a
    // ribbon at 50 and a panel ending at 450, y becomes (600 - 50 - 450) / 2 = 50, which leaves
    // 100 above and below.
    const Rect panel = get(m_share->visible() ? "panelWithShare" : "panel").bounds();
    y(std::round((Stage::stageHeight - get("lostRibbon").y() - panel.y - panel.height) / 2));
    show("lost");
}

int ResultPopup::channel() {
    return CChannelListManager::getInstance().gs_iNowChannelCode();
}

std::string ResultPopup::amountText(std::string_view hundredths, int maxLength) {
    if (hundredths.empty()) return {};
    return inSmallLetters(CCurrencyFormatter::getInstance().NumberEllipsisLongByString(hundredths, maxLength));
}

bool ResultPopup::bookOrOpenStore(const SChannelPreset& next) {
    // Nothing is booked when the price can't be paid, so a caller that gets false must not report
    // a new tournament.
    if (!affordsOrShops(next.obuyinMoney)) return false;
    CGlobalInfo::getInstance().gs_nCurrentRoundTicket(next.newTM);
    return true;
}

void ResultPopup::showRankEffect(int round, int rank, Fireworks start) {
    // A rank other than 2 counts as first, and a round other than 1 as the second: rank 2 in round
    // 1 gives "2nd_round1_title".
    const std::string title = std::string(rank == 2 ? "2nd" : "1st") + (round == 1 ? "_round1_title" : "_round2_title");
    const Task fireworks(*this,
                         [this, rank] { loop("fireworks", rank == 2 ? "2st_round_firework" : "1st_round_firework"); });
    CClipEffect::playIn(get<Container>("rankTitle"), title, title + "_re",
                        start == Fireworks::afterTitle ? fireworks : Task());
    if (start == Fireworks::withTitle) fireworks();
    loop("titleLight", "BI_Light_re");
    for (const char* side : {"olightleft", "olightright"}) loop(side, "box_light_yellow_re");
}

}  // namespace marovell
