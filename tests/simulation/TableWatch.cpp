#include "simulation/TableWatch.h"

#include <numeric>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "driver/Sight.h"
#include "pieces/seats/CGameDealer.h"
#include "session/CLeagueManager.h"
#include "simulation/Simulation.h"
#include "table/CBlackjackMediator.h"
#include "table/CBlackjackView.h"
#include "table/hand/BetLocks.h"

namespace marovell {

namespace {

using Note = TableNotifications;

constexpr Duration longestDelay = 2s;  // of a message, in the worst weather

CBlackjackView* tableView() {
    const auto* table =
        CApplicationFacade::getInstance().retrieveMediator<CBlackjackMediator>(CBlackjackMediator::NAME);
    return table && table->view() ? &*table->view() : nullptr;
}

// Cards of different decks have different ids.
std::string facesOf(const std::vector<std::uint32_t>& cards) {
    std::multiset<std::string> faces;
    for (const std::uint32_t card : cards) faces.insert(CCardGroup::FaceOf(int(card)));
    return std::accumulate(faces.begin(), faces.end(), std::string());
}

std::vector<std::uint32_t> cardsOf(const std::vector<const SPlayerHands*>& hands) {
    std::vector<std::uint32_t> cards;
    for (const SPlayerHands* hand : hands) {
        for (const auto& card : hand->gs_oCards().gs_vCards()) cards.push_back(std::uint32_t(card->gs_uiCardId()));
    }
    return cards;
}

// A hand, or the rest of one for who comes in its middle.
bool begins(const Notification& notification) {
    return notification.name() == Note::BLACKJACK_STARTGAMENOTI || notification.name() == Note::BLACKJACK_ROOMINFONOTI;
}

std::string totalOf(const SPlayerHands* hand) {
    return hand ? std::to_string(hand->gs_oCards().gs_uiFixedHandRanking()) : "nothing";
}

}  // namespace

void TableWatch::keep(Simulation& simulation, SimulatedPlayer& player) {
    if (!player.isRunning()) return;
    const WorldScope scope(player.world());
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    if (!facade.retrieveMediator("table-watch"))
        facade.registerMediator(std::make_shared<TableWatch>(simulation, player));
}

bool TableWatch::isAtTable(SimulatedPlayer& player) {
    if (!player.isRunning()) return false;
    const WorldScope scope(player.world());
    return tableView();
}

std::string TableWatch::playerAt(std::uint32_t seat) {
    const CGamePlayer* const box = tableView() ? tableView()->pieces().seat(seat) : nullptr;
    return box ? box->gs_strPlayerID() : "";
}

bool TableWatch::hasMissedPart() {
    return tableView() && tableView()->pieces().model().hasMissedMessages();
}

TableWatch::TableWatch(Simulation& simulation, SimulatedPlayer& player)
    : Mediator("table-watch"), m_simulation(simulation), m_player(player) {
    m_wasStopped = tableView();  // it may have missed cards
}

void TableWatch::checkDealersTotal(CBlackjackView& view) {
    const CSum& total = view.pieces().gs_oGameDealer().gs_oMain().sum();
    const auto me = view.pieces().model().gs_myUserinfo();
    if (!total.visible() || !me || !me->gs_bIsPlayer) return;  // a blackjack has its ribbon
    const auto bar = CLeagueManager::GetInstance().GetUserView();
    const bool isBarDown = bar && bar->isDown();  // else it may still be on its way up
    if (isBarDown && sight::isCovered(total, "League_Top_Back")) complain("the league's bar covers the dealer's total");
}

std::vector<std::string_view> TableWatch::listNotificationInterests() const {
    return {
        Note::BLACKJACK_ROOMINFONOTI,         Note::BLACKJACK_STANDUP,           Note::BLACKJACK_ROOMEXIT,
        Note::BLACKJACK_STARTGAMENOTI,        Note::BLACKJACK_INITBETTINGRESULT, Note::BLACKJACK_DEALCARDNOTI,
        Note::BLACKJACK_DEALCARDTOPLAYERNOTI, Note::BLACKJACK_BETTINGINFONOTI,   Note::BLACKJACK_BETTINGINFOANS,
        Note::BLACKJACK_ENDGAMENOTI,          Note::BLACKJACK_GAMERESULTNOTI,    Note::BLACKJACK_SHUFFLECARDSSTATENOTI,
        Note::SYSTEM_APP_DEACTIVATED};
}

void TableWatch::handleNotification(const Notification& notification) {
    if (!tableView()) return;
    CBlackjackView& view = *tableView();
    if (view.pieces().model().gs_oGameQueue().timeouts() > 0) complain("a step was never released");
    if (notification.name() == Note::BLACKJACK_GAMERESULTNOTI)
        countHand(view, notification.body<std::vector<SGameResult>>());
    followScreen(notification);
    if (m_wasStopped) return;
    if (notification.name() == Note::BLACKJACK_DEALCARDNOTI) {
        checkStart(view);
        checkGauge(view);
    }
    if (const auto* bets = notification.body().as<std::vector<SInitBettingResult>>()) checkBettors(view, *bets);
    countCards(notification);
    // An answer can overtake the turn that it answers, which still waits for its step.
    if (const auto* answer = notification.body().as<SBettingInfoAns>()) m_waiting.erase(answer->betseatid);
    if (const auto* turn = notification.body().as<SBettingInfo>()) {
        checkWaitingHands(view);
        m_waiting.erase(turn->gs_uiBetSeatId);
    }
    if (begins(notification)) {
        const std::vector<std::string>& players = view.pieces().model().gs_vGamePlayers();
        m_followed = {players.begin(), players.end()};
    }
    // The shuffle waits for the screens of those who had a bet. On another's it takes away chips that still fly.
    const auto me = view.pieces().model().gs_myUserinfo();
    if (notification.name() == Note::BLACKJACK_SHUFFLECARDSSTATENOTI && me && !me->gs_bIsAlive) m_followed.clear();
    if (const auto* leaver = notification.body().as<SStandUp>()) forget(leaver->id, leaver->seatid);
    if (const auto* leaver = notification.body().as<SRoomExit>()) forget(leaver->id, leaver->seatid);
    if (notification.name() == Note::BLACKJACK_ENDGAMENOTI) {
        checkCards(view);
        checkDealersTotal(view);
        if (view.locks().isLocked()) complain("the bet panel is still locked");
    } else if (notification.name() == Note::BLACKJACK_GAMERESULTNOTI) {
        checkMoney(view, notification.body<std::vector<SGameResult>>());
    }
}

// The hand of who has left stands, also when he is back.
void TableWatch::forget(const std::string& player, std::uint32_t seat) {
    m_followed.erase(player);
    m_waiting.erase(seat);
}

void TableWatch::followScreen(const Notification& notification) {
    const ScriptedDevice& device = m_player.device().device;
    const bool isStopped = device.facts.isIos() && !device.active();
    if (begins(notification)) {
        m_begin = m_simulation.loop.now();
        m_wasStopped = false;
    }
    const bool wasFlooded = m_simulation.lastHoldUp + longestDelay > m_begin;
    if (isStopped || wasFlooded || notification.name() == Note::SYSTEM_APP_DEACTIVATED) m_wasStopped = true;
}

// A hand counts if he had a bet in it, and saw it to its end.
void TableWatch::countHand(CBlackjackView& view, const std::vector<SGameResult>& results) {
    const std::string& me = view.pieces().model().gs_oMyInfo().gs_strPlayerId;
    if (m_wasStopped || std::ranges::count(results, me, &SGameResult::gs_strPlayerId) == 0) return;
    m_simulation.census.add(Census::played, "hands");
    m_simulation.census.add(Census::played, "hands in tournaments", CGlobalInfo::getInstance().gs_bRoundTournament());
}

// A seat begins each hand as it began the first.
void TableWatch::checkStart(CBlackjackView& view) {
    for (const auto& seat : view.pieces().gs_vGamePlayerUI()) {
        const std::string name = "seat " + std::to_string(seat->gs_uiSeatId());
        compare(name + "'s splits", std::to_string(seat->gs_uiSplitCount()), "0");
        for (const auto& hand : seat->gs_vPlayerHands()) {
            if (hand->mark()) complain(name + " keeps the mark of the last hand");
            if (hand->gs_uiHandId() > 1 && !hand->gs_oCards().gs_vCards().empty())
                complain(name + " keeps split cards");
            compare(name + "'s spot", std::to_string(hand->gs_uiCurrentPos()), std::to_string(hand->gs_uiHandId()));
            if (hand->gs_bDoubleDown()) complain(name + " keeps a doubled hand");
        }
    }
}

void TableWatch::checkGauge(CBlackjackView& view) {
    constexpr int fullGauge = 100;
    const bool hasSunk = m_simulation.loop.now() > m_begin + 2200ms;  // once the bonus hand's cards were gone
    if (CGlobalInfo::getInstance().gs_bRoundTournament() || !hasSunk) return;
    const auto bar = view.gs_oGUIManager().getDisplayObject("BlackJack_Table_Gauge_Bar");
    const bool isBonusHand = view.pieces().proxy().gs_nBettingGauge() >= fullGauge;
    if (bar->clip()->area.y <= 0 && !isBonusHand) complain("the gauge is full, but nothing pays double");
}

// Who has a bet takes part in the hand, whatever he did in the last one.
void TableWatch::checkBettors(CBlackjackView& view, const std::vector<SInitBettingResult>& bets) {
    const CBlackjackModel& model = view.pieces().model();
    for (const std::string& id : model.gs_vGamePlayers()) {
        const auto player = model.getPlayerInfoWithID(id);
        const bool hasBet = std::ranges::count(bets, id, &SInitBettingResult::gs_strPlayerId) > 0;
        if (player && player->gs_bIsAlive != hasBet)
            complain(player->gs_strName + (hasBet ? " has bet, but takes no part" : " takes part without a bet"));
    }
}

void TableWatch::checkWaitingHands(CBlackjackView& view) {
    for (const auto& [seatId, total] : m_waiting) {
        compare("seat " + std::to_string(seatId) + " before its turn",
                view.pieces().seat(seatId)->GetPlayerHands(1)->sum().GetText(), total);
    }
}

void TableWatch::checkCards(CBlackjackView& view) {
    if (view.pieces().model().gs_bMyStandUpReq()) return;  // the last one to stand up clears the table at his tap
    const SEndGame& end = view.pieces().model().gs_oEndGameInfo();
    const SPlayerHands* dealer = &view.pieces().gs_oGameDealer().gs_oMain();
    std::vector<std::uint32_t> dealersCards = cardsOf({dealer});
    const bool isHoleCardClosed = dealer->gs_oCards().gs_bNoRotationCard();  // where all had lost before
    if (isHoleCardClosed) dealersCards.pop_back();
    compare("the dealer", facesOf(dealersCards), facesOf(end.gs_vDealerCardId));
    if (!isHoleCardClosed) compare("the dealer", totalOf(dealer), std::to_string(end.gs_iDealerRanking));
    if (CGlobalInfo::getInstance().gs_bRoundTournament()) return;  // cards are changed there, and lie face down
    for (const SEndGamePlayerInfo& bet : end.gs_vEndGamePlayerInfo) {
        const SPlayerHands* hand = view.pieces().seat(bet.gs_uiBetSeatId)->GetPlayerHands(bet.gs_uiHandsId);
        compare("seat " + std::to_string(bet.gs_uiBetSeatId), totalOf(hand), std::to_string(bet.gs_iRanking));
    }
    for (const auto& [seatId, cards] : m_dealt) {
        std::vector<const SPlayerHands*> hands;
        for (const auto& hand : view.pieces().seat(seatId)->gs_vPlayerHands()) hands.push_back(hand.get());
        compare("seat " + std::to_string(seatId), facesOf(cardsOf(hands)), facesOf(cards));
    }
}

void TableWatch::countCards(const Notification& notification) {
    const auto* deal = notification.body().as<SDealCard>();
    if (deal || notification.name() == Note::BLACKJACK_ROOMINFONOTI) {
        m_dealt.clear();
        m_waiting.clear();
    }
    for (const SCardsInfo& hand : deal ? deal->gs_vCardsInfo : std::vector<SCardsInfo>()) {
        m_dealt[hand.gs_uiSeatId] = hand.gs_vCardId;
        HandTotals totals;
        totals.take(hand.gs_vHandRanking);
        if (totals.larger() < HandTotals::BEST) m_waiting[hand.gs_uiSeatId] = totals.text();
    }
    const auto* card = notification.body().as<SCardsInfo>();
    if (card && m_dealt.contains(card->gs_uiSeatId))
        m_dealt[card->gs_uiSeatId].push_back(std::uint32_t(card->gs_iCardId));
}

// What the platform pays during a hand comes by another connection, and to the other players not at all.
void TableWatch::checkMoney(CBlackjackView& view, const std::vector<SGameResult>& results) {
    if (view.pieces().model().gs_bMyStandUpReq()) return;  // as with the cards
    // On an uneven line the next hand may begin while its chips still fly.
    if (!view.pieces().model().gs_oEndGameInfo().gs_vEndGamePlayerInfo.empty()) return;
    for (const SGameResult& result : results) {
        const CGamePlayer* seat = view.pieces().seat(result.gs_uiSeatId);
        if (!seat || seat->gs_strPlayerID() != result.gs_strPlayerId || !m_followed.contains(result.gs_strPlayerId))
            continue;
        const auto payment = m_simulation.lastPayments.find(std::stoll(result.gs_strPlayerId));
        if (payment != m_simulation.lastPayments.end() && payment->second + longestDelay > m_begin) continue;
        // His own bonuses join his seat with their banner, which waits for a later hand if he has stood up.
        const BigInt bonus =
            seat->isMine() ? view.pieces().proxy().GetDontApplyLevelUpMoney() : result.gs_llLevelUpBonusMoney;
        const bool isTournament = CGlobalInfo::getInstance().gs_bRoundTournament();
        const BigInt counted = result.gs_llTotalMoneyInRoom - (isTournament ? BigInt() : bonus);
        compare(seat->gs_strName() + "'s seat", seat->gs_llPlayerMoneyTemp().toString(), counted.toString());
    }
}

void TableWatch::compare(const std::string& what, const std::string& shown, const std::string& told) {
    if (shown != told) complain(what + " shows " + shown + " in place of " + told);
}

void TableWatch::complain(const std::string& fault) {
    m_simulation.report({m_player.name() + " at the table: " + fault, Playground::Error::raised});
}

}  // namespace marovell
