/*
 * Ends a tournament at the table, from an optional tie-break to the popup with the result. In a
 * tie-break, cards with the ranks fly one by one to the tied players, then badges replace them in
 * order of rank. Both ways meet in crownWinner(), which clears the layer, celebrates the first
 * place and then asks for the popup. Start() must come first, as it stores the result and makes
 * the layers that the later steps use.
 */
#include "table/tournament/CRoundTournamentResultDlg.h"

#include <algorithm>

#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/time/DelayCallManager.h"
#include "pieces/Props.h"
#include "state/CChannelListManager.h"
#include "state/bodies/SSpinAndGoResult.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableNotices.h"
#include "table/tournament/CRTMCardGroup.h"
#include "table/tournament/TableTournament.h"

namespace marovell {

namespace {

constexpr Point tieBannerPlace{665, 233}, tieCardStart{922, 48.5}, winnerPlace{551, 45};
constexpr auto betweenTied = 300ms;
constexpr int lowestPlace = 5;

int currentRound() {
    return CChannelListManager::bisFinalRound(CChannelListManager::getInstance().gs_iNowChannelCode()) ? 2 : 1;
}

}  // namespace

void CRoundTournamentResultDlg::Start(const SRoundTournamentResultInfo& result) {
    m_result = result;
    m_show = props::addLayer(m_view);
    // The cards have a layer inside the show, so they can be removed without the badges, and go
    // with the rest when the show is cleared.
    m_cards = props::addLayer(*m_show);
    if (!result.bIsTieBreak) return crownWinner();
    props::addClip(*m_show, "roundtiebreakeffect", tieBannerPlace)->OnPlayEffect();
    props::play("fx_rt_tie_break");
    m_tieBreak.after(1500ms, [this] { drawCards(); });
}

void CRoundTournamentResultDlg::resume() {
    // Skips what is left of a tie-break. Once the winner is crowned it does nothing, so the popup
    // isn't asked for twice.
    if (hasStarted() && !m_isCrowned) crownWinner();
}

std::uint32_t CRoundTournamentResultDlg::seatOf(const STournamentResult& standing) const {
    // Gives 0 when the player is no longer known or his seat number is above the limit. Callers
    // take 0 as "no seat".
    const auto player = model().getPlayerInfoWithID(standing.strPlayerId);
    return player && player->gs_uiSeatId <= MAX_BJPLYAERCOUNT ? player->gs_uiSeatId : 0;
}

void CRoundTournamentResultDlg::drawCards() {
    for (const STournamentResult& standing : m_result->vRoundTournamentResult) {
        // Takes only tied players with a rank from 1 to 5 who still have a seat.
        const bool hasCard = standing.bIsTieUser && standing.nRank >= 1 && standing.nRank <= lowestPlace;
        if (hasCard && seatOf(standing) != 0) m_tied.push_back({standing, seatOf(standing), standing.nRank});
    }
    // By seat for the flight of the cards; revealRanks() sorts the same list again by rank.
    std::ranges::sort(m_tied, {}, &SRTMCardInfo::uiSeatId);
    flyCard(0);
}

void CRoundTournamentResultDlg::flyCard(std::size_t index) {
    // Each card starts the next on arrival, 300 ms apart, and the index past the last one ends the
    // row. With nobody in the list this leads straight to revealRanks().
    if (index == m_tied.size()) return revealRanks();
    const auto card = std::make_shared<CRTMCardGroup>(m_tied[index].nRank, false);
    props::place(*card, tieCardStart);
    card->alpha(0.3);
    m_cards->add(card);
    // Turns over in flight, without glints. It was made as nobody's own, so it has no frame or
    // light either.
    card->onStart(false);
    const Point goal = tiePlace(m_tied[index]);
    const Task next = m_tieBreak.bind([this, index] { flyCard(index + 1); });
    m_tieBreak.tween(*card, betweenTied).x(goal.x).y(goal.y).alpha(1).onEnd(next);
}

void CRoundTournamentResultDlg::revealRanks() {
    std::ranges::sort(m_tied, {}, &SRTMCardInfo::nRank);
    // With three tied players the badges come at 1.0, 1.3 and 1.6 s. The delay then stands at 1.9
    // s, and the winner is crowned at 2.9 s.
    Duration delay = 1s;
    for (const SRTMCardInfo& tied : m_tied) {
        m_tieBreak.after(delay, [this, tied] {
            // The first badge removes the whole set of cards; for the later ones the layer is
            // empty already.
            props::disposeChildren(*m_cards);
            // Asked anew, because the seat was last checked before the cards flew.
            if (seatOf(tied.oInfo) == 0) return;  // he has left
            const std::string badge = "roundtiebreak" + std::to_string(tied.nRank) + "rdeffect";
            props::addClip(*m_show, badge, tiePlace(tied))->OnPlayEffect();
        });
        delay += betweenTied;
    }
    m_tieBreak.after(delay + 1s, [this] { crownWinner(); });
}

void CRoundTournamentResultDlg::crownWinner() {
    m_isCrowned = true;
    // When resume() comes in the middle of a tie-break, cards and badges are still due. They must
    // end before their layer is cleared below.
    m_tieBreak.end();
    props::disposeChildren(*m_show);
    const auto& standings = m_result->vRoundTournamentResult;
    const auto first = std::ranges::find(standings, 1, &STournamentResult::nRank);
    CGamePlayer* winner = first == standings.end() ? nullptr : seat(seatOf(*first));
    // Without a first place, or with nobody at his seat, there is nothing to celebrate and the
    // popup comes at once instead of after 1.5 s.
    if (!winner) return askForPopup();
    winner->OnFinalWinner(winnerPlace, {}, currentRound());
    DelayCallManager::GetInstance().ProtectCallOnce({*this, [this] { askForPopup(); }}, 1.5s);
}

void CRoundTournamentResultDlg::askForPopup() {
    // The text is the player's new total, not an amount to add. An empty one leaves his money as
    // it is.
    if (!m_result->strTotalPrizeMoney.empty()) {
        CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney = BigInt(m_result->strTotalPrizeMoney);
    }
    const int rank = int(m_result->nRank);
    // Tied to this object, as the choice comes later from the popup.
    const ResultCallback onChoice(*this, [this](int type, bool stay) { OnExitRoom(type, stay); });
    if (isSpinAndGo()) {
        sendNotification(SFacadeMessage::DIALOG_SHOW_SPINANDGORESULT,
                         SSpinAndGoResult{rank, m_view.tournament().GetSpinAndGoSelectItem(), onChoice});
    } else {
        sendNotification(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMENTRESULT,
                         SRoundResult{currentRound(), rank, m_result->strprizeMoney, onChoice});
    }
    m_view.notices().ShowLevelUpWindow();
}

void CRoundTournamentResultDlg::OnExitRoom(int type, bool stay) {
    // The two answers are independent: going home clears the ticket, and the room is left whenever
    // he doesn't stay.
    if (type == SRoundResult::CHOICE_HOME) CGlobalInfo::getInstance().gs_nCurrentRoundTicket(0);
    if (!stay) model().OnClientExitRoom();
}

}  // namespace marovell
