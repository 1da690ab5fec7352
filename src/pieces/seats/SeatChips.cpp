/*
 * Lays, finds, moves and clears the heaps of chips on one seat: main bets by hand, pair and
 * insurance bets for the seat, and the take pile of its own player. buildPlayArea must run first;
 * before it the lookups find no heap and no chips are laid. Bets are told apart by the bettor's
 * seat, since several players may bet here. The moves gather the heaps that aren't empty, then
 * hand them to the table or set them moving.
 */
#include "pieces/seats/SeatChips.h"

#include "base/CDebug.h"
#include "pieces/Props.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

namespace {

bool isBet(const BigInt& amount) {
    if (amount <= 0) debug("ERROR", "a bet of ", amount, " can't be laid down");
    return amount > 0;
}

// The slots own the heaps, and the list merely borrows them. Null slots give an empty list, so
// callers needn't ask whether the play area is built.
std::vector<SChips*> heapsIn(const BetSlots* slots) {
    std::vector<SChips*> heaps;
    if (!slots) return heaps;
    for (const auto& chips : *slots) {
        if (!chips->IsEmpty()) heaps.push_back(chips.get());
    }
    return heaps;
}

}  // namespace

// The layers are made in the order of these calls: the cards after the insurance but before the
// pair, then chips and marks. The hands come last because they are given three of these layers.
void SeatChips::buildPlayArea(Container& playerLayer) {
    m_oArea = props::addLayer(playerLayer);
    m_oTakeChips = SChips::Make(m_table, *m_oArea, m_table.gs_oGameUIPos().gs_vPlayerTakeChipPile(m_uiSeatId));
    m_oTakeChips->SetPileMaxCount(SChips::TAKEN_CHIPS);
    m_vInsuar.emplace(m_table, m_uiSeatId, *m_oArea, BetSlots::OnTop::owner);
    const auto cardLayer = props::addLayer(*m_oArea);
    m_vPair.emplace(m_table, m_uiSeatId, *m_oArea, BetSlots::OnTop::owner);
    m_oChipLayer = props::addLayer(*m_oArea);
    m_oMarkLayer = props::addLayer(*m_oArea);
    buildHands({*cardLayer, m_oChipLayer.get(), *m_oMarkLayer}, *m_oArea);
}

void SeatChips::HandsClear() {
    // Hands are built after the pair and insurance slots, so where there is a hand, both optionals
    // hold a value.
    if (gs_vPlayerHands().empty()) return;
    for (const auto& hand : gs_vPlayerHands()) hand->gs_vMainChips().clear();
    m_vPair->clear();
    m_vInsuar->clear();
}

void SeatChips::destroyPlayArea() {
    destroyHands();
    if (m_oArea) m_oArea->dispose();
}

void SeatChips::SetChips(const BigInt& main, const BigInt& pair, const BigInt& insurance, std::uint32_t hand,
                         std::uint32_t bettorSeat) {
    // Zero means that there is no such bet. It is passed over here, since isBet would log it as an
    // error.
    if (main > 0) SetMainChips(main, hand, bettorSeat);
    if (pair > 0) SetPairChips(pair, bettorSeat);
    if (insurance > 0) SetInsuarChips(insurance, bettorSeat);
}

void SeatChips::SetMainChips(const BigInt& amount, std::uint32_t handId, std::uint32_t bettorSeat, bool reserveOnly) {
    SPlayerHands* hand = GetPlayerHands(handId);
    // A reservation skips the amount check, so it may come with no money at all.
    if (!hand || (!reserveOnly && !isBet(amount))) return;
    BetSlots& slots = hand->gs_vMainChips();
    const auto point = [&] {
        return m_table.gs_oGameUIPos().GetOrderToMainChipPos(m_uiSeatId, hand->gs_uiCurrentPos(),
                                                             slots.order(bettorSeat));
    };
    if (SChips* chips = slots.add(bettorSeat, amount, point)) chips->ShowMoneyText(!hand->isWaiting());
}

// Here the caller picks the slot, and the amount replaces what lies there: 300 on a heap of 200
// gives 300, not 500. The amount isn't checked, and order must name an existing slot.
SChips* SeatChips::SetMainChips2(const BigInt& amount, std::uint32_t handId, std::uint32_t bettorSeat, int order) {
    SPlayerHands* hand = GetPlayerHands(handId);
    if (!hand) return nullptr;
    SChips& chips = hand->gs_vMainChips()[order];
    chips.gs_uiBetPlayerSeatId(bettorSeat);
    const auto point = m_table.gs_oGameUIPos().GetOrderToMainChipPos(m_uiSeatId, handId, order);
    if (point) chips.SetChipAnchor(*point);
    chips.SetChipMoney(amount);
    chips.ShowMoneyText(!hand->isWaiting());
    return &chips;
}

void SeatChips::SetPairChips(const BigInt& amount, std::uint32_t bettorSeat, bool reserveOnly) {
    const auto point = [&] { return m_table.gs_oGameUIPos().GetPairChipPos(m_uiSeatId, bettorSeat); };
    if (m_vPair && (reserveOnly || isBet(amount))) m_vPair->add(bettorSeat, amount, point);
}

void SeatChips::SetInsuarChips(const BigInt& amount, std::uint32_t bettorSeat, bool reserveOnly) {
    const auto point = [&] { return m_table.gs_oGameUIPos().GetInsuarChipPos(m_uiSeatId, bettorSeat); };
    if (m_vInsuar && (reserveOnly || isBet(amount))) m_vInsuar->add(bettorSeat, amount, point);
}

void SeatChips::SetInsuarChipMoneyUpdate(const BigInt& amount, std::uint32_t bettorSeat) {
    SChips* chips = GetInsuarChip(bettorSeat);
    if (!chips) return debug("ERROR", "no insurance of seat ", bettorSeat, " lies on seat ", m_uiSeatId);
    chips->AddChipMoney(amount);
}

SChips* SeatChips::GetMainChip(std::uint32_t hand, std::uint32_t bettorSeat) const {
    SPlayerHands* found = GetPlayerHands(hand);
    return found ? found->gs_vMainChips().find(bettorSeat) : nullptr;
}

BigInt SeatChips::GetMainChipMoney(std::uint32_t hand, std::uint32_t bettorSeat) const {
    const SChips* chips = GetMainChip(hand, bettorSeat);
    return chips ? chips->GetChipMoney() : BigInt();
}

int SeatChips::GetMainPlayerOrder(std::uint32_t hand, std::uint32_t bettorSeat) const {
    SPlayerHands* found = GetPlayerHands(hand);
    return found ? found->gs_vMainChips().order(bettorSeat) : BetSlots::NONE;
}

int SeatChips::GetPairPlayerOrder(std::uint32_t bettorSeat) const {
    return m_vPair ? m_vPair->order(bettorSeat) : BetSlots::NONE;
}

// Without insurance the answer is 0, where the main and pair lookups give NONE.
int SeatChips::GetInsuarOrder(std::uint32_t bettorSeat) const {
    return GetInsuarChip(bettorSeat) ? m_vInsuar->order(bettorSeat) : 0;
}

bool SeatChips::IsBettingChip() const {
    return std::ranges::any_of(gs_vPlayerHands(), [](const auto& hand) { return hand->gs_vMainChips().occupied(); });
}

bool SeatChips::IsMultiBetEnalbleCheck(int zone, std::uint32_t bettorSeat) const {
    if (gs_vPlayerHands().empty()) return false;
    return (zone == SBlackjackDefine::ZONETYPE_MAIN ? gs_vPlayerHands().front()->gs_vMainChips() : *m_vPair)
        .hasRoomFor(bettorSeat);
}

void SeatChips::SetMainChipReset(std::uint32_t hand, std::uint32_t bettorSeat) {
    if (SChips* chips = GetMainChip(hand, bettorSeat)) chips->clear();
}

void SeatChips::SetMainChipAllReset(std::uint32_t hand) {
    for (SChips* chips : GetMainAllChip(hand)) chips->clear();
}

void SeatChips::SetPairChipReset(std::uint32_t bettorSeat) {
    if (SChips* chips = GetPairChip(bettorSeat)) chips->clear();
}

void SeatChips::SetInsuarChipReset(std::uint32_t bettorSeat) {
    if (SChips* chips = GetInsuarChip(bettorSeat)) chips->clear();
}

// The change is added, so an undo comes in negative, and for a main bet it applies to hand 1. A
// heap of 500 keeps 300 after -200; after -500 it is cleared rather than left standing at zero.
void SeatChips::ChipUndo(std::uint32_t bettorSeat, int zone, const BigInt& change) {
    SChips* chips = zone == SBlackjackDefine::ZONETYPE_MAIN ? GetMainChip(1, bettorSeat) : GetPairChip(bettorSeat);
    if (!chips) return;
    chips->AddChipMoney(change);
    if (chips->GetChipMoney().isZero()) chips->clear();
}

std::vector<SChips*> SeatChips::GetMainAllChip(std::uint32_t hand) const {
    SPlayerHands* found = GetPlayerHands(hand);
    return heapsIn(found ? &found->gs_vMainChips() : nullptr);
}

std::vector<SChips*> SeatChips::gs_vPairChips() const {
    return heapsIn(m_vPair ? &*m_vPair : nullptr);
}

std::vector<SChips*> SeatChips::gs_vInsuarChips() const {
    return heapsIn(m_vInsuar ? &*m_vInsuar : nullptr);
}

void SeatChips::ChipsAllToDealer() {
    ChipMoveToDealer(SBlackjackDefine::ZONETYPE_MAIN);
    ChipMoveToDealer(SBlackjackDefine::ZONETYPE_PAIR);
}

// All hands are swept, so a split seat gives up its main bets in one move. A zone other than the
// main one means the pair; insurance isn't moved here.
void SeatChips::ChipMoveToDealer(int zone) {
    std::vector<SChips*> main;
    for (const auto& hand : gs_vPlayerHands()) {
        std::ranges::copy(heapsIn(&hand->gs_vMainChips()), std::back_inserter(main));
    }
    m_table.ChipsToDealer(zone == SBlackjackDefine::ZONETYPE_MAIN ? main : gs_vPairChips(), m_uiSeatId);
}

void SeatChips::ChipsSplitMove(std::uint32_t hand) {
    for (SChips* chips : GetMainAllChip(hand)) {
        const auto point = m_table.gs_oGameUIPos().GetMainChipPos(m_uiSeatId, hand, chips->gs_uiBetPlayerSeatId());
        if (point) chips->PileChipsToMove({.target = *point});
    }
}

void SeatChips::UpdatePlayerTakeMoney(const BigInt& amount) {
    // A taken chair isn't enough: the model must still know the player and have him marked alive,
    // or the gain is just logged.
    const auto player = m_table.model().getPlayerInfoWithID(m_strPlayerID);
    if (!m_oTakeChips || !gs_bSitDownFlag() || !player || !player->gs_bIsAlive) {
        return debug("LOG1", "nobody on seat ", m_uiSeatId, " takes chips");
    }
    // A gain can come after the pile has flown off. The old amount is cleared first, so when 300
    // have gone, a late 200 fly off as 200 and not as 500.
    if (m_bTakeChipsGone) m_oTakeChips->clear();
    m_oTakeChips->gs_bMyChip(isMine());
    m_oTakeChips->AddChipMoney(amount);
    if (m_bTakeChipsGone) GameEndTakeChips();
}

void SeatChips::GameStartTakeChips() {
    if (m_oTakeChips) m_oTakeChips->ShowMoneyText(true);
}

void SeatChips::GameEndTakeChips() {
    m_bTakeChipsGone = true;
    if (m_oTakeChips) m_oTakeChips->FadeAway(m_table.gs_oGameUIPos().gs_vAvartarPos(m_uiSeatId));
}

void SeatChips::ChangeLayer() {
    // The flag lets the layers swap once, however often this is called. It is raised here just
    // when the area exists, which is why restoreLayers can use the area without a test.
    if (m_oArea && !std::exchange(m_bChangeLayer, true)) m_oArea->swap(*m_oChipLayer, *m_oMarkLayer);
}

void SeatChips::restoreLayers() {
    if (std::exchange(m_bChangeLayer, false)) m_oArea->swap(*m_oChipLayer, *m_oMarkLayer);
}

}  // namespace marovell
