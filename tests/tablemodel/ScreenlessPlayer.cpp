/*
 * Plays at a blackjack table with no screen: notifications from the table's model are answered
 * with the requests and queue releases that keep the game going. The constructor wires the ear and
 * the game socket into the player's own world, enter() starts a visit, and after that
 * notifications and timers on world.loop drive the play. Meanwhile `seen` keeps a separate account
 * of cards and chips, which checkChips() compares with the server's results. The constructor,
 * enter() and leave() open a WorldScope before they touch the facade, the globals or the model.
 */
#include "tablemodel/ScreenlessPlayer.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/records/SAlertInfo.h"
#include "protocol/CommonConnector.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/game/GameServer.h"
#include "state/bodies/SRejoinNotice.h"

namespace marovell {

using Define = SBlackjackDefine;

// The uid is that of an account opened here. The header declares uid before m_service, so its
// initializer has to use the parameter, as the member is not yet set.
ScreenlessPlayer::ScreenlessPlayer(const TestWorld& serviceWorld, PracticeService& service)
    : world(serviceWorld.ground), uid(service.accounts().open({}).uid), m_service(service) {
    service.economy().enter(uid);
    const WorldScope scope(world);
    // The ear lists only the names it has functions for when it is asked, so all four calls come
    // before registerMediator().
    hearRoom();
    hearBets();
    hearSteps();
    hearEnd();
    CApplicationFacade::getInstance().registerMediator(m_ear);
    const auto connector = std::make_shared<CommonConnector>("GameServerConnect");
    // A broken connection is treated as leaving the room. model() goes through m_proxy, which is
    // empty until enter() has set it, and enter() does so before it connects.
    connector->setIOErrorCallback({*this, [this] { model().OnClientExitRoom(); }});
    CApplicationFacade::getInstance().gs_oGameSock(connector);
}

// The session token is fetched before the scope moves to this player's world. What an earlier
// visit left in refusal, tournamentResult and m_lastBets is cleared, while choices and handsPlayed
// go on counting from visit to visit.
void ScreenlessPlayer::enter(std::int64_t tableId, std::string_view gameId) {
    const std::string token = forgedToken.empty() ? m_service.gameSessions().give(std::to_string(uid)) : forgedToken;
    const WorldScope scope(world);
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_oMobileAppInfo().gs_strUID(std::to_string(uid));
    global.gs_oMobileAppInfo().gs_strhurnAccessToken = token;
    global.gs_oMyInfo().gs_strGameId = gameId;
    global.gs_oMyInfo().gs_llTableId = tableId;
    global.gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_INGAME;
    refusal.clear();
    tournamentResult.reset();
    m_lastBets.clear();
    m_visit = std::make_shared<TableVisit>(0, nullptr);
    // Holding the proxy apart from the visit keeps model() usable after m_visit has been given up.
    m_proxy = m_visit->proxy();
    // Logging in is handed to Connect() as a task of the visit, not done at once, since it needs
    // the connection.
    const Task logIn{*m_visit, [this] { m_visit->start(); }};
    CApplicationFacade::getInstance().gs_oGameSock()->Connect("game", m_service.game().port(), logIn);
}

void ScreenlessPlayer::leave() {
    const WorldScope scope(world);
    model().sendExitRoom();
}

void ScreenlessPlayer::hearRoom() {
    // `seen` is laid out before CallQueue(), so that the packets released next find the table as
    // it was on entry. He asks for seat 2 at a cash table and for seat 0 in a tournament.
    m_ear->on(BLACKJACK_ROOMINFONOTI, [this] {
        roomKnown = true;
        seen.layOut(model().gs_myRoominfo());
        model().CallQueue();
        if (sitsDown) model().sendSitDown(inTournament() ? 0 : 2);
    });
    m_ear->on(BLACKJACK_ROUNDTOURNAMENT_SITDECISION, [this] {
        after(pace, [this] { model().OnRoundtournamentAllSitDownReq(model().gs_myRoominfo().gs_uiRoomId, mySeat()); });
    });
    m_ear->hear(SFacadeMessage::LOBBY_CHANGEMSG, [this](const Notification&) {
        roomKnown = false;
        // m_visit is emptied before dispose() runs, so atTable() is already false for whatever the
        // disposal sets off.
        std::exchange(m_visit, nullptr)->dispose();
    });
    m_ear->hear(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, [this](const Notification& alert) {
        refusal = alert.body<SAlertInfo>().strTitle + ": " + alert.body<SAlertInfo>().strMessage;
    });
    m_ear->hear(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN,
                [this](const Notification& notice) { refusal = notice.body<SRejoinNotice>().message; });
}

void ScreenlessPlayer::hearBets() {
    m_ear->on(BLACKJACK_SHUFFLECARDSSTATENOTI, [this] { model().sendIamReady(Define::READY_SHUFFLE); });
    // Chips are counted afresh from the playing money at each start. At a cash table he bets at
    // once; in a tournament only the first seat does so here, and the others wait for the betting
    // order below.
    m_ear->on(BLACKJACK_STARTGAMENOTI, [this] {
        m_proxy->gs_uiGameState(Define::GAMESTATE_BETTING);
        model().ClearQueue();
        const auto me = model().gs_myUserinfo();
        seen.start(me->gs_llPlayingMoney);
        if (me->gs_bIsAlive && (!inTournament() || m_proxy->gs_nFirstTurnSeatId() == mySeat())) placeBets();
    });
    m_ear->on(BLACKJACK_INITBETTINGORDER_NOTI, [this](std::uint32_t seat) {
        if (seat == mySeat()) placeBets();
    });
    // Serves a single bet and each bet of a repeated list alike. Since it runs on the server's
    // answer, `choices` counts accepted buttons and not those merely sent. It is a local, so the
    // handlers keep copies of it.
    const auto count = [this](const SInitBettingAns& change) {
        if (!isMe(change.gs_strBetPlayerId)) return;
        seen.bet(change);
        ++choices[change.gs_uiBettingButton];
    };
    m_ear->on(BLACKJACK_BETTINGANS, count);
    m_ear->on(BLACKJACK_REINITBETTING_ANS, [count](const SReInitBettingAns& rebet) {
        EXPECT_EQ(rebet.result, 0);
        std::ranges::for_each(rebet.list, count);
    });
    m_ear->on(BLACKJACK_BETTINGANS_FAIL,
              [](const SBettingAnsFail& fail) { ADD_FAILURE() << "no bet on seat " << fail.betseatid; });
}

// At a cash table he may repeat his bets, take one back, and bet on pairs and on a neighbour's seat.
void ScreenlessPlayer::placeBets() {
    const SRoomInfo& room = model().gs_myRoominfo();
    // A tournament gets one plain minimum bet. Elsewhere, one time in four, earlier bets are
    // repeated as they were, and otherwise new ones are made up below. Each way ends in the same
    // completion message.
    if (inTournament()) {
        model().sendInitBetting(Define::BET_BET, mySeat(), room.gs_llMinBetMoney, 0);
    } else if (!m_lastBets.empty() && oneIn(4)) {
        model().sendRebet(m_lastBets);
    } else {
        // The second call takes back all of the first: with a maximum of 500 it sends 500 and then
        // -500, which leaves nothing on the seat before the real bet.
        if (oneIn(8)) {
            model().sendInitBetting(Define::BET_BET, mySeat(), room.gs_llMaxBetMoney, 0);
            model().sendInitBetting(Define::BET_NOBET, mySeat(), -room.gs_llMaxBetMoney, 0);
        }
        // With a minimum of 10 this is 10 or 30. The pair bet after it has a main amount of 0, so
        // it only adds to what lies on the seat.
        model().sendInitBetting(Define::BET_BET, mySeat(), room.gs_llMinBetMoney * (oneIn(2) ? 1 : 3), 0);
        if (oneIn(2)) model().sendInitBetting(Define::BET_BET, mySeat(), 0, room.gs_llMinPairBetMoney);
        if (oneIn(2)) model().sendInitBetting(Define::BET_BET, mySeat() + 1, room.gs_llMinBetMoney, 0);
    }
    model().sendInitBettingComplete(true);
}

void ScreenlessPlayer::hearSteps() {
    m_ear->on(BLACKJACK_DEALCARDNOTI, [this](const SDealCard& deal) {
        seen.deal(deal);
        // The queue stays locked for two steps, 1.4 s at the default pace, and must be unlocked
        // before it is called on.
        model().LockQueue();
        after(2 * pace, [this] {
            model().UnLockQueue();
            model().CallQueue();
        });
    });
    m_ear->on(BLACKJACK_PAIRBETRESULTNOTI, [this](const std::vector<SIntermediateResult>& results) {
        for (const SIntermediateResult& result : results) {
            if (isMe(result.gs_strBetPlayerId)) seen.settlePair(result);
        }
        // Readiness is not sent when all players have blackjack, but the queue is released in both
        // cases.
        after(pace, [this] {
            if (!model().gs_bAllPlayerBlackjack()) model().sendIamReady(Define::READY_PAIRRESULT);
            model().CallQueue();
        });
    });
    m_ear->on(BLACKJACK_SELECTINSURANCENOTI, [this](const std::vector<SInsuranceInfo>& offers) {
        // The lambda copies the offer, because the list it comes from need not live until the
        // timer fires.
        for (const SInsuranceInfo& offer : offers) after(pace, [=, this] { answer(offer); });
    });
    m_ear->on(BLACKJACK_SELECTINSURANCEANS, [this](const SInsuranceResult& choice) {
        if (isMe(choice.gs_strPlayerId)) {
            seen.insure(choice);
            ++choices[choice.gs_uiSelectedButton];
        }
        // Released for every player's choice, not just his own, or the others' answers would hold
        // up the queue.
        model().CallQueue("insurance", true);
    });
    m_ear->on(BLACKJACK_BLACKJACK21, [this](std::uint32_t belowSeat) { payBlackjacks(belowSeat); });
    m_ear->on(BLACKJACK_BETTINGINFONOTI, [this](const SBettingInfo& turn) {
        seen.turn = {turn.gs_uiBetSeatId, turn.gs_uiHandsId};
        // This wait is a fixed second and does not follow pace. The turn is copied to outlast the
        // notification.
        if (isMe(turn.gs_strPlayerID)) after(1s, [=, this] { decide(turn); });
    });
    m_ear->on(BLACKJACK_BETTINGINFOANS, [this](const SBettingInfoAns& decision) {
        // On an error ASSERT_EQ returns from this lambda, so the decision is neither counted nor
        // followed by a release.
        ASSERT_EQ(decision.errorcode, 0);
        seen.decide(decision, std::to_string(uid));
        if (isMe(decision.mainbetplayerid)) ++choices[decision.data.at(0).gs_uiSelectedButton];
        model().CallQueue();
    });
    for (const auto& step :
         {BLACKJACK_DEALCARDTOPLAYERNOTI, BLACKJACK_OPENDEALERCARD, BLACKJACK_DEALCARDTODEALERNOTI}) {
        m_ear->on(step, [this](const SCardsInfo& card) {
            seen.add(card);
            releaseAfter(pace);
        });
    }
}

// Each choice comes in its turn, so that the rare ones are not left to chance.
void ScreenlessPlayer::answer(const SInsuranceInfo& offer) {
    const std::uint32_t offered = offer.gs_vEnableButtons.back();
    // An offer is taken for certain until the server has accepted that button once; from then on
    // it is refused about half the time.
    const std::uint32_t button = choices[offered] > 0 && oneIn(2) ? Define::BET_NOBET : offered;
    model().sendSelectInsuranceandEvenMoney(offer.gs_uiBettingSeatId, button, offer.gs_uiKey);
}

// He takes every split and every change of a card, which are rare.
void ScreenlessPlayer::decide(const SBettingInfo& turn) {
    const std::vector<int>& buttons = turn.gs_vEnableButtons;
    // The highest button number counts as the rarest. The list must not be empty, as neither max()
    // nor the remainder below allows that.
    const std::uint32_t rarest = std::ranges::max(buttons);
    if (rarest == Define::BET_SPEICALCHANGE) {
        // Gives up the first card of the hand whose turn it is. seen.turn was set when the turn
        // was announced and is reset only by the answer.
        return model().SendBetting(turn, rarest, seen.hands.at(*seen.turn).cards.front());
    }
    model().SendBetting(turn, rarest == Define::BET_SPLIT ? rarest : buttons[world.loop.random()() % buttons.size()]);
}

void ScreenlessPlayer::payBlackjacks(std::uint32_t belowSeat) {
    // Payouts leave the model's list as they are made, so none is counted twice. With belowSeat 3,
    // seats 1 and 2 are paid and seat 3 stays for a later call. Other players' payouts are removed
    // too, but do not touch his chips.
    std::erase_if(model().gs_vBlackJackResult(), [&](const SIntermediateResult& payout) {
        const bool due = payout.gs_uiBetSeatId < belowSeat;
        if (due && isMe(payout.gs_strBetPlayerId)) seen.payBlackjack(payout);
        return due;
    });
    releaseAfter(pace);
}

void ScreenlessPlayer::hearEnd() {
    m_ear->on(BLACKJACK_ENDGAMENOTI, [this] {
        m_proxy->gs_uiGameState(Define::GAMESTATE_RESULT);
        for (const auto& hand : model().gs_vEndGameGroupInfo()) {
            for (const SEndGamePlayerInfo& result : hand) {
                if (isMe(result.gs_strPlayerId)) seen.settle(result, model().gs_oEndGameInfo());
            }
        }
        // At the default pace this is 2.81 s. The extra 10 ms keep a wait even when pace is 0.
        after(4 * pace + 10ms, [this] { finishHand(); });
    });
    m_ear->on(BLACKJACK_GAMERESULTNOTI, [this](const std::vector<SGameResult>& results) {
        for (const SGameResult& result : results) {
            if (isMe(result.gs_strPlayerId)) checkChips(result);
        }
    });
}

void ScreenlessPlayer::finishHand() {
    EXPECT_EQ(model().gs_oGameQueue().timeouts(), 0);
    // Runs while the model still holds the hand's results, ahead of the queue being cleared and
    // the users being updated.
    onHandEnd();
    model().sendIamReady(Define::READY_ENDGAME);
    model().CallQueue();
    model().PauseQueue();
    model().ClearQueue();
    m_proxy->AllUsersOfGameUpdate();
    m_proxy->gs_uiGameState(Define::GAMESTATE_WAIT);

    m_lastBets.clear();
    // The bets are copied now because seen.start() empties them when the next hand begins.
    for (const auto& [seat, bet] : seen.myBets) m_lastBets.push_back(bet);
    tournamentResult = model().gs_oRoundTournamentResult();
    if (tournamentResult) model().OnClientExitRoom();
}

void ScreenlessPlayer::checkChips(const SGameResult& result) {
    // Adds the hand's number and its cards to the message of any check that fails below.
    SCOPED_TRACE("hand " + std::to_string(++handsPlayed) + "\n" + seen.cardsAndTotals());
    // The level-up bonus is added here because `seen` counts only bets and payouts. With 1000
    // chips seen and a bonus of 50, the server must say 1050.
    EXPECT_EQ(seen.chips + result.gs_llLevelUpBonusMoney, result.gs_llTotalMoneyInRoom);
    // Tournament chips are not compared with the wallet, which the last check does for a cash
    // table.
    if (inTournament()) return;
    EXPECT_EQ(model().gs_myUserinfo()->gs_llGameResultToTotalMoney, result.gs_llTotalMoneyInRoom);
    EXPECT_EQ(result.gs_llTotalMoneyInRoom, m_service.economy().wallets.money(uid));
}

// What he was about to do ends with his visit.
void ScreenlessPlayer::after(Duration time, std::function<void()> then) {
    world.loop.after(time, {*m_proxy, std::move(then)});
}

void ScreenlessPlayer::releaseAfter(Duration time) {
    after(time, [this] { model().CallQueue(); });
}

bool ScreenlessPlayer::oneIn(int cases) {
    // True for about one draw in `cases`, which must not be 0. The draws come from the world's own
    // random source.
    return world.loop.random()() % cases == 0;
}

bool ScreenlessPlayer::inTournament() const {
    return model().gs_oMyInfo().gs_strGameId == SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
}

}  // namespace marovell
