#pragma once

#include "pieces/seats/CCooltimeUI.h"
#include "pieces/seats/SeatBets.h"
#include "pieces/seats/SeatEffects.h"
#include "pieces/seats/SeatMoney.h"

namespace marovell {

// One seat of the table, as a whole: its play area with hands and chips, the bets that its player has placed, and the
// panel with his picture, his money and the time for his turn.
class CGamePlayer final : public SeatBets, public SeatEffects {
public:
    // The seats in front draw over the others.
    CGamePlayer(std::uint32_t seatId, TablePieces& table, bool frontLayer);

    void setPlayerHand();  // builds the play area, unless it is there

    // A snapshot tells money without a bonus that waits to be shown.
    void SetChairSitDown(const std::shared_ptr<SPlayerInfo>& player, bool fromSnapshot = false);
    void SetChairStandUp();  // the hands stay

    // The money that is shown, and what it will be with the changes that wait: his own are shown 1.2 s late.
    const BigInt& gs_llPlayerMoney() const { return m_money.shown(); }
    const BigInt& gs_llPlayerMoneyTemp() const { return m_money.pending(); }

    // A gain during the hand joins the take pile, and the local player's change is told to his bankroll, unless these
    // are passed. Nobody here listens to the latter. With `effect` it is shown late on any seat.
    void UpdateUserMoneyPlus(const BigInt& amount, bool takePass = false, bool effect = false,
                             bool bankRollPass = false);
    void CalculateDisplayMoney(const BigInt& mainBet, const BigInt& pairBet);  // takes them off
    void SetUserMoneyDirectWrite(const BigInt& amount);

    // Adds what the server counts more for a bet of his than is recorded.
    void CheckSameBetMoney(std::uint32_t betSeat, std::string_view playerId, const BigInt& main, const BigInt& pair);

    void LevelUpMoneyShow(const BigInt& bonus, std::uint32_t level) const;  // in the log alone: its banner shows it

    void ReadyShow(bool show = true);

    // The time for his turn. It ends once for a start.
    void CoolTimeStart();
    void CoolTimeEnd();
    void CooltimeRemove();

    void OnHideSpecialChangeHide();  // he has used his special change
    void CardAllCardDirectReturn();

    void ChangeLanguage(std::string_view language = {});  // of the button and of all hands

    void Clear_GameStart();      // for a new hand
    void StartGameInit();        // and then, once the ranks are shown
    void CardAndanOtherClear();  // the table is cleared
    void ExitClear();            // it is left
    void Destroy();

private:
    void StandUpClear();  // forgets its player
    void clearHand();
    void onMoneyShown();

    const std::shared_ptr<Container> m_oPlayerLayer;
    SeatMoney m_money;
    CCooltimeUI m_oCooltime;
    bool m_bCoolTime = false;
};

}  // namespace marovell
