/*
 * Ties a borrowed pile to a bettor, an amount and a home on the table. The seat is written before
 * the money, since it decides whether the pile is stacked as the player's own. Flights move only
 * the pile's anchor, so clear() can bring it back to the stored home. Once the heap is disposed it
 * has no pile, and the methods that would use one test for that.
 */
#include "pieces/chips/SChips.h"

#include "pieces/TablePieces.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

std::shared_ptr<SChips> SChips::Make(TablePieces& table, Container& layer, Point home, Stay stay) {
    const auto chips = std::make_shared<SChips>(table, home, stay);
    layer.add(chips);
    table.ListChips(chips);
    return chips;
}

SChips::SChips(TablePieces& table, Point home, Stay stay)
    : m_table(table),
      m_stay(stay),
      m_oPile(CPoolChipsManager::getInstance().GetObject<CChipsPile>(CPoolChipsManager::PILE)),
      m_poHome(home) {
    touchable(false);
    add(m_oPile);
    SetPileMaxCount(BET_CHIPS);
    m_oPile->Init(home);
}

void SChips::gs_uiBetPlayerSeatId(std::uint32_t seat) {
    m_uiBetPlayerSeatId = seat;
    // With nobody on the seat the former id stays.
    if (const auto player = m_table.model().getPlayerInfoWithSeatID(seat)) gs_strBetPlayerID(player->gs_strPlayerID);
}

void SChips::gs_strBetPlayerID(std::string id) {
    m_strBetPlayerID = std::move(id);
    // Only ever turns the mark on; clear() takes it off through the pile's Reset().
    if (m_table.IsMe(m_strBetPlayerID)) gs_bMyChip(true);
}

void SChips::gs_bMyChip(bool own) {
    if (m_oPile) m_oPile->gs_bMyChip(own);
}

void SChips::SetChipMoney(const BigInt& amount, const Task& onPiled) {
    m_llMoney = amount;
    // An amount of 0 or less doesn't reach the pile, so chips already there stay until clear().
    if (m_oPile && m_llMoney > 0) m_oPile->ChipsPile(m_llMoney, onPiled);
}

void SChips::SetPileMaxCount(int count) {
    if (m_oPile) m_oPile->gs_MAXCHIP_COUNT(count);
}

void SChips::SetChipAnchor(Point home) {
    // The home moves too, so a later clear() returns here and not to the place given at the start.
    m_poHome = home;
    if (m_oPile) m_oPile->gs_poAnchor(home);
}

void SChips::ShowMoneyText(bool show) {
    if (m_oPile) m_oPile->label().ShowMoneyText(show);
}

void SChips::SetNewMoneyText(double offset, std::string text) {
    if (m_oPile) m_oPile->label().SetNewMoneyText(offset, std::move(text));
}

void SChips::PileChipsToMove(const SChipFlight& flight) {
    // The pile moves its label to the target at once, ahead of the chips.
    ShowMoneyText(false);
    if (m_oPile) m_oPile->PileChipsToMove(flight);
}

void SChips::PileChipsToBezierMove(Point takePile, const StepScope::Action& done) {
    if (m_oPile) m_oPile->gs_poAnchor(takePile);
    done();
}

void SChips::FadeAway(Point target) {
    // Bound to m_steps, so that a clear() before the landing ends this step as well.
    PileChipsToMove({.target = target, .endAlpha = 0, .onLanded = m_steps.bind([this] { clear(); })});
}

void SChips::TakeOver(SChips& other) {
    // The other heap must not be this one, whose chips would be lost here. An empty one leaves
    // this heap cleared.
    clear();
    if (other.IsEmpty()) return;
    gs_uiBetPlayerSeatId(other.gs_uiBetPlayerSeatId());
    // Where the other's pile lies now, which may be away from its home; it becomes the home of
    // this heap.
    SetChipAnchor(other.GetChipAnchor());
    SetChipMoney(other.GetChipMoney());
    other.clear();
}

void SChips::clear() {
    m_steps.end();
    if (m_oPile) m_oPile->Reset();
    SetChipAnchor(m_poHome);
    m_strBetPlayerID.clear();
    m_uiBetPlayerSeatId = 0;
    m_llMoney.makeZero();
}

void SChips::onDispose() {
    clear();
    // The exchange empties m_oPile as the pile goes back, so later calls can't touch a pile that
    // is on loan to someone else.
    CPoolChipsManager::getInstance().ReturnObject(CPoolChipsManager::PILE, std::exchange(m_oPile, nullptr));
    Container::onDispose();
}

}  // namespace marovell
