/*
 * Takes the table's events and turns them into lessons, one queue of steps for each hand. Where an
 * event may set off a step, it ends in advance(), which compares its name with the front step of
 * the current hand's queue, removes that step on a match and hands it to play(). A notice without
 * a button raises OnNotiComplete itself after a second, so it sets off the step behind it by the
 * same path. m_hand changes only in onTurnEvent(), and later events count for the hand stored
 * there.
 */
#include "table/tournament/TutorialManager.h"

#include "core/EventManager.h"
#include "resources/text/LocalizedText.h"
#include "table/CBlackjackView.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/tournament/CSpecialChangeDlg.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/TableTournament.h"
#include "tutorial/TutorialNotice.h"
#include "widgets/OpenControl.h"

namespace marovell {

namespace {

// Two cards for each seat, two for the dealer, then the draws.
constexpr std::string_view DeckData[] = {
    "H10 S13 S09 C12 D10 S07 C08 C06 H04", "H01 C11 H12 D01 D05 C11 H03 S10 H05", "C10 D09 S06 H07 S01 C07 D12 S09 S13",
    "S01 C08 C03 D01 H10 S11 H12",         "D05 C10 C01 D10 H10 S09 H12",
};

// Both full stops are added here: twoLines(136, 137) gives text 136 and a full stop, then on a new
// line text 137 and a full stop.
std::string twoLines(int first, int second) {
    return localized(first) + ".\n" + localized(second) + ".";
}

}  // namespace

// The keys are hand numbers as the turn events carry them. Order within a hand is binding, because
// only the front step is compared with an event. A step triggered by EVENT_NOTI has to stand
// behind a "Noti", whose end sets it off.
TutorialManager::Script TutorialManager::SequenceLoader::Make() {
    constexpr int getCloserTo21 = 131, stayBelow22 = 132, tapCircleAndDeal = 133, youHave19 = 134, tapStand = 135,
                  youWon = 136, blackjackPays = 137, tapRebetAndDeal = 138, thatWasBlackjack = 139,
                  betTwiceAsMuch = 140, tapHit = 141, mayGoBust = 142, badLuck = 143, rivalIsOut = 144, oneIsOut = 129,
                  tapLargeChip = 145, maySwapCard = 146, changeYour3 = 147;
    // Hand 1 runs like this: EVENT_INIT_BET shows a notice, its end a second later marks the bet
    // zone, the bet leads to Deal, EVENT_CHOICE shows a second notice, and the end of that one
    // leads to Stand.
    return {
        {1,
         {{EVENT_INIT_BET, "Noti", localized(getCloserTo21) + ". " + twoLines(stayBelow22, tapCircleAndDeal)},
          {EVENT_NOTI, "Bet"},
          {.Trigger = EVENT_BET, .Action = "Bet", .Int = 1},
          {EVENT_BET, "Deal"},
          {EVENT_CHOICE, "Noti", localized(youHave19) + ". " + localized(tapStand) + "."},
          {EVENT_NOTI, "Stand"}}},
        {2,
         {{.Trigger = EVENT_INIT_BET, .Action = "Noti", .Text = twoLines(youWon, blackjackPays), .Button = true},
          {EVENT_NOTI, "Noti", localized(tapRebetAndDeal) + "."},
          {EVENT_NOTI, "RebetAndDeal"}}},
        {3,
         {{EVENT_INIT_BET, "Noti", localized(thatWasBlackjack) + "!\n" + localized(betTwiceAsMuch) + "."},
          {EVENT_NOTI, "DoubleBet"},
          {EVENT_DOUBLE_BET, "Deal"},
          {EVENT_CHOICE, "Noti", twoLines(tapHit, mayGoBust)},
          {EVENT_NOTI, "Hit"},
          {EVENT_BANKRUPT, "Noti", twoLines(badLuck, rivalIsOut)}}},
        {4,
         {{EVENT_INIT_BET, "Noti", twoLines(oneIsOut, tapLargeChip)},
          {.Trigger = EVENT_NOTI, .Action = "Chip", .Int = 4},
          {EVENT_SELECT_CHIP, "Bet"},
          {EVENT_BET, "Deal"},
          {.Trigger = EVENT_CHOICE, .Action = "Noti", .Text = twoLines(maySwapCard, changeYour3), .Button = true},
          {EVENT_NOTI, "Change"},
          {EVENT_OPEN_CHANGE_DLG, "ChangeConfirm"}}},
        {5, {{EVENT_INIT_BET, "RebetAndDeal"}}},
    };
}

TutorialManager::TutorialManager(CBlackjackView& view, TutorialNotice& notice) : TablePart(view), m_notice(notice) {
    using Event = CustomEvent;
    // The fold registers the same handler once for each event name passed.
    const auto listen = [this](auto handler, auto... events) {
        (EventManager::GetInstance().addEventListener(events, *this, handler), ...);
    };
    listen(&TutorialManager::stackDeck, Event::OnStartGame);
    // These events carry the hand and a flag. Those in the next call go straight to advance(),
    // which reads no arguments and relies on the m_hand stored before.
    listen(&TutorialManager::onTurnEvent, EVENT_INIT_BET, EVENT_BET, EVENT_CHOICE, EVENT_DOUBLE_BET);
    listen(&TutorialManager::advance, EVENT_SELECT_CHIP, EVENT_BANKRUPT, EVENT_NOTI, EVENT_OPEN_CHANGE_DLG);
    listen(&TutorialManager::onMoveMade, Event::OnHit, Event::OnStand, Event::OnDeal, Event::OnRebetAndDeal,
           Event::OnConfirmChange);
}

void TutorialManager::stackDeck(const CustomEvent& start) {
    const auto hand = start.arg<std::size_t>(0);
    // Hands count from 1 and the decks from 0, so hand 1 takes DeckData[0] and hand 5 the last
    // one. For hand 0 or 6 nothing is sent.
    if (hand >= 1 && hand <= std::size(DeckData)) model().sendChat("/vanto addcard " + std::string(DeckData[hand - 1]));
}

void TutorialManager::onTurnEvent(const CustomEvent& event) {
    // With a false flag the event neither changes the hand nor uses up a step; only the arrow
    // goes.
    if (!event.arg<bool>(1)) return m_notice.HideDownArrow();
    m_hand = event.arg<int>(0);
    advance(event);
}

// A step that waits for another event keeps waiting.
void TutorialManager::advance(const CustomEvent& event) {
    // For a hand without a script, or one whose script pointAt() has erased, this makes an empty
    // queue. Nothing is due then, and the buttons stay open.
    auto& steps = m_script[m_hand];
    const bool isDue = !steps.empty() && steps.front().Trigger == event.name;
    m_notice.HideDownArrow();
    m_view.gs_oBetButtonUI().SetGameButtonTouch(!isDue);
    if (!isDue) return;
    // The step is moved out and removed before it is played, because pointAt() may erase this
    // hand's whole queue. After play() the reference in steps may no longer be used.
    const SequenceData step = std::move(steps.front());
    steps.pop_front();
    play(step);
}

void TutorialManager::onMoveMade(const CustomEvent& event) {
    // A confirmed change is the one move that leaves the notice standing.
    if (event.name != CustomEvent::OnConfirmChange) m_notice.Hide();
    m_notice.HideDownArrow();
    // m_button is emptied as it is taken, so a further move doesn't close the same button twice.
    if (const auto used = std::exchange(m_button, nullptr)) openControl(*used, false);
}

void TutorialManager::play(const SequenceData& step) {
    if (step.Action == "Noti") return tell(step);
    if (step.Action == "Chip") return leaveChip(step.Int);
    if (step.Action == "ChangeConfirm") {
        return m_notice.ShowDownArrow(m_view.tournament().gs_oSpecialChangeDlg().OnTutorialState3Patch());
    }
    // Whatever is not named above is taken as the name of a button on the bet panel, such as
    // "Deal" or "RebetAndDeal".
    if (step.Action != "Bet") return leaveButton(step.Action);
    m_view.guide().ShowMyTurnEffect(step.Int != 0);
    m_view.gs_oBackUI().zones().ZoneSelectedEach(me().gs_uiSeatId, true);
}

void TutorialManager::tell(const SequenceData& step) {
    m_view.guide().HideMyTurnEffect();
    m_view.gs_oBackUI().zones().ZoneUnSelectedAll();
    const auto goOn = [] { EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::OnNotiComplete)); };
    // A notice with a button gets no timer, and the script rests until OnNotiComplete comes from
    // elsewhere. The timer belongs to m_waits, so that it ends with the table part.
    if (!step.Button) m_waits.timer(1s, goOn);
    m_notice.ShowNoti(0, step.Button, step.Text);
}

void TutorialManager::leaveChip(int index) {
    ChipSelector& chips = m_view.gs_oBetButtonUI().chips();
    chips.SetChipPosition(index);
    pointAt(chips.SelectChip(index).get());
}

void TutorialManager::leaveButton(std::string_view name) {
    m_view.guide().HideMyTurnEffect();
    m_view.guide().HideBetClickEffect();
    m_view.gs_oBackUI().zones().ZoneUnSelectedAll();
    // Kept for onMoveMade(), which closes it after the player's move. If the panel has no such
    // button this is null, and pointAt() ends the lesson for the hand.
    m_button = m_view.gs_oBetButtonUI().SelectGameButton(name);
    pointAt(m_button.get());
}

// A control that the table doesn't have ends the lesson.
void TutorialManager::pointAt(const Node* control) {
    if (control) return m_notice.ShowDownArrow(*control);
    // Only this hand's steps go; later hands keep theirs. The two calls below then give back what
    // advance() and the steps before took away: the touch of the buttons and the marked bet zone.
    m_script.erase(m_hand);
    m_view.gs_oBetButtonUI().SetGameButtonTouch(true);
    m_view.gs_oBackUI().zones().ZoneSelectedEach(me().gs_uiSeatId, true);
}

}  // namespace marovell
