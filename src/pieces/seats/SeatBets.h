#pragma once

#include <optional>
#include <vector>

#include "pieces/seats/SeatChips.h"

namespace marovell {

struct SInitBettingAns;
struct SRoomInfo;

// The bets that a seat's player has placed, on whichever seats they lie: those of this hand, and those of the last hand
// in which he has bet, for a rebet. A zone is SBlackjackDefine::ZONETYPE_MAIN or ZONETYPE_PAIR.
class SeatBets : public SeatChips {
public:
    Property<std::vector<SBetInfoPlayer>> gs_vAccumulateBetManager;  // for a rebet

    const SBetInfoPlayer* GetMyBetInfo(std::uint32_t betSeat, std::string_view playerId) const;  // or nothing
    void SetAccumulationBetInfo(std::uint32_t betSeat, const std::string& playerId, const BigInt& main,
                                const BigInt& pair);
    void setMyBetInfoUndo(std::uint32_t betSeat, const std::string& playerId, const BigInt& main, const BigInt& pair);
    void ClearMultiBetManager() { gs_vTempAccumulateBetManager().clear(); }

    // The betting is over. A hand without bets leaves the older ones.
    void ChangeRebutInfo();
    BigInt getTotalBetMoneyBefor() const;

    void SetBetInfo(const BigInt& amount, std::uint32_t betSeat, std::string type);

    bool IsMainBetting(std::uint32_t betSeat) const;

    // Whether an amount on top of his bet reaches the table's minimum, and stays within its maximum.
    bool IsBettingMoneyLack(std::uint32_t betSeat, int zone, const BigInt& amount) const;
    bool IsBettingMoneyOver(std::uint32_t betSeat, int zone, const BigInt& amount) const;

    // Whether an answer only repeats a bet above the maximum that is recorded already.
    bool IsBettingMoneyOver2(const SInitBettingAns& answer) const;

    // Nobody here calls this.
    std::optional<SBetInfoOnce> getLastBetInfo();  // takes it off the log

protected:
    using SeatChips::SeatChips;

private:
    const SRoomInfo& room() const;
    BigInt recorded(std::uint32_t betSeat, int zone) const;
};

}  // namespace marovell
