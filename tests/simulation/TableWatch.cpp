#include "simulation/TableWatch.h"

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

// Cards of different decks may have different ids.
std::string cardsAndTotal(const std::vector<std::uint32_t>& cards, int total) {
    std::string text;
    for (const std::uint32_t card : cards) text += CCardGroup::FaceOf(int(card)).substr(13) + " ";
    return text + "= " + std::to_string(total);
}

std::string cardsAndTotal(const SPlayerHands& hand) {
    std::vector<std::uint32_t> cards;
    for (const auto& card : hand.gs_oCards().gs_vCards()) cards.push_back(std::uint32_t(card->gs_uiCardId()));
    return cardsAndTotal(cards, int(hand.gs_oCards().gs_uiFixedHandRanking()));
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
    return {Note::BLACKJACK_STARTGAMENOTI, Note::BLACKJACK_ENDGAMENOTI, Note::BLACKJACK_GAMERESULTNOTI};
}

void TableWatch::handleNotification(const Notification& notification) {
    const auto* table =
        CApplicationFacade::getInstance().retrieveMediator<CBlackjackMediator>(CBlackjackMediator::NAME);
    if (!table || !table->view()) return;
    CBlackjackView& view = *table->view();
    if (view.pieces().model().gs_oGameQueue().timeouts() > 0) complain("a step was never released");
    if (m_simulation.hadMishap()) return;
    if (notification.name() == Note::BLACKJACK_ENDGAMENOTI) {
        checkCards(view);
        if (view.locks().isLocked()) complain("the bet panel is still locked");
    } else if (notification.name() == Note::BLACKJACK_GAMERESULTNOTI) {
        checkMoney(view, notification.body<std::vector<SGameResult>>());
    }
}

void TableWatch::checkCards(CBlackjackView& view) {
    const auto compare = [this](const std::string& whose, const SPlayerHands* hand, const std::string& dealt) {
        const std::string shown = hand ? cardsAndTotal(*hand) : "nothing";
        if (shown != dealt) complain(whose + " shows " + shown + " in place of " + dealt);
    };
    const SEndGame& end = view.pieces().model().gs_oEndGameInfo();
    compare("the dealer", &view.pieces().dealer().gs_oMain(),
            cardsAndTotal(end.gs_vDealerCardId, end.gs_iDealerRanking));
    if (CGlobalInfo::getInstance().gs_bRoundTournament()) return;  // doubled cards still lie face down
    for (const SEndGamePlayerInfo& bet : end.gs_vEndGamePlayerInfo) {
        compare("seat " + std::to_string(bet.gs_uiBetSeatId),
                view.pieces().seat(bet.gs_uiBetSeatId)->GetPlayerHands(bet.gs_uiHandsId),
                cardsAndTotal(bet.gs_vCardId, bet.gs_iRanking));
    }
}

void TableWatch::checkMoney(CBlackjackView& view, const std::vector<SGameResult>& results) {
    for (const SGameResult& result : results) {
        const BigInt counted = result.gs_llTotalMoneyInRoom - result.gs_llLevelUpBonusMoney;
        for (const auto& seat : view.pieces().seats()) {
            if (seat->gs_strPlayerID() != result.gs_strPlayerId || seat->gs_llPlayerMoneyTemp() == counted) continue;
            complain(seat->gs_strName() + "'s seat shows " + seat->gs_llPlayerMoneyTemp().toString() + " in place of " +
                     counted.toString());
        }
    }
}

void TableWatch::complain(const std::string& fault) {
    m_simulation.report({m_player.name() + " at the table: " + fault, Playground::Error::raised});
}

}  // namespace marovell
