#pragma once

#include <set>

#include "table/TablePart.h"

namespace marovell {

// Who is at the table: the snapshot of the room, players who sit down, stand up, leave or go broke, and the player's
// own return after the game was in the background.
class TableSeats : public TablePart {
public:
    explicit TableSeats(CBlackjackView& view) : TablePart(view) {}

    void FirstRoomSet();
    void SitDownProcess(const std::shared_ptr<SPlayerInfo>& player);
    void OnStandUp();  // the player has asked to
    void StandUpProcess(const SStandUp& leaver);
    void ExitRoom(const SRoomExit& leaver);
    void EndGameNotiStandUp();
    void StandUpChipClear(std::string_view playerId);

    void BankruptProcess(bool endCall);
    void NotEnoughDeposit_Noti(const BigInt& deposit);

    void UpdateVOZMoney(const BigInt& amount);  // money from outside of the game

    // Tell the rest of the game of the money in it. Nobody here listens to that.
    void UpdateMoneyBankRoll(const BigInt& change, bool effect);
    void correctBankRoll(const BigInt& total);

    void ShowReloadingDlg();
    void ShowSorryDlg(Task onOk);

private:
    void takeMySeat();
    void leaveMySeat();
    void showFreeSeat(CGamePlayer& left);
    void OnJoinBtnShow();
    void TablePlayerCheckAndClear();
    bool isHandLost() const;

    std::set<std::string> m_vBankruptUser;
};

}  // namespace marovell
