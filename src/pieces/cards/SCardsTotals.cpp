// The part of a row of cards that shows its totals and has them called out.

#include "core/CRandomNum.h"
#include "pieces/Props.h"
#include "pieces/TablePieces.h"
#include "pieces/cards/SCards.h"
#include "pieces/seats/CGameDealer.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

namespace {

// What is said of a special hand, in one of several takes.
struct HandCall {
    // Compared with the value to be voiced, which for a bust is RANK_BUST and not the total.
    std::uint32_t value;
    const char* words;
    // Takes are numbered from 1, and the number ends the sound's name.
    int dealerTakes, playerTakes;
};
constexpr HandCall handCalls[] = {
    {HandTotals::BLACKJACK, "blackjack_", 2, 3},
    {SBlackjackDefine::RANK_BUST, "bust_", 3, 3},
    {HandTotals::BEST, "21_", 3, 3},
};

}  // namespace

void SCards::DisplaySum(bool resolve, bool useSound) {
    if (m_vCards.size() < 2) return;
    // Blackjack and bust both come this way, and displayMark tells them apart.
    if (m_totals.first > HandTotals::BEST) return displayMark(useSound);
    // A dealer with 17 and 7 stands, and keeps 17 alone. With 16 and 6 he stays soft and shows
    // "6/16".
    const bool isFinal = m_hand.isDealer() ? m_totals.larger() >= HandTotals::DEALER_STANDS : resolve;
    // Done before the sound, as voiceOf asks whether the hand is soft: 18 and 8 is "fx_soft_18"
    // before, "fx_18" after.
    if (isFinal) m_totals.resolve();
    m_uiFixedHandRanking = m_totals.first;
    PlayCardSound(m_totals.first, useSound);
    if (m_showSum) m_showSum(m_totals);
}

void SCards::SplitDisplaySum(bool resolve, bool useSound) {
    // Set first, so that voiceOf doesn't swallow this total as the first of the hand.
    m_bTurnCompleted = true;
    DisplaySum(resolve || StartsWithAce(), useSound);
}

void SCards::displayMark(bool useSound) {
    const bool isBlackjack = m_totals.first == HandTotals::BLACKJACK;
    PlayCardSound(isBlackjack ? HandTotals::BLACKJACK : SBlackjackDefine::RANK_BUST, useSound);
    if (useSound && isBlackjack) m_steps.after(200ms, [this] { ShowCleanEffect(); });
    // Must be set before m_showMark, since SPlayerHands::ShowMark reads it to keep other marks off
    // a blackjack.
    m_uiFixedHandRanking = m_totals.first;
    // The mission's mark is used up by the first mark shown.
    const Mark mark = std::exchange(m_missionMark, {}).value_or(isBlackjack ? Mark::blackjack : Mark::bust);
    if (m_showMark) m_showMark(mark);
}

void SCards::PlayCardSound(std::uint32_t value, bool useSound) {
    if (!useSound || m_table.proxy().gs_bVoicePlayerLock()) return;
    if (const std::string voice = voiceOf(value); !voice.empty()) props::say(voice);
}

// The special cases come first, and the plain total last. An empty name means silence.
std::string SCards::voiceOf(std::uint32_t value) {
    const bool isDealer = m_hand.isDealer();
    if (isDealer && value == 1) return "fx_dealer_shows_ace";
    // The count includes this hand, so more than 1 means that another player's hand has a
    // blackjack too.
    if (!isDealer && value == HandTotals::BLACKJACK && blackjacksOfPlayers() > 1) return "fx_player_blackjack_1";
    if (value == HandTotals::BEST && m_bDoubleDownCardShown && TablePieces::isTournament() &&
        m_table.gs_oGameDealer().gs_oMain().gs_oCards().GetBigRankingNumber() == HandTotals::BEST) {
        return "fx_dealer_21_1";
    }
    for (const HandCall& call : handCalls) {
        if (call.value != value) continue;
        const int take = CRandomNum::iRange(1, isDealer ? call.dealerTakes : call.playerTakes);
        return (isDealer ? "fx_dealer_" : "fx_player_") + (call.words + std::to_string(take));
    }
    if (!m_bShowTotal) return {};
    // The exchange gives the old flag, so the first total that gets here is silent and the next is
    // spoken. Totals that returned earlier don't use up this silence.
    if (!isDealer && !std::exchange(m_bTurnCompleted, true)) return {};
    return (m_totals.isSoft() ? "fx_soft_" : "fx_") + std::to_string(value);
}

int SCards::blackjacksOfPlayers() const {
    int count = 0;
    for (const auto& seat : m_table.gs_vGamePlayerUI()) {
        for (const auto& hand : seat->gs_vPlayerHands()) {
            // Counts hands whose last card is still flying, because StartAniamtion takes the
            // totals at once.
            count += hand->gs_oCards().gs_uiHandRanking1() == HandTotals::BLACKJACK;
        }
    }
    return count;
}

}  // namespace marovell
