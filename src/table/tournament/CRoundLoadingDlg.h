#pragma once

#include "pieces/StepScope.h"
#include "table/TablePart.h"
#include "table/tournament/CRoundSelectPosition.h"

namespace marovell {

class CPlayer;
class WaitingBoard;

// The matching screen, which covers a tournament's table until every seat is taken. The player may cancel meanwhile,
// and it gives up when nobody has come for a minute. Then the players stand in a row, cards draw their seats, and their
// pictures fly there. At last it lets the tournament or the prize slot begin, and disposes itself.
class CRoundLoadingDlg : public TablePart {
public:
    using Players = std::vector<std::shared_ptr<SPlayerInfo>>;

    explicit CRoundLoadingDlg(CBlackjackView& view);

    void Show();
    void OnTutorialStart();
    void OnGuideStart();                      // the hostess explains his first tournament
    void OnPlayWatingMovie();                 // comes by itself after a moment
    void OnCreateTimer();                     // the minute begins anew
    void RefreshTimer() { OnCreateTimer(); }  // somebody has sat down
    bool bShow() const;
    void OnCloseWindow();  // the tournament has begun without it

    // The table is full. `onSeated` is called when the pictures reach their seats.
    void SetPlayInfo(Players players, std::uint32_t roomId, std::uint32_t seatId, Task onSeated);
    void skipDraw();  // once the table is full

private:
    void showAlert();
    void setDelayPlayInfo();
    void onAllPlayerSit();
    void onWaitComplete();
    void addRow(const SPlayerInfo& player, Point slot);
    void onCompleteCardConfirm();
    void onCompleteCardPosition();
    void onRoundTournamentGameReady();
    void startRound();
    void OnAllSitDownReq();
    void onDispose() override;

    const std::uint32_t m_iListCnt;
    std::shared_ptr<LayoutView> m_screen;
    std::shared_ptr<WaitingBoard> m_board;
    CRoundSelectPosition m_oRoundSelectPosition;
    Players m_players;
    std::vector<std::shared_ptr<CPlayer>> m_rows;
    std::uint32_t m_nRoomId = 0, m_nSeaId = 0;
    Task m_onSeated;
    int m_iCardConfirmCnt = 0;
    StepScope m_steps, m_timeout;
};

}  // namespace marovell
