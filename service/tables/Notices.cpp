/*
 * Copies what a room, its shoe and its game hold into messages, which the caller then sends. A
 * snapshot brings a newcomer's client up to date at whatever point the hand has reached, so it
 * joins the guests with the bets, cards and turn of the game, if there is one. The others each
 * report one step: an arrival, a seat taken, a hand's start, bets, deal, early payouts, end and
 * results. Since they read the state as it is at the call, the caller must first have brought the
 * game to that step.
 */
#include "service/tables/Notices.h"

#include "service/rules/Payouts.h"
#include "service/store/Accounts.h"
#include "service/store/Date.h"
#include "service/tables/Codes.h"

namespace marovell::tables {
namespace {

enum PlayState { betweenHands, handRuns, handEnded };
constexpr int dealersSeat = 99;
constexpr std::uint32_t faceDownCard = 1;  // any card will do: the client shows its back

// A seat of 0 marks a watcher: he is told as no player, and his gauge as empty whatever the room's
// is.
Service::Room::GamePlayerInfo_ playerInfoOf(const Room& room, const Guest& guest) {
    Service::Room::GamePlayerInfo_ info;
    info.nSeatId = guest.seat;
    info.nGameCount = guest.games;
    info.strPlayerId = guest.id();
    info.strNickname = guest.profile.name;
    info.bIsAlive = guest.playing;
    info.bIsPlayer = guest.seat != 0;
    // At a cash table both amounts are the same. In a tournament this one is the wallet in the
    // bank and the next one the stack.
    info.llTotalMoney = room.wallet(guest);
    info.llPlayingMoney = room.playingMoney(guest);
    info.nBettingGauge = guest.seat ? room.gauge : 0;
    return info;
}

FBCommon::Room::GamePlayerInfo_ looksOf(const Guest& guest) {
    FBCommon::Room::GamePlayerInfo_ info;
    info.strPlayerId = guest.id();
    info.strName = guest.profile.name;
    info.strFBId = guest.profile.socialId;
    info.strAvatarInfo = std::to_string(guest.profile.avatar);
    info.RTMWinCnt = guest.profile.wins;
    info.nLeagueInfo = guest.profile.league;
    info.nPing = guest.ping;
    info.nLevelId = guest.profile.experience.level;
    info.nAccountSite = accountSite(guest.profile.socialId);
    info.llNetProfitInRoom = guest.profit;
    info.nGameCountInRoom = guest.games;
    info.nWinCountInRoom = guest.wins;
    info.bInitBettingCompleted = guest.confirmed;
    return info;
}

// An empty profit means that the stake isn't settled yet. A push has a profit of 0, which is set,
// so its stake no longer counts as lying here.
bool liesOnTable(const Stake& stake) {
    return !stake.leftBehind && !stake.profit;
}

// What a player's chips lack or have too much for a newcomer's client. It takes the stakes on blackjacks off them, and
// adds the profit of those that are still to be shown when it pays them.
Money changeForBlackjacks(const Game* game, const Guest& guest) {
    Money change = 0;
    if (!game || !game->dealt()) return change;
    for (const Stake& stake : game->stakes()) {
        if (stake.bettor.get() != &guest) continue;
        // The two cases exclude each other, for a stake that pays later already has its profit. An
        // open stake of 100 on a blackjack adds 100 to the chips told; a profit of 150 still to be
        // shown takes 150 off.
        if (liesOnTable(stake) && game->handOf(stake).blackjack()) change += stake.amount();
        if (game->paysLater(stake)) change -= *stake.profit;
    }
    return change;
}

// Serves for hands with cards as well as for the empty ones that addGame makes up for the boxes
// before the deal.
HandsInfo_ handInfoOf(Game& game, const rules::Hand& hand) {
    HandsInfo_ info;
    info.nSeatId = hand.box;
    info.nHandsId = hand.number;
    info.lstCards = idsOf(hand.cards);
    info.lstHandRanking = totalsOf(hand);
    for (const Stake* stake : game.stakesOn(hand)) {
        const bool paysLater = game.paysLater(*stake);
        // Settled stakes and those left behind are gone from the table, but one whose payout is
        // still to come must be told, or the client would have nothing to pay.
        if (!liesOnTable(*stake) && !paysLater) continue;
        BettingPlayerInfo_& bettor = info.lstBettingPlayerInfo.emplace_back();
        bettor.strPlayerId = stake->bettor->id();
        bettor.llInitBetMoney = stake->amount();
        // Pair bets are decided by the deal, so from then on none is shown.
        bettor.llPairBetMoney = game.dealt() ? 0 : stake->pair;
        // A negative profit means that the insurance is lost and has been taken away.
        bettor.llInsuranceBetMoney = stake->insuranceProfit < 0 ? 0 : stake->insurance;
        bettor.llBlackjackResult = paysLater ? *stake->profit : 0;
    }
    return info;
}

// Adds the running game to a snapshot whose guests are already in it. Before the deal there are
// bets but no hands, so it returns before anything asks for the deal.
void addGame(RoomInfo_Noti& snapshot, Game& game) {
    snapshot.clRoomInfo.nPlayState = game.finished() ? handEnded : handRuns;
    if (!game.dealt()) {
        // A hand with a box and no cards carries the bets of that box.
        for (const int box : game.boxes()) snapshot.lstBlackjackHandsInfo.push_back(handInfoOf(game, {.box = box}));
        return;
    }
    const rules::Deal& deal = game.deal();
    for (const rules::Hand& hand : deal.hands()) snapshot.lstBlackjackHandsInfo.push_back(handInfoOf(game, hand));

    const rules::Cards open = game.openCardsOfDealer();
    snapshot.lstDealerCards = idsOf(open);
    snapshot.lstDealerHandRanking = totalsOfDealer(open);

    const rules::Hand* turn = deal.turn();
    // The box in turn and the seat of the one who decides are told separately, as several stakes
    // can lie on one hand. With no hand in turn the fields become 99, 0 and 0: it is the dealer's.
    // With a hand but no decider only the last is 0.
    const Stake* decider = turn ? game.decider(*turn) : nullptr;
    snapshot.clBlackjackRoomInfo.nCurSeatId = turn ? turn->box : dealersSeat;
    snapshot.clBlackjackRoomInfo.nCurHandsId = turn ? turn->number : 0;
    snapshot.clRoomInfo.nCurPlayerSeatId = decider ? decider->bettor->seat : 0;
}

// The profit is handed in, since one stake can have two payouts, for its pair bet and for its
// blackjack.
IntermediateResult_ payoutOf(const Stake& stake, Money profit, int kind) {
    IntermediateResult_ payout;
    payout.strPlayerId = stake.bettor->id();
    payout.nBettingSeatId = stake.box;
    payout.llChangedMoney = profit;
    payout.nTypeMegaTMEvent = kind;
    return payout;
}

// Needs a settled stake: unless it was paid early, its profit is read without a check.
EndGamePlayerInfo_ endOf(const Stake& stake, const rules::Hand& hand) {
    constexpr char push = '0', won = '1', lost = '2';
    EndGamePlayerInfo_ info;
    info.strPlayerId = stake.bettor->id();
    info.nSeatId = hand.box;
    info.nHandsId = hand.number;
    info.lstCardId = idsOf(hand.cards);
    info.cGameResult = stake.profit > 0 ? won : stake.profit < 0 ? lost : push;
    info.nRanking = totalsOf(hand).front();
    info.llInitBetMoney = stake.bet;
    info.llPairBetMoney = stake.pair;
    info.llInsuranceBetMoney = stake.insurance;
    info.llMoreBetMoney = stake.doubled;
    // Money that earlyPayoutsOf has already told mustn't be told twice. A blackjack that got 150
    // early is still reported as won, but with a change of 0.
    info.llChangedMoney = stake.paidEarly ? 0 : *stake.profit;
    info.llPairBetResultMoney = stake.pairProfit;
    return info;
}

}  // namespace

// The game may be null, between hands; then the play state stays as set here and no hands are
// added.
RoomInfo_Noti snapshotOf(const Room& room, const rules::Shoe& shoe, Game* game) {
    RoomInfo_Noti snapshot;
    snapshot.clRoomInfo.nRoomId = room.id;
    snapshot.clRoomInfo.nMaxPlayerCount = room.channel.seats;
    snapshot.clRoomInfo.nPlayState = betweenHands;
    snapshot.clBlackjackRoomInfo.llMinBetMoney = room.channel.bet.least;
    snapshot.clBlackjackRoomInfo.llMaxBetMoney = room.channel.bet.most;
    snapshot.clBlackjackRoomInfo.llMinPairBetMoney = room.channel.pairBet.least;
    snapshot.clBlackjackRoomInfo.llMaxPairBetMoney = room.channel.pairBet.most;
    snapshot.clBlackjackRoomInfo.nUsedCardCount = shoe.used();
    for (const auto& guest : room.guests()) {
        auto& player = snapshot.lstGamePlayerInfo.emplace_back(playerInfoOf(room, *guest));
        // Only the chips in this message are shifted; the guest's own stay as they are.
        player.llPlayingMoney = player.llPlayingMoney.bits() + changeForBlackjacks(game, *guest);
        if (game && !game->bonus()) player.nBettingGauge = 0;  // by a full one the client doubles this hand's wins
        // Each guest adds one entry to each of the three lists, so they stay in the same order.
        // This one gets only his id.
        snapshot.lstPokerGamePlayerInfo.emplace_back().strPlayerId = guest->id();
        snapshot.lstFBCommonPlayerInfo.push_back(looksOf(*guest));
    }
    if (game) addGame(snapshot, *game);
    return snapshot;
}

JoinedPlayerInfo_Noti arrivalOf(const Room& room, const Guest& guest) {
    JoinedPlayerInfo_Noti arrival;
    arrival.strPlayerId = guest.id();
    arrival.strNickname = arrival.strName = guest.profile.name;
    arrival.llTotalMoney = room.wallet(guest);
    arrival.llPlayingMoney = room.playingMoney(guest);
    arrival.strFBId = guest.profile.socialId;
    arrival.nLevelId = guest.profile.experience.level;
    arrival.nAccountSite = accountSite(guest.profile.socialId);
    return arrival;
}

SitDown_Ans seatingOf(const Room& room, const Guest& guest) {
    SitDown_Ans seating;
    seating.strPlayerId = guest.id();
    seating.nRoomId = room.id;
    seating.nSeatId = guest.seat;
    // For a person at a cash table this is his whole wallet, as he plays from it.
    seating.llBuyinMoney = room.playingMoney(guest);
    seating.avatarInfo = std::to_string(guest.profile.avatar);
    seating.RTMWinCnt = guest.profile.wins;
    seating.nLeagueInfo = guest.profile.league;
    seating.nPing = guest.ping;
    return seating;
}

ExitRoom_Ans exitOf(const Room& room, const Guest& guest) {
    ExitRoom_Ans exit;
    exit.strPlayerId = guest.id();
    exit.nRoomId = room.id;
    return exit;
}

// Lists watchers too, and tells who takes part by their `playing` flags, so these must be set
// before it is built.
StartGame_Noti startOf(const Game& game, const rules::Shoe& shoe) {
    StartGame_Noti start;
    start.nKey = game.key();
    for (const auto& guest : game.room().guests()) start.lstGamePlayerInfo.push_back(playerInfoOf(game.room(), *guest));
    start.tCurTime = start.tStartGameTime = dateInSeconds();
    start.nUsedCardCount = shoe.used();
    return start;
}

// Has one entry for each stake, not for each player: who bets on two boxes is in it twice. Without
// bets the list is empty.
InitBettingResult_Noti betsOf(const Game& game) {
    InitBettingResult_Noti bets;
    for (const Stake& stake : game.stakes()) {
        InitBettingResult_& bet = bets.lstResult.emplace_back();
        bet.strPlayerId = stake.bettor->id();
        bet.nBettingSeatId = stake.box;
        bet.llBetMoney = stake.bet;
        bet.llPairBetMoney = stake.pair;
    }
    return bets;
}

DealCard_Noti dealOf(const Game& game) {
    DealCard_Noti deal;
    for (const rules::Hand& hand : game.deal().hands()) {
        CardsInfo_& cards = deal.lstCardsInfo.emplace_back();
        cards.nSeatId = hand.box;
        cards.nHandsId = hand.number;
        cards.lstHandRanking = totalsOf(hand);
        cards.lstCardId = idsOf(hand.cards);
    }
    // The total is that of the up card alone. With a ten up and an ace below it tells a ten, so it
    // doesn't give the blackjack away.
    deal.lstDealerHandRanking = totalsOfDealer({game.deal().upCard()});
    deal.lstDealerCardId = {game.deal().upCard().id, faceDownCard};
    return deal;
}

// Belongs right after the deal, while the first two cards of each hand are still those that the
// pair bets were on.
PairBetResult_Noti earlyPayoutsOf(Game& game) {
    // Indexed by the numeric value of what pairOf returns, so the order here must follow that
    // enum.
    constexpr int kinds[] = {0, 100, 122, 121};  // by pair
    PairBetResult_Noti payouts;
    for (const rules::Hand& hand : game.deal().hands()) {
        const int kind = kinds[static_cast<int>(rules::pairOf(hand.cards[0], hand.cards[1]))];
        for (const Stake* stake : game.stakesOn(hand)) {
            // Lost pair bets are listed too, with their negative profit. A stake can enter both
            // lists, as when it loses its pair bet and is paid for a blackjack.
            if (stake->pair) payouts.lstPairBetResult.push_back(payoutOf(*stake, stake->pairProfit, kind));
            if (stake->paidEarly) payouts.lstBlackjackResult.push_back(payoutOf(*stake, *stake->profit, 0));
        }
    }
    return payouts;
}

EndGame_Noti endOf(Game& game) {
    EndGame_Noti end;
    end.bIsLastResult = true;
    for (const rules::Hand& hand : game.deal().hands()) {
        std::vector<Stake*> stakes = game.stakesOn(hand);
        // False sorts before true, so stakes still to be paid come first. Only this local list of
        // pointers is reordered, not the stakes of the game.
        std::ranges::sort(stakes, {}, &Stake::paidEarly);  // the client passes over a hand whose first is paid
        for (const Stake* stake : stakes) {
            // Who has left the hand gets no result, though his stake is still among those of the
            // game.
            if (!stake->leftBehind) end.lstEndGameInfo.push_back(endOf(*stake, hand));
        }
    }
    const rules::Cards open = game.openCardsOfDealer();
    end.lstDealerCardId = idsOf(open);
    end.nDealerRanking = totalsOfDealer(open).front();
    return end;
}

// Reads the wallets and counts as they stand, so the game must be finished before. Only bettors
// are listed, not everybody in the room.
GameResult_Noti resultsOf(const Game& game) {
    GameResult_Noti results;
    for (const auto& bettor : game.bettors()) {
        const Experience& experience = bettor->profile.experience;
        auto& result = results.lstFBGameResult.emplace_back();
        result.strPlayerId = bettor->id();
        result.llTotalMoney = game.room().wallet(*bettor);
        result.llTotalMoneyInRoom = game.room().playingMoney(*bettor);
        result.llNetProfitInRoom = bettor->profit;
        result.nGameCountInRoom = bettor->games;
        result.nWinCountInRoom = bettor->wins;
        result.llLevelExp = experience.points;
        result.llMinLevelExp = experience.levelBegins;
        result.llMaxLevelExp = experience.levelEnds;
        result.nLevelId = experience.level;
        result.llLevelUpBonusMoney = game.levelUpBonus(*bettor);
    }
    return results;
}

}  // namespace marovell::tables
