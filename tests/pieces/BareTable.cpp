/*
 * Builds a playable table from a layout, a model filled by hand and the real pieces, and answers
 * those pieces as their context. The constructor's order matters: the global player and game data
 * come first, then the layout, then the pieces that are built on it, and then the players, who are
 * written into the model the pieces hold. Scheduled steps and turned cards share one step scope,
 * which is ended before the table is cleared or disposed.
 */
#include "pieces/BareTable.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {

BareTable::BareTable(Kind kind) {
    const bool isCash = kind == Kind::cash;
    auto& global = CGlobalInfo::getInstance();
    global.gs_oMyInfo().gs_strPlayerId = idOf(MY_SEAT);
    global.gs_oMyInfo().gs_strGameId = isCash ? SDefine::GAMEID_BLACKJACK : SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    global.gs_uiCurrentMaxPlayer(isCash ? 3u : 5u);
    m_oGUI.addXML(CAssetManager::getInstance().getXml(isCash ? "blackjackuidata" : "blackjackroundfive"), *this);
    m_pieces = std::make_shared<TablePieces>(*this, std::make_shared<CBlackjackProxy>(), *this);
    seatPlayers(global.gs_uiCurrentMaxPlayer());
    play().gs_oRoomInfoAni->Start();
    m_pieces->proxy().gs_uiGameState(SBlackjackDefine::GAMESTATE_PLAYING);
    fillQueue();
    // Setting up may already have called the context, so the tally is emptied last and a test
    // counts from nothing.
    asked.clear();
}

void BareTable::seatPlayers(std::uint32_t count) {
    constexpr std::array names{"Fifi", "Lou", "Tex", "Fern", "Presto"};
    SRoomInfo& room = model().gs_myRoominfo();
    room.gs_uiMaxPlayerCount = count;
    room.gs_llMinBetMoney = room.gs_llMinPairBetMoney = chips(100);
    room.gs_llMaxBetMoney = room.gs_llMaxPairBetMoney = chips(100'000);
    model().reallocRoomPlayerArrays(count);
    for (std::uint32_t seatId = 1; seatId <= count; ++seatId) {
        SPlayerInfo& player = *model().GetData(idOf(seatId));
        player.gs_strPlayerID = idOf(seatId);
        // Seats count from 1 and names from 0. There are five names, so a sixth seat would throw
        // here.
        player.gs_strName = names.at(seatId - 1);
        player.gs_uiSeatId = seatId;
        player.gs_uiLeagueGroup = int(seatId) + 1;
        player.gs_nRoundWinCnt = seatId == 1 ? 5 : 0;
        player.gs_bIsPlayer = player.gs_bIsAlive = true;
        player.gs_llPlayingMoney = player.gs_llTotalMoney = chips(500'000);
    }
    model().reassignPlayerSeat();
}

void BareTable::fillQueue(const std::string& message) {
    // Old messages go first, so the queue holds exactly twelve however often this is called. The
    // recorded releases are kept.
    model().ClearQueue();
    auto& queue = const_cast<CPacketQueue&>(model().gs_oGameQueue());
    const auto note = [this] { releases.push_back(World::current().loop().now()); };
    for (int i = 0; i < 12; ++i) queue.Push({.type = message, .func = note, .delaypoptime = 5000});
}

void BareTable::clearTable() {
    // Steps still due must end before the pieces are emptied, or they would play on the cleared
    // table.
    m_steps.end();
    model().ClearQueue();
    m_pieces->Interrupt();
    for (const auto& each : m_pieces->gs_vGamePlayerUI()) each->CardAndanOtherClear();
    m_pieces->CardMarkAllHide();
    m_pieces->gs_oGameDealer().Clear();
    m_pieces->AllTableChipsclear();
    fillQueue();
}

void BareTable::BetUserMarkDisplay(std::uint32_t betSeat, std::uint32_t hand, std::uint32_t) {
    for (const auto& each : m_pieces->gs_vGamePlayerUI()) each->ShowSelectMark(hand, each->gs_uiSeatId() == betSeat);
}

// Stops at the first seat whose CardConfirm accepts, so one call turns one doubled hand. Once its
// card is shown, the total appears unless the hand is bust, and onShown follows a second later.
// False means that no seat had a card to turn.
bool BareTable::DoubleDownCheck(Task onShown) {
    return std::ranges::any_of(m_pieces->gs_vGamePlayerUI(), [&](const auto& each) {
        return each->CardConfirm(m_steps.bind([this, onShown, &doubled = *each] {
            if (!doubled.bDoubledownCardBust({})) doubled.DisplaySumFixed(doubled.gs_uiCurrentHansId(), true);
            m_steps.after(1s, onShown);
        }));
    });
}

bool BareTable::CardReturnAll() {
    for (const auto& each : m_pieces->gs_vGamePlayerUI()) each->CardAniReturn(false);
    m_pieces->gs_oGameDealer().CardAniReturn();
    return true;
}

void BareTable::onDispose() {
    m_steps.end();
    m_pieces->dispose();
    Container::onDispose();
}

}  // namespace marovell
