#pragma once

#include "pieces/StepScope.h"
#include "table/TablePart.h"

namespace marovell {

// The end of a tournament at its table. Cards show how the server has broken a tie, the winner is crowned, and then the
// result popup is asked for, exactly once. The player leaves the table with what he chooses there.
class CRoundTournamentResultDlg : public TablePart {
public:
    explicit CRoundTournamentResultDlg(CBlackjackView& view) : TablePart(view) {}

    void Start(const SRoundTournamentResultInfo& result);
    bool hasStarted() const { return m_result.has_value(); }
    void resume();  // after its steps were cancelled: the tie-break is left out

private:
    struct SRTMCardInfo {
        STournamentResult oInfo;
        std::uint32_t uiSeatId;
        int nRank;
    };

    std::uint32_t seatOf(const STournamentResult& standing) const;  // 0 for who isn't at the table
    Point tiePlace(const SRTMCardInfo& tied) const { return placeOf("tiebreak" + std::to_string(tied.uiSeatId)); }

    void drawCards();
    void flyCard(std::size_t index);
    void revealRanks();
    void crownWinner();
    void askForPopup();
    void OnExitRoom(int type, bool stay);
    void onDispose() override { m_tieBreak.end(); }

    std::optional<SRoundTournamentResultInfo> m_result;
    std::vector<SRTMCardInfo> m_tied;
    std::shared_ptr<Container> m_show, m_cards;
    StepScope m_tieBreak;
    bool m_isCrowned = false;
};

}  // namespace marovell
