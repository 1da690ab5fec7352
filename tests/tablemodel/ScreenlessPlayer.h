#pragma once

#include <gmock/gmock.h>

#include "support/TestWorld.h"
#include "tablemodel/SeenTable.h"
#include "tablemodel/TableVisit.h"

namespace marovell {

class PracticeService;

// A player in a world of his own, who has a table's model but no screen. He takes as long over each step as a screen
// might, releases the packet queue where that does, and bets and decides at random. After each of his hands he expects
// to have counted the chips that the server says he has.
class ScreenlessPlayer : public Owner, TableNotifications {
public:
    ScreenlessPlayer(const TestWorld& serviceWorld, PracticeService& service);

    void enter(std::int64_t tableId, std::string_view gameId);
    void leave();
    bool atTable() const { return m_visit != nullptr; }
    CBlackjackModel& model() const { return m_proxy->gs_oGameModel(); }

    TestWorld world;
    const std::int64_t uid;
    std::string forgedToken;  // in place of the one that opens the game server
    bool sitsDown = true;
    Duration pace = 700ms;  // for each step
    Task onHandEnd;         // before the results are applied

    SeenTable seen;
    bool roomKnown = false;
    int handsPlayed = 0;
    std::map<std::uint32_t, int> choices;  // how often the server has accepted each button from him
    std::string refusal;                   // what he was told when he was not let in
    std::optional<SRoundTournamentResultInfo> tournamentResult;

private:
    void hearRoom();
    void hearBets();
    void hearSteps();
    void hearEnd();

    void placeBets();
    void answer(const SInsuranceInfo& offer);
    void decide(const SBettingInfo& turn);
    void payBlackjacks(std::uint32_t belowSeat);
    void finishHand();
    void checkChips(const SGameResult& result);

    void after(Duration time, std::function<void()> then);
    void releaseAfter(Duration time);
    bool oneIn(int cases);
    bool isMe(const std::string& playerId) const { return playerId == std::to_string(uid); }
    bool inTournament() const;
    std::uint32_t mySeat() const { return model().gs_myUserinfo()->gs_uiSeatId; }

    PracticeService& m_service;
    std::shared_ptr<TableEar> m_ear = std::make_shared<TableEar>();
    std::shared_ptr<TableVisit> m_visit;
    std::shared_ptr<CBlackjackProxy> m_proxy;
    std::vector<SBetInfoPlayer> m_lastBets;
};

}  // namespace marovell
