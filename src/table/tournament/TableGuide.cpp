#include "table/tournament/TableGuide.h"

#include "core/EventManager.h"
#include "pieces/Props.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/tournament/TableTournament.h"

namespace marovell {

namespace {

constexpr int lastGuidedHand = 5;

}  // namespace

TableGuide::TableGuide(CBlackjackView& view)
    : TablePart(view), m_layer(element<Container>("oZoneTips")), m_oMyturnEffect(addLoop(*m_layer, "gameturnEffect")) {}

void TableGuide::beginTutorial() {
    m_oMyTurnClickEffect = addLoop(*m_layer, "gameturnclickEffect");
    m_oMyTurnClickOnceMoreEffect = addLoop(*m_layer, "gameturnclickoncemoreEffect");
}

void TableGuide::announce(std::string_view event) {
    if (isTutorial())
        EventManager::GetInstance().dispatchEvent(CustomEvent(event, m_view.tournament().gs_iRTCurRound(), true));
}

void TableGuide::takeOverTurn(std::string_view event) {
    if (!isTutorial()) return;
    m_view.turns().stopTimer();
    m_view.gs_oBetButtonUI().SetGameButtonTouch(false);
    announce(event);
}

void TableGuide::onHandStarted() {
    if (isTutorial()) m_view.gs_oBackUI().SetLobbyBtnState(true);
    takeOverTurn(CustomEvent::OnStartGame);
}

void TableGuide::pointAtMyZone(std::uint32_t seatId) {
    if (!isRoundTournament()) return;
    const Point mark = placeOf("turnmark" + std::to_string(seatId));
    props::place(*m_oMyturnEffect, mark);
    showLoop(*m_oMyturnEffect, true);
    if (isTutorial() && m_view.tournament().gs_iRTCurRound() <= lastGuidedHand) showBetClickEffect(mark);
}

void TableGuide::showBetClickEffect(Point mark) {
    for (const auto& hint : {m_oMyTurnClickEffect, m_oMyTurnClickOnceMoreEffect})
        props::place(*hint, props::shifted(mark, 2, 152));
    showLoop(*m_oMyTurnClickEffect, true);
}

void TableGuide::ShowMyTurnEffect(bool onceMore) {
    showLoop(*m_oMyturnEffect, true);
    if (!isTutorial()) return;
    showLoop(*m_oMyTurnClickEffect, !onceMore);
    if (onceMore) showLoop(*m_oMyTurnClickOnceMoreEffect, true);
}

void TableGuide::HideMyTurnEffect() {
    showLoop(*m_oMyturnEffect, false);
    if (isTutorial()) showLoop(*m_oMyTurnClickEffect, false);
}

void TableGuide::HideBetClickEffect() {
    if (!isTutorial()) return;
    showLoop(*m_oMyTurnClickEffect, false);
    showLoop(*m_oMyTurnClickOnceMoreEffect, false);
}

}  // namespace marovell
