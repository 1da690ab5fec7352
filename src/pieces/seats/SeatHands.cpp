#include "pieces/seats/SeatHands.h"

#include "base/CDebug.h"
#include "core/SDefine.h"
#include "pieces/animations/HandAnimations.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

void SeatHands::buildHands(const SPlayerHands::Layers& layers, Container& arrowLayer) {
    for (std::uint32_t hand = 1; hand <= TablePieces::HANDS; ++hand) {
        m_vPlayerHands.push_back(SPlayerHands::Borrow(m_table, m_uiSeatId, hand, layers));
    }
    arrowLayer.add(m_oArrow = std::make_shared<CurrentHandArrow>());
}

void SeatHands::HandsClear_GameStart() {
    for (const auto& hand : m_vPlayerHands) hand->AllClear_GameStart();
}

void SeatHands::HandsCardClear() {
    for (const auto& hand : m_vPlayerHands) hand->CardClear();
}

void SeatHands::destroyHands() {
    for (auto& hand : std::exchange(m_vPlayerHands, {})) SPlayerHands::GiveBack(std::move(hand));
    if (m_oArrow) std::exchange(m_oArrow, nullptr)->dispose();
}

SPlayerHands* SeatHands::GetPlayerHands(std::uint32_t hand) const {
    if (hand < 1 || hand > TablePieces::HANDS) {
        debug("ERROR", "seat ", m_uiSeatId, " can't have a hand ", hand);
        return nullptr;
    }
    return m_vPlayerHands.empty() ? nullptr : m_vPlayerHands[hand - 1].get();
}

SPlayerHands* SeatHands::GetPosToHands(std::uint32_t spot) const {
    const auto found =
        std::ranges::find(m_vPlayerHands, spot, [](const auto& hand) { return hand->gs_uiCurrentPos(); });
    return found == m_vPlayerHands.end() ? nullptr : found->get();
}

bool SeatHands::IsGetCardCheck() const {
    return std::ranges::any_of(m_vPlayerHands, [](const auto& hand) { return !hand->gs_oCards().gs_vCards().empty(); });
}

void SeatHands::CardAniStart(std::uint32_t hand, SCardDeal deal) {
    deal.missionMark = missionMark();
    if (SPlayerHands* found = GetPlayerHands(hand)) found->gs_oCards().StartAniamtion(std::move(deal));
}

std::optional<Mark> SeatHands::missionMark() const {
    const auto& results = m_table.model().gs_vBlackJackResult();
    const auto result = std::ranges::find(results, m_uiSeatId, &SIntermediateResult::gs_uiBetSeatId);
    if (result == results.end()) return {};
    const double event = result->gs_nTypeMegaTMEvent;
    if (event >= SBlackjackDefine::MEGATOURNAMENT_BLACKJACK_SAMECOLORED) return Mark::sameColouredBlackjack;
    if (event >= SBlackjackDefine::MEGATOURNAMENT_BLACKJACK_SUITED) return Mark::suitedBlackjack;
    return {};
}

void SeatHands::CardAniStart2(std::uint32_t hand, SCardDeal deal) {
    SPlayerHands* found = GetPlayerHands(hand);
    if (!found) return;
    const SPlayerHands* next = hand < TablePieces::HANDS ? GetPlayerHands(hand + 1) : nullptr;
    const bool areSplitAces = next && next->gs_oCards().StartsWithAce() && found->gs_oCards().StartsWithAce();
    if (areSplitAces && SDefine::GetCardInfo(std::uint32_t(deal.card)).gs_uiNumber != 1) deal.sumFixed = true;
    found->gs_oCards().StartAniamtion(std::move(deal));
}

// A hand that has been played waits at the spot that the next one has left.
std::uint32_t SeatHands::spotInSnapshot(std::uint32_t hand, std::uint32_t playingSeat,
                                        std::uint32_t playingHand) const {
    if (gs_uiSplitCount() == 0 || m_uiSeatId > playingSeat) return SPlayerHands::MAIN_SPOT;
    const std::uint32_t inPlay = m_uiSeatId < playingSeat ? gs_uiSplitCount() + 1 : playingHand;
    return hand == inPlay ? SPlayerHands::MAIN_SPOT : hand < inPlay ? hand + 1 : hand;
}

void SeatHands::CardListDirectAdd(const SHandsInfo& info, std::uint32_t playingSeat, std::uint32_t playingHand) {
    SPlayerHands* hand = GetPlayerHands(info.gs_uiHandsId);
    if (!hand) return;
    SCards& cards = hand->gs_oCards();
    cards.SetHandsRanking(info.gs_vHandRankings);
    hand->gs_uiCurrentPos(spotInSnapshot(info.gs_uiHandsId, playingSeat, playingHand));
    for (const std::uint32_t card : info.gs_vCards) cards.CardAdd2(int(card), hand->isWaiting());
    if (cards.gs_bNoRotationCard()) return;  // doubled in a tournament

    const bool isPlayed = m_uiSeatId < playingSeat || (m_uiSeatId == playingSeat && info.gs_uiHandsId < playingHand);
    if (isPlayed) hand->SetDisPlaySumBackFixed();
    cards.DisplaySum(isPlayed || hand->isWaiting());
}

void SeatHands::CardListAdd(const std::vector<int>& cards, std::uint32_t hand) {
    SPlayerHands* found = GetPlayerHands(hand);
    if (!found) return;
    for (const int card : cards) found->gs_oCards().CardAdd(card);
}

void SeatHands::CardAniReturn(bool playSound) {
    for (const auto& hand : m_vPlayerHands) {
        hand->HideAllMark();
        hand->isWaiting() ? hand->gs_oCards().clear() : hand->gs_oCards().Collect(playSound);
    }
}

void SeatHands::CardAllCardDirectReturn() {
    for (const auto& hand : m_vPlayerHands) hand->gs_oCards().clear();
}

void SeatHands::CardSpecialChanage(int card, std::uint32_t hand) {
    if (SPlayerHands* found = GetPlayerHands(hand)) found->gs_oCards().CardSpacialCardBack(card);
}

// Of a seat that has split only the last hand can be large, and only when the seat's turn is over.
void SeatHands::OnNormalCardScale(const SBettingInfo* turn, bool dealerTurn) {
    const bool isOver = dealerTurn || (turn && turn->gs_uiBetSeatId != m_uiSeatId);
    SPlayerHands* last = GetPlayerHands(gs_uiSplitCount() + 1);
    if (last && !last->isWaiting() && (gs_uiSplitCount() == 0 || isOver)) last->gs_oCards().SetScale(1);
}

void SeatHands::ShowMark(std::uint32_t hand, Mark mark) {
    if (SPlayerHands* found = GetPlayerHands(hand)) found->ShowMark(mark);
}

void SeatHands::ShowPairMark(std::uint32_t kind) {
    if (SPlayerHands* first = GetPlayerHands(1)) first->ShowPairMark(kind);
}

void SeatHands::HideMark(std::uint32_t hand, Mark mark) {
    if (SPlayerHands* found = GetPlayerHands(hand)) found->HideMark(mark);
}

void SeatHands::CardMarkHideToNext(std::uint32_t fromHand) {
    for (const auto& hand : m_vPlayerHands) {
        if (hand->gs_uiHandId() >= fromHand) hand->HideAllMark();
    }
    ShowSelectMark(fromHand, false);
}

void SeatHands::ShowSelectMark(std::uint32_t hand, bool show) {
    if (SPlayerHands* found = GetPlayerHands(hand)) m_oArrow->Show(show, *found);
}

bool SeatHands::IsSumValueTwoHands(std::uint32_t hand) const {
    const SPlayerHands* found = GetPlayerHands(hand);
    return found && found->gs_oCards().IsSumValueTwo();
}

void SeatHands::DisplaySumFixed(std::uint32_t hand, bool useSound) {
    if (SPlayerHands* found = GetPlayerHands(hand)) {
        found->gs_oCards().DisplaySum(true, useSound || IsSumValueTwoHands(hand));
        found->SetDisPlaySumBackFixed();
    }
}

void SeatHands::DisplaySumFixedNoSound(std::uint32_t hand) {
    if (SPlayerHands* found = GetPlayerHands(hand)) found->gs_oCards().DisplaySum(true, false);
}

void SeatHands::SetDisPlaySumBackFixed(std::uint32_t hand) {
    if (SPlayerHands* found = GetPlayerHands(hand)) found->SetDisPlaySumBackFixed();
}

void SeatHands::DoubleDownCard(std::uint32_t hand) {
    m_uiDoubleDownCard = hand;
    if (SPlayerHands* found = GetPlayerHands(hand)) found->gs_bDoubleDown(true);
}

bool SeatHands::ChkDoubleDownHands(std::uint32_t hand) const {
    const SPlayerHands* found = GetPlayerHands(hand);
    return found && found->gs_bDoubleDown();
}

bool SeatHands::CardConfirm(Task onShown) {
    constexpr std::size_t doubledCard = 2;
    for (const auto& hand : m_vPlayerHands) {
        SCards& cards = hand->gs_oCards();
        if (!std::exchange(hand->gs_bDoubleDown(), false) || cards.gs_vCards().size() <= doubledCard) continue;
        m_uiCurrentHansId = hand->gs_uiHandId();
        cards.DoubleDownCardRotation(*cards.gs_vCards()[doubledCard], std::move(onShown));
        return true;
    }
    return false;
}

bool SeatHands::bDoubledownCardBust(const Task& onBust) {
    SPlayerHands* hand = GetPlayerHands(m_uiCurrentHansId);
    if (!hand || hand->gs_oCards().gs_uiHandRanking1() <= HandTotals::BEST) return false;
    hand->ShowMark(Mark::bust);
    m_table.animations().gs_oBustAni->StartLater(m_uiSeatId, m_uiCurrentHansId);
    onBust();
    return true;
}

}  // namespace marovell
