#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "pieces/TablePieces.h"
#include "pieces/seats/SeatInPlay.h"

namespace marovell {

// What all parts of a seat know: its table, its number from 1 to 5, and who sits there.
class Seat : public SeatInPlay {
public:
    std::uint32_t gs_uiSeatId() const { return m_uiSeatId; }
    bool gs_bSitDownFlag() const { return m_oPlayerInfo != nullptr; }
    const std::string& gs_strPlayerID() const { return m_strPlayerID; }  // empty when it is free
    const std::string& gs_strName() const { return m_strName; }
    const std::shared_ptr<SPlayerInfo>& gs_oPlayerInfo() const { return m_oPlayerInfo; }
    bool isMine() const { return m_table.IsMe(m_strPlayerID); }
    TablePieces& table() const { return m_table; }

protected:
    Seat(std::uint32_t seatId, TablePieces& table) : m_table(table), m_uiSeatId(seatId) {}
    ~Seat() = default;

    TablePieces& m_table;
    const std::uint32_t m_uiSeatId;
    std::shared_ptr<SPlayerInfo> m_oPlayerInfo;
    std::string m_strPlayerID, m_strName;  // the record is cleared when he leaves
};

}  // namespace marovell
