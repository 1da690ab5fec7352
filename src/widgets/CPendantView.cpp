#include "widgets/CPendantView.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "display/Stage.h"
#include "display/TextField.h"
#include "display/motion/Ticker.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {
namespace {

constexpr int winsForFirstPendant = 5, allPendants = 50;
constexpr double pendantRestingX = 981, pendantGaugeWidth = 207;

}  // namespace

CPendantView::CPendantView(int state) : LayoutView("pendantgauge"), m_iState(state) {
    show("times", !CGlobalInfo::getInstance().gs_bWeb());
}

void CPendantView::onRefresh(int channel) {
    const SPendantInfo* const record = CCollectionManager::getInstance().getPendantData(channel);
    show("showcase", record != nullptr);
    if (!record) return;
    picture("jewel", CCollectionManager::getPendantImgName(CCollectionManager::TYPE_INLOBBYIMG, channel));
    const bool isRio =
        CChannelListManager::GetFirstRoundChannelCode(channel) == CChannelListManager::ROUND_CHANNEL_RIO1;
    show("round1", isRio);
    show("round2", !isRio);

    const int wins = int(record->gs_nWinCount);
    const bool countsWin = m_iState == STATE_ROUNTRESULT;
    const Pendants now = CCollectionManager::getPendantNum(wins);
    const Pendants shown = countsWin ? CCollectionManager::getPendantNum(std::max(wins - 1, 0)) : now;
    showProgress(shown);
    if (shown.iCount >= allPendants) showAllOwned();

    const auto arrive = [this, countsWin, shown, now] {
        if (countsWin && shown.iCount < allPendants) countWin(shown, now);
    };
    get("showcase").y(-y());
    x(Stage::stageWidth);
    Ticker::current().stop(*this);
    Ticker::current().tween(*this, 200ms).x(pendantRestingX).onEnd({*this, arrive});
}

void CPendantView::showProgress(Pendants pendants) {
    constexpr int timesText = 444;
    const int needed = winsForFirstPendant + pendants.iCount;
    write("owned", std::to_string(pendants.iCount));
    write("progress", std::to_string(pendants.iremainder) + "/" + std::to_string(needed));
    write("times", std::to_string(needed) + localized(timesText));
    centreCondition();
    fillGauge(double(pendants.iremainder) / needed);
}

void CPendantView::centreCondition() {
    const TextField &heading = get<TextField>("heading"), &begin = get<TextField>("winRound"),
                    &end = get<TextField>("times");
    const double left = begin.x() + begin.textBounds().x, right = end.x() + end.textBounds().right();
    get("condition").x(heading.x() + heading.width() / 2 - (left + right) / 2);
}

void CPendantView::showAllOwned() {
    showProgress({allPendants, winsForFirstPendant + allPendants});
    write("times", "0");
    show("round1", false);
    show("round2", false);
}

void CPendantView::fillGauge(double share) {
    show("gauge", share > 0);
    if (share > 0) get("gauge").width(share * pendantGaugeWidth);
}

void CPendantView::countWin(Pendants before, Pendants after) {
    const bool isCompleted = after.iCount > before.iCount;
    play("gaugeUp", "pendantgaugeuplightEffect");
    play("gaugeLight", "pendantgaugelooplightEffect", true);
    later(isCompleted ? 800ms : 500ms, [this, after] { showProgress(after); });
    if (!isCompleted) return;
    fillGauge(1);
    later(2s, [this] { play("diamond", "pendantdiamondgetEffect"); });
    later(2500ms, [] {
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_CONGRATURATIONGETPENDANT);
    });
}

void CPendantView::play(std::string_view sprite, std::string_view clip, bool repeats) {
    Container& holder = get<Container>(sprite);
    if (holder.children().empty()) {
        const auto effect = std::make_shared<CClipEffect>();
        effect->setEffect(clip, {}, repeats);
        holder.add(effect);
    }
    static_cast<CClipEffect&>(*holder.children().front()).OnPlayEffect();
}

void CPendantView::later(Duration delay, std::function<void()> step) {
    Ticker::current().call(delay, {*this, std::move(step)});
}

}  // namespace marovell
