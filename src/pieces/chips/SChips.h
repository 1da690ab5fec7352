#pragma once

#include <cstdint>
#include <string>

#include "pieces/chips/CChipsPile.h"

namespace marovell {

class TablePieces;

// A heap of chips on the table: a bet in its slot, what a seat or the dealer has taken, or one that is made for a
// single flight. It has a home, knows whose it is, and is on the table's list until it is destroyed. A destroyed heap
// shows nothing and doesn't fly.
class SChips : public Container {
public:
    static constexpr int BET_CHIPS = 10, TAKEN_CHIPS = 5;  // the most that are shown

    enum class Stay { always, forOneFlight };

    // Makes one on top of a layer.
    static std::shared_ptr<SChips> Make(TablePieces& table, Container& layer, Point home, Stay stay = Stay::always);
    SChips(TablePieces& table, Point home, Stay stay);

    // Seat 0 is nobody. The seat brings the id of whoever sits there.
    std::uint32_t gs_uiBetPlayerSeatId() const { return m_uiBetPlayerSeatId; }
    void gs_uiBetPlayerSeatId(std::uint32_t seat);
    const std::string& gs_strBetPlayerID() const { return m_strBetPlayerID; }
    void gs_strBetPlayerID(std::string id);
    bool IsEmpty() const { return m_uiBetPlayerSeatId == 0; }
    void gs_bMyChip(bool own);

    // An amount of 0 or less is kept, but not shown. `onPiled` is told of one that is, before this returns.
    void SetChipMoney(const BigInt& amount, const Task& onPiled = {});
    void AddChipMoney(const BigInt& amount) { SetChipMoney(m_llMoney + amount); }
    const BigInt& GetChipMoney() const { return m_llMoney; }                                 // as it changes
    int GetChipCount() const { return m_oPile ? m_oPile->gs_iNewAddChipCount() : 0; }        // last added, not shown
    double GetPileChipPosY() const { return m_oPile ? m_oPile->gs_nPileChipEndPosY() : 0; }  // 0 without chips
    void SetPileMaxCount(int count);

    void SetChipAnchor(Point home);
    Point GetChipAnchor() const { return m_oPile ? m_oPile->gs_poAnchor() : m_poHome; }

    void ShowMoneyText(bool show);
    void SetNewMoneyText(double offset, std::string text);

    // Hides the label, and flies.
    void PileChipsToMove(const SChipFlight& flight);

    // Hands the chips over to a take pile: none of them moves, and `done` is told at once.
    void PileChipsToBezierMove(Point takePile, const StepScope::Action& done);

    void FadeAway(Point target);   // flies there, and is cleared
    void TakeOver(SChips& other);  // with its bettor and its chips where they lie; the other is cleared

    // What is to happen to these chips later; it ends when they are cleared.
    StepScope& steps() { return m_steps; }
    CChipsPile* pile() const { return m_oPile.get(); }

    void clear();  // no chips and no bettor, at home again
    void Destroy() { dispose(); }
    void TakeAway() { m_stay == Stay::always ? clear() : Destroy(); }

private:
    void onDispose() override;

    TablePieces& m_table;
    const Stay m_stay;
    std::shared_ptr<CChipsPile> m_oPile;
    Point m_poHome;
    std::string m_strBetPlayerID;
    std::uint32_t m_uiBetPlayerSeatId = 0;
    BigInt m_llMoney;
    StepScope m_steps;
};

}  // namespace marovell
