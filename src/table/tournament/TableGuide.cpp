/*
 * Steers the player's attention at a tournament table with a hostess who speaks, an arrow at his
 * zone and, in the tutorial, gloves. What exists is settled once, in onTableOpened: the hostess
 * for a learner or a first tournament, and the tutorial manager with its gloves for a learner
 * alone. Later calls test for these parts and skip what isn't there, so the table can call them at
 * any tournament. Events to the tutorial go out through announce, and takeOverTurn first stops the
 * turn's timer and the bet buttons.
 */
#include "table/tournament/TableGuide.h"

#include "core/CGlobalInfo.h"
#include "core/EventManager.h"
#include "core/SFacadeMessage.h"
#include "pieces/Props.h"
#include "state/CChannelListManager.h"
#include "state/TutorialStatus.h"
#include "state/bodies/STutorialReport.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/tournament/TableTournament.h"
#include "table/tournament/TutorialManager.h"
#include "tutorial/TutorialNotice.h"

namespace marovell {

namespace {

constexpr int lastGuidedHand = 5, firstCutHand = 4;
constexpr Point markToGlove{2, 152};

}  // namespace

TableGuide::TableGuide(CBlackjackView& view)
    : TablePart(view),
      m_layer(element<Container>("oZoneTips")),
      m_oMyturnEffect(props::addLoop(*m_layer, "gameturnEffect")) {}

// Defined here because the header merely declares TutorialManager, and its unique_ptr needs the
// whole type to delete it. The manager, declared last of the pointers, goes before the hostess it
// refers to.
TableGuide::~TableGuide() = default;

void TableGuide::onDispose() {
    if (m_oTutorialManager) m_oTutorialManager->dispose();
}

void TableGuide::onTableOpened() {
    using Status = CTutorialInfoManager;
    const int guide = Status::getInstance().getTutorialStatus(Status::TUTORIAL_TYPE_BLACKJACK_RT);
    const bool isLearning =
        tutorialStatus() == Status::TUTORIAL_STATUS_PROGRESS &&
        CGlobalInfo::getInstance().gs_iCurrentRoomChannel() == CChannelListManager::ROUND_CHANNEL_TUTORIAL;
    m_bGuideMode = guide == Status::TUTORIAL_RT_STATUS_READY;
    // Without the hostess's loaded resources there is no tutorial either, even for a learner:
    // isTutorial stays false and the table plays on as usual.
    if ((isLearning || m_bGuideMode) && TutorialNotice::isLoaded()) {
        m_oTutorialView = std::make_shared<TutorialNotice>();
        m_view.add(m_oTutorialView);
        ShowTutorialNoti(TutorialStep::STEP_MATCH);
        if (isLearning) beginTutorial();
    }
    // Completion is reported as soon as the table opens, not at the end of the tournament. The
    // guide mode was read above and lasts for this table.
    if (guide == Status::TUTORIAL_RT_STATUS_COMPLETE) return;
    sendNotification(
        SFacadeMessage::TYPE_EVENT_TUTORIAL_COMPLETE,
        STutorialReport{std::string(Status::TUTORIAL_TYPE_BLACKJACK_RT), Status::TUTORIAL_RT_STATUS_COMPLETE});
}

void TableGuide::onSeatsDrawn() {
    ShowTutorialNoti(TutorialStep::STEP_POSITION);
}

void TableGuide::onSeatsTaken(const Task& goOn) {
    // In the tutorial the game goes on through the notice's callback, so goOn is handed over and
    // not run here.
    if (isTutorial()) return ShowTutorialNoti(TutorialStep::STEP_BEGIN, true, {}, goOn);
    goOn();
    ShowTutorialNoti(TutorialStep::STEP_BEGIN);  // above the slot machine of a spin-and-go
}

void TableGuide::ShowTutorialNoti(int step, bool hasButton, const std::string& text, Task callback) {
    // Without a hostess the callback is dropped and not run, so whoever needs it must know that
    // she is there.
    if (m_oTutorialView) m_oTutorialView->ShowNoti(step, hasButton, text, std::move(callback));
}

void TableGuide::HideTutorialNoti() {
    if (m_oTutorialView) m_oTutorialView->Hide();
}

void TableGuide::raiseHostess() {
    if (m_oTutorialView) m_view.add(m_oTutorialView);
}

void TableGuide::beginTutorial() {
    // The manager keeps to the hostess by reference, so she must have been made first. The gloves
    // are made here too and are null outside of the tutorial; each use of them needs the
    // isTutorial test.
    m_oTutorialManager = std::make_unique<TutorialManager>(m_view, *m_oTutorialView);
    m_oMyTurnClickEffect = props::addLoop(*m_layer, "gameturnclickEffect");
    m_oMyTurnClickOnceMoreEffect = props::addLoop(*m_layer, "gameturnclickoncemoreEffect");
}

void TableGuide::announce(std::string_view event) {
    if (isTutorial()) {
        EventManager::GetInstance().dispatchEvent(CustomEvent(event, m_view.tournament().gs_iRTCurRound(), true));
    }
}

void TableGuide::takeOverTurn(std::string_view event) {
    if (!isTutorial()) return;
    // The timer and the buttons are stopped before the event, so its listeners find the turn
    // already held.
    m_view.turns().stopTimer();
    m_view.gs_oBetButtonUI().SetGameButtonTouch(false);
    announce(event);
}

void TableGuide::onHandStarted() {
    if (isTutorial()) m_view.gs_oBackUI().SetLobbyBtnState(true);
    takeOverTurn(CustomEvent::OnStartGame);
    if (m_bGuideMode && m_view.tournament().gs_iRTCurRound() == firstCutHand) {
        ShowTutorialNoti(TutorialStep::STEP_ELIMIMATION);
    }
}

void TableGuide::pointAtMyZone(std::uint32_t seatId) {
    if (!isRoundTournament()) return;
    const Point mark = placeOf("turnmark" + std::to_string(seatId));
    props::place(*m_oMyturnEffect, mark);
    showLoop(*m_oMyturnEffect, true);
    // Up to hand 5 the glove comes with the arrow; from hand 6 the arrow is alone.
    if (isTutorial() && m_view.tournament().gs_iRTCurRound() <= lastGuidedHand) showBetClickEffect(mark);
}

void TableGuide::showBetClickEffect(Point mark) {
    // Both gloves are placed now although one is shown, since ShowMyTurnEffect may bring up the
    // other later without a position of its own.
    for (const auto& hint : {m_oMyTurnClickEffect, m_oMyTurnClickOnceMoreEffect}) {
        props::place(*hint, props::shifted(mark, markToGlove.x, markToGlove.y));
    }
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
    // The once-more glove is left as it is; HideBetClickEffect is what puts it out.
    if (isTutorial()) showLoop(*m_oMyTurnClickEffect, false);
}

void TableGuide::HideBetClickEffect() {
    if (!isTutorial()) return;
    showLoop(*m_oMyTurnClickEffect, false);
    showLoop(*m_oMyTurnClickOnceMoreEffect, false);
}

}  // namespace marovell
