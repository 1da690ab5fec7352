#include "table/panels/BettingZones.h"

#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableBetting.h"
#include "table/panels/CBetButtonUI.h"
#include "table/panels/CErrorTimer.h"
#include "table/panels/CTableSelectEffect.h"

namespace marovell {

namespace {

// From a zone's top to the middle of its tip: a pair's lies on the rim, where it hides no word of the felt, a main
// bet's lower, because the betting time's popup reaches down to the player's own zone.
constexpr double pairTipY = -6, mainTipY = 14;

}  // namespace

BettingZones::BettingZones(CBlackjackView& view) : TablePart(view) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    for (std::uint32_t seatId = 1; seatId <= MAX_BJPLYAERCOUNT; ++seatId) {
        const Box box{seatId, makeZone(seatId, ZONETYPE_MAIN), makeZone(seatId, ZONETYPE_PAIR),
                      std::make_shared<CTableSelectEffect>()};
        box.main.button->add(box.invitation);
        const bool isThere = seatId <= TABLE_3 || (isRoundTournament() && global.gs_uiCurrentMaxPlayer() > TABLE_3);
        box.main.button->visible(isThere);
        box.pair.button->visible(isThere && !isRoundTournament());
        m_boxes.push_back(box);
    }
    ZoneUnSelectedAll();
}

BettingZones::Zone BettingZones::makeZone(std::uint32_t seatId, int zone) {
    const auto button = element<Button>((zone == ZONETYPE_MAIN ? "mainzone" : "pairzone") + std::to_string(seatId));
    button->clickSound(false);
    onTap(*button, [this, seatId, zone] { onZone(seatId, zone); });
    const auto tip = std::make_shared<CErrorTimer>();
    props::place(*tip,
                 {button->x() + button->width() / 2, button->y() + (zone == ZONETYPE_MAIN ? mainTipY : pairTipY)});
    element<Container>("oZoneTips")->add(tip);
    return {button, tip};
}

BettingZones::Box* BettingZones::boxOf(std::uint32_t seatId) {
    return seatId >= 1 && seatId <= m_boxes.size() ? &m_boxes[seatId - 1] : nullptr;
}

void BettingZones::onZone(std::uint32_t seatId, int zone) {
    if (!m_listens || !mySeat()) return;
    if (m_view.gs_oBetButtonUI().gs_bDealButtonClick() && !mySeat()->gs_vTempAccumulateBetManager().empty()) return;
    m_view.betting().CallBetting(seatId, zone);
}

void BettingZones::ZoneSelectedAll() {
    for (const Box& box : m_boxes) {
        box.main.button->enabled(true);
        box.pair.button->enabled(!isRoundTournament());
    }
}

void BettingZones::ZoneUnSelectedAll() {
    MainZoneUnSelected();
    for (const Box& box : m_boxes) box.pair.button->enabled(false);
}

void BettingZones::ZoneSelectedEach(std::uint32_t seatId, bool isPlayer) {
    ZoneUnSelectedAll();
    for (const Box& box : m_boxes) {
        box.main.button->enabled(box.seatId == seatId);
        box.main.button->touchable(box.seatId == seatId && isPlayer);
    }
}

void BettingZones::MainZoneUnSelected() {
    for (const Box& box : m_boxes) box.main.button->enabled(false);
}

void BettingZones::MySeletBettingZoneShow(std::uint32_t mySeatId) {
    const Box* own = boxOf(mySeatId);
    if (!own) return;
    for (const Box& box : m_boxes) {
        if (isRoundTournament() ? &box == own : box.seatId <= TABLE_3) box.invitation->showLamps();
    }
    if (!isRoundTournament() || isSpinAndGo()) own->invitation->showGlove();
}

void BettingZones::MySeletBettingZoneHide() {
    for (const Box& box : m_boxes) box.invitation->hide();
}

void BettingZones::MyClickEffectHide(std::uint32_t seatId) {
    if (const Box* box = boxOf(seatId)) box->invitation->hideGlove();
}

void BettingZones::ZoneErrorMessage(std::uint32_t error, int zone, std::uint32_t seatId) {
    if (const Box* box = boxOf(seatId)) {
        (zone == ZONETYPE_MAIN ? box->main : box->pair).tip->Start(errorText(error, zone));
    }
}

std::string BettingZones::errorText(std::uint32_t error, int zone) const {
    const bool isMain = zone == ZONETYPE_MAIN;
    const auto amount = [](const BigInt& limit) {
        return CCurrencyFormatter::getInstance().MoneyEllipsis(limit.toNumber(), true);
    };
    constexpr int maximumText = 107, minimumText = 108, mainBetFirst = 106, noBetHere = 446;
    switch (error) {
        case ERRORZONEMAX:
            return localized(maximumText) + " " +
                   amount(isMain ? room().gs_llMaxBetMoney : room().gs_llMaxPairBetMoney);
        case ERRORZONEMIN:
            return localized(minimumText) + " " +
                   amount(isMain ? room().gs_llMinBetMoney : room().gs_llMinPairBetMoney);
        case ERRORPAIRBET:
            return localized(mainBetFirst) + ".";
        case ERRORMULTIBET:
            return localized(noBetHere) + ".";
        default:
            return "";
    }
}

}  // namespace marovell
