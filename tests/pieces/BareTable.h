/*
 * Declares the context that stands between the pieces and a test. Calls that need an answer return
 * a fixed value or a public field that the test sets, and calls that merely tell the screen
 * something add one to a tally under their own name. A test drives the table through the accessors
 * or through steps timed with at(), then reads the tally, the release times or the pieces
 * themselves.
 */
#pragma once

#include <map>

#include "pieces/TablePieces.h"
#include "pieces/animations/HandAnimations.h"
#include "pieces/seats/CGameDealer.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackProxy.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

// A table's layout with its pieces, a model without a server, and in place of the screen a tally of what it is asked.
// Every seat has a player, "p1" to "p5", with 500,000 chips; the local one is "p2". The pack must be loaded.
class BareTable : public Container, public TableContext {
public:
    enum class Kind { cash, tournament };  // three seats, and five
    // The constructor makes this seat's player the local one, so the pieces treat its bets, turns
    // and money as their own player's.
    static constexpr std::uint32_t MY_SEAT = 2;

    explicit BareTable(Kind kind = Kind::cash);

    // Amounts are held in hundredths of a chip: chips(300) is 30'000, and a bare 25 is a quarter
    // of a chip.
    static BigInt chips(std::int64_t count) { return count * 100; }
    static std::string idOf(std::uint32_t seat) { return "p" + std::to_string(seat); }

    TablePieces& pieces() { return *m_pieces; }
    HandAnimations& play() { return m_pieces->animations(); }
    CBlackjackModel& model() { return m_pieces->model(); }
    // The seat must exist at this table: 1 to 3 for cash, 1 to 5 for a tournament.
    CGamePlayer& seat(std::uint32_t seatId) { return *m_pieces->seat(seatId); }
    SPlayerHands& hand(std::uint32_t seatId, std::uint32_t number = 1) { return *seat(seatId).GetPlayerHands(number); }

    // Steps of the screen.
    void at(Duration time, StepScope::Action step) { m_steps.then(time, std::move(step)); }
    void clearTable();
    void fillQueue(const std::string& message = "message");  // anew, with more than any test releases

    std::vector<Duration> releases;  // when the queue let a message through
    // Keyed by the method's name. Reading with [] adds an entry of zero, so a test for an empty
    // tally, or one that uses contains, has to come before such a read.
    std::map<std::string, int> asked;
    bool isDoubled = false;
    // A view, so the text given here must outlive its use; the STATE_ constants do.
    std::string_view bettingState = STATE_BETTING;

    const CGUIManager& gs_oGUIManager() const override { return m_oGUI; }
    std::string_view gs_strBettingState() const override { return bettingState; }
    // Nothing writes to m_turn, so the pieces see a default turn throughout.
    const SBettingInfo& gs_oCurrentBettingInfo() const override { return m_turn; }
    bool gs_bDoubleDownBetting() const override { return isDoubled; }
    bool gs_bReserveExitGame() const override { return false; }
    void BetUserMarkDisplay(std::uint32_t betSeat, std::uint32_t hand, std::uint32_t) override;
    bool DoubleDownCheck(Task onShown) override;
    bool CardReturnAll() override;

    // __func__ is the bare method name, which is the key that tests spell out. After a rename, a
    // test with the old key would read zero.
    void ZoneUnSelectedAll() override { ++asked[__func__]; }
    void OnBottomEventBar(TableNotice) override { ++asked[__func__]; }
    void AddRoundTournamentPlayer(const std::shared_ptr<SPlayerInfo>&) override { ++asked[__func__]; }
    void InitBetPanel() override { ++asked[__func__]; }
    void OnOwnBetLanded() override { ++asked[__func__]; }
    void OnOwnRebetLanded() override { ++asked[__func__]; }
    void CheckChipEnable() override { ++asked[__func__]; }
    void UpdateMoneyBankRoll(const BigInt&, bool) override { ++asked[__func__]; }
    void GameButtonAllDisable() override { ++asked[__func__]; }
    void CloseBetPanel() override { ++asked[__func__]; }
    void onSpecialChangeDlgHide() override { ++asked[__func__]; }
    void HideMyTurnEffect() override { ++asked[__func__]; }
    void setDealBackjCheckAlert(bool) override { ++asked[__func__]; }
    void ShowInsurance() override { ++asked[__func__]; }
    void ShowTableDeposit(const BigInt&) override { ++asked[__func__]; }
    void ChangeTableInfo() override { ++asked[__func__]; }
    void NotEnoughDeposit_Noti(const BigInt&) override { ++asked[__func__]; }
    void BankruptProcess(bool) override { ++asked[__func__]; }
    void EliminationProcess(bool) override { ++asked[__func__]; }
    void CheckGameResultMoney() override { ++asked[__func__]; }
    void SendReservedExit() override { ++asked[__func__]; }

private:
    void onDispose() override;
    void seatPlayers(std::uint32_t count);

    CGUIManager m_oGUI;
    std::shared_ptr<TablePieces> m_pieces;
    SBettingInfo m_turn;
    // Holds both the steps of at() and the callback of DoubleDownCheck, so ending it once stops
    // them together.
    StepScope m_steps;
};

}  // namespace marovell
