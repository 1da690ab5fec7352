/*
 * Shows how a round of a tournament ended and offers the way on. OnRefresh stores the result
 * first, since the other methods read it, then shows a prize or comfort, labels the buttons and
 * picks the one that fits. The buttons other than home lead to OnClose, which may post a story,
 * closes the popup and hands the choice to the callback that came with the result.
 */
#include "results/CRoundTournamentResultView.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/time/DelayCallManager.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "state/CInventoryManager.h"
#include "state/TutorialStatus.h"
#include "widgets/CPendantView.h"

namespace marovell {

namespace {

using Channels = CChannelListManager;

constexpr int roundAmountLength = 10;
constexpr int ticketsForAnotherFinal = 2;  // the one that he has just used may still be counted
constexpr Point pendantPlace{981.15, 200.05};

// In whichever round of a city he has just played.
const SChannelPreset& firstRoundOf(int channel) {
    return Channels::gs_oHashChannelInfo().at(Channels::GetFirstRoundChannelCode(channel));
}

}  // namespace

CRoundTournamentResultView::CRoundTournamentResultView()
    : ResultPopup("roundresultpopupdata", ShareBox::Stores::atEachTap) {
    onTap("home", [this] { dismiss(); });
    onTap("finalRound", [this] { OnClose(SRoundResult::CHOICE_FINAL_ROUND); });
    onTap("newTournament", [this] {
        // The popup closes only if the booking answers true; otherwise it stays, and the player
        // can choose again.
        if (bookOrOpenStore(firstRoundOf(channel()))) OnClose(SRoundResult::CHOICE_NEW_TOURNAMENT);
    });
    onTap("useTicket", [this] {
        // The channel is handed over before OnClose runs the callback, which gets the same choice
        // as for a new tournament.
        CGlobalInfo::getInstance().gs_nCurrentRoundTicket(channel());
        OnClose(SRoundResult::CHOICE_NEW_TOURNAMENT);
    });
}

void CRoundTournamentResultView::OnRefresh(SRoundResult result) {
    m_result = std::move(result);
    const SChannelPreset& firstRound = firstRoundOf(channel());
    const bool isTutorial = channel() == Channels::ROUND_CHANNEL_TUTORIAL;
    // In the tutorial the prize comes from the channel's preset, not from the result.
    const std::string prize =
        amountText(isTutorial ? std::to_string(firstRound.oPrize1) : m_result.strPrizeMoney, roundAmountLength);
    // The winner always counts as having a prize. The second does so only with an amount: "500"
    // shows the prize, while "0" or an empty text leads to the comfort, as does any lower rank.
    const bool hasPrize = m_result.irank == 1 || (m_result.irank == 2 && !prize.empty() && prize != "0");
    hasPrize ? showPrize(prize) : showNoPrize();

    // The price of a new tournament is that of the city's first round, even after a final.
    write("oNewTournamentMoney", amountText(std::to_string(firstRound.obuyinMoney), roundAmountLength));
    writeTicketButton();
    showWayOn();
    if (isTutorial) tutorialStatus(CTutorialInfoManager::TUTORIAL_STATUS_RESULT);
}

// True only for the winner of a first round in a city that has a final; the two channels excluded
// here have none.
bool CRoundTournamentResultView::hasReachedFinal() const {
    const bool cityHasFinal =
        channel() != Channels::ROUND_CHANNEL_RIO1 && channel() != Channels::ROUND_CHANNEL_TUTORIAL;
    return m_result.iround == 1 && m_result.irank == 1 && cityHasFinal;
}

void CRoundTournamentResultView::showPrize(const std::string& prize) {
    show("won");
    write("oPrizeMoney", prize);
    // Left out for the player who goes on to a final and for one who is second in a first round.
    // The winner of a first round without a final has it.
    show("BlackJack_Popup_Result_Line", !hasReachedFinal() && (m_result.irank == 1 || m_result.iround != 1));
    showRankEffect(m_result.iround, m_result.irank, Fireworks::withTitle);
    // Either the note about the final or the pendant is shown, never both. Second place gets
    // neither.
    if (hasReachedFinal()) {
        show("oFinalSymbolMc");
        constexpr int finalTicketText = 419;
        write("finalNote", "& " + localized(finalTicketText));
        get("prize").x(m_oGUI.getChildInfo("prizeBesideTicket")->nX);
    } else if (m_result.irank == 1) {
        // Reached by a winner with no final ahead: after a later round, or after the first round
        // of a channel without a final. The pendant follows half a second after the rest.
        DelayCallManager::GetInstance().CallOnce({*this, [this] { showPendant(); }}, 0.5s);
    }
}

void CRoundTournamentResultView::showNoPrize() {
    constexpr int lostRound = 316, lostFinal = 411, nextTime = 412;
    showComfort();
    // A lost first round has one line of text, a lost final two.
    write("notice", m_result.iround == 1 ? localized(lostRound) : localized(lostFinal) + "\n" + localized(nextTime));
}

void CRoundTournamentResultView::showPendant() {
    const auto pendant = std::make_shared<CPendantView>(CPendantView::STATE_ROUNTRESULT);
    pendant->x(pendantPlace.x);
    pendant->y(pendantPlace.y);
    add(pendant);
    // The channel is read when the delay has passed, not when the call was planned.
    pendant->onRefresh(channel());
}

void CRoundTournamentResultView::showWayOn() {
    // Has to come first: the tutorial is left by the home button alone, whatever the round and
    // rank.
    if (channel() == Channels::ROUND_CHANNEL_TUTORIAL) return show("home");
    // In a first round only its winner is offered the final; all others get a new tournament.
    if (m_result.iround == 1) return show(hasReachedFinal() ? "finalRound" : "newTournament");
    SetNewTournamentBtn();
}

// After a final he may play the next one with a ticket.
void CRoundTournamentResultView::SetNewTournamentBtn() {
    // Tickets go by the product of the channel just played, not by that of the city's first round.
    const auto product = Channels::gs_oHashChannelInfo().at(channel()).strproductcode;
    const SInventoryInfo* tickets = CInventoryManager::getInstance().getGameTicket(product);
    // No entry for the product, or a count of 1, gives the button for a new tournament; from 2 on
    // the ticket is offered.
    show(tickets && tickets->nCurCnt >= ticketsForAnotherFinal ? "useTicket" : "newTournament");
}

void CRoundTournamentResultView::writeTicketButton() {
    constexpr int roundText = 414, useTicketText = 51;
    const std::string locale = CGlobalInfo::getInstance().gs_strCurrentLocale();
    // The round's label is text 414 with a "2" right behind it.
    const std::string round = localized(roundText) + "2", ticket = localized(useTicketText);
    // French and Italian put the words about the ticket above the round, the other languages below
    // it.
    write("useTicket", locale == "fr" || locale == "it" ? ticket + "\n" + round : round + "\n" + ticket);
}

void CRoundTournamentResultView::OnClose(int choice) {
    // Only a winner posts, and only with the share box ticked; the choice of button doesn't
    // matter.
    if (m_share->ticked() && m_result.irank == 1) {
        constexpr int postTitle = 257, afterName = 258, invitation = 217;
        const std::string& name = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
        postFeed(SDefine::FEED_WINROUND,
                 {"winner.jpg", localized(postTitle), name + localized(afterName), localized(invitation)});
    }
    close();
    // Comes last, with the popup already closed. It still reads m_result, so the view must outlive
    // close().
    m_result.oCallBackFunc(choice, false);
}

}  // namespace marovell
