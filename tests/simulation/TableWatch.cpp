#include "simulation/TableWatch.h"

#include <numeric>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "pieces/seats/CGameDealer.h"
#include "simulation/Simulation.h"
#include "table/CBlackjackMediator.h"
#include "table/CBlackjackView.h"
#include "table/hand/BetLocks.h"

namespace marovell {

namespace {

using Note = TableNotifications;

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

TableWatch::TableWatch(Simulation& simulation, SimulatedPlayer& player)
    : Mediator("table-watch"), m_simulation(simulation), m_player(player) {}

std::vector<std::string_view> TableWatch::listNotificationInterests() const {
    return {Note::BLACKJACK_ROOMINFONOTI,         Note::BLACKJACK_STANDUP,       Note::BLACKJACK_ROOMEXIT,
            Note::MAINTOGAME_VOZ_UPDATEMONEY,     Note::BLACKJACK_STARTGAMENOTI, Note::BLACKJACK_DEALCARDNOTI,
            Note::BLACKJACK_DEALCARDTOPLAYERNOTI, Note::BLACKJACK_ENDGAMENOTI,   Note::BLACKJACK_GAMERESULTNOTI};
}

void TableWatch::handleNotification(const Notification& notification) {
    const auto* table =
        CApplicationFacade::getInstance().retrieveMediator<CBlackjackMediator>(CBlackjackMediator::NAME);
    if (!table || !table->view()) return;
    CBlackjackView& view = *table->view();
    if (view.pieces().model().gs_oGameQueue().timeouts() > 0) complain("a step was never released");
    if (m_simulation.hadMishap()) return;
    countCards(notification);
    if (notification.name() == Note::BLACKJACK_STARTGAMENOTI) noteUnseenMoney(view);
    if (notification.name() == Note::MAINTOGAME_VOZ_UPDATEMONEY)
        m_unseen.erase(view.pieces().model().gs_oMyInfo().gs_strPlayerId);
    if (const auto* leaver = notification.body().as<SStandUp>()) m_unseen.erase(leaver->id);
    if (const auto* leaver = notification.body().as<SRoomExit>()) m_unseen.erase(leaver->id);
    if (notification.name() == Note::BLACKJACK_ENDGAMENOTI) {
        checkCards(view);
        if (view.locks().isLocked()) complain("the bet panel is still locked");
    } else if (notification.name() == Note::BLACKJACK_GAMERESULTNOTI) {
        checkMoney(view, notification.body<std::vector<SGameResult>>());
    }
}

void TableWatch::checkCards(CBlackjackView& view) {
    const SEndGame& end = view.pieces().model().gs_oEndGameInfo();
    const SPlayerHands* dealer = &view.pieces().gs_oGameDealer().gs_oMain();
    compare("the dealer", facesOf(cardsOf({dealer})), facesOf(end.gs_vDealerCardId));
    compare("the dealer", totalOf(dealer), std::to_string(end.gs_iDealerRanking));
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
    if (notification.name() == Note::BLACKJACK_ROOMINFONOTI) m_dealt.clear();
    if (const auto* deal = notification.body().as<SDealCard>()) {
        m_dealt.clear();
        for (const SCardsInfo& hand : deal->gs_vCardsInfo) m_dealt[hand.gs_uiSeatId] = hand.gs_vCardId;
    }
    const auto* card = notification.body().as<SCardsInfo>();
    if (card && m_dealt.contains(card->gs_uiSeatId))
        m_dealt[card->gs_uiSeatId].push_back(std::uint32_t(card->gs_iCardId));
}

// What the platform pays to another player is not seen at his seat before the next results.
void TableWatch::noteUnseenMoney(CBlackjackView& view) {
    m_unseen.clear();
    for (const auto& seat : view.pieces().gs_vGamePlayerUI()) {
        if (!seat->gs_bSitDownFlag()) continue;
        const BigInt gap = seat->gs_oPlayerInfo()->gs_llPlayingMoney - seat->gs_llPlayerMoneyTemp();
        m_unseen[seat->gs_strPlayerID()] = seat->isMine() ? BigInt() : gap;
    }
}

void TableWatch::checkMoney(CBlackjackView& view, const std::vector<SGameResult>& results) {
    for (const SGameResult& result : results) {
        const CGamePlayer* seat = view.pieces().seat(result.gs_uiSeatId);
        const auto unseen = m_unseen.find(result.gs_strPlayerId);
        if (!seat || unseen == m_unseen.end()) continue;
        const BigInt counted = result.gs_llTotalMoneyInRoom - result.gs_llLevelUpBonusMoney - unseen->second;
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
