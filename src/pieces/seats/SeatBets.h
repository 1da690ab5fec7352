#pragma once

#include <optional>
#include <vector>

#include "core/Property.h"
#include "pieces/seats/Seat.h"
#include "tablemodel/records/SBetInfoPlayer.h"

namespace marovell {

struct SInitBettingAns;
struct SRoomInfo;

// One entry in the log of a hand's single bets.
struct SBetInfoOnce {
    std::uint32_t gs_uiSeatId = 0;    // where it lies; 0 for a rebet
    std::string gs_strType = "main";  // or "pair", or "rebet"
    BigInt gs_llBetMoney;

    void clear() { *this = {}; }
};

// The bets that a seat's player has placed, on whichever seats they lie: those of this hand, and those of the last hand
// in which he has bet what he wanted, for a rebet. A zone is SBlackjackDefine::ZONETYPE_MAIN or ZONETYPE_PAIR.
class SeatBets {
public:
    Property<std::vector<SBetInfoPlayer>> gs_vTempAccumulateBetManager;  // this hand's
    Property<std::vector<SBetInfoPlayer>> gs_vAccumulateBetManager;      // for a rebet

    const SBetInfoPlayer* GetMyBetInfo(std::uint32_t betSeat, std::string_view playerId) const;  // or nothing
    void SetAccumulationBetInfo(std::uint32_t betSeat, const std::string& playerId, const BigInt& main,
                                const BigInt& pair);
    void setMyBetInfoUndo(std::uint32_t betSeat, const std::string& playerId, const BigInt& main, const BigInt& pair);
    void ClearMultiBetManager() { gs_vTempAccumulateBetManager().clear(); }

    // The betting is over. A hand without bets leaves the older ones, and so does one that took less than he wanted.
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
    explicit SeatBets(const Seat* seat) : m_seat(*seat) {}
    ~SeatBets() = default;

    std::vector<SBetInfoOnce> m_vOneByOneBetManager;

private:
    const SRoomInfo& room() const;
    BigInt recorded(std::uint32_t betSeat, int zone) const;

    const Seat& m_seat;
};

}  // namespace marovell
