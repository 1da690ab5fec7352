// What the table's model asks of the game server.

#include <algorithm>

#include "Blackjack/Room/BettingInfo_Req.h"
#include "Blackjack/Room/InitBetting_Req.h"
#include "Blackjack/Room/ReInitBetting_Req.h"
#include "Blackjack/Room/SelectInsurance_Req.h"
#include "Blackjack/Room/SitDownAniOK_Req.h"
#include "Service/Room/SitDown_Req.h"
#include "base/CDebug.h"
#include "core/CCollectionManager.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "session/CLeagueManager.h"
#include "state/CChannelListManager.h"
#include "tablemodel/CBlackjackProxy.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell {

using namespace Blackjack::Room;

namespace {

// Takes the request by value because the caller has already filled its common part with myRequest;
// the bet's own fields are laid over that copy and returned. Single bets and rebets both pass
// through here, so a new bet field needs adding just once. Both amounts must go through toWire.
InitBetting_Req withBet(InitBetting_Req request, std::uint32_t key, std::uint32_t button, const SBetInfoPlayer& bet) {
    request.nKey = key;
    request.nBettingButton = static_cast<int>(button);
    request.nBettingSeatId = bet.gs_uiBetSeatId;
    request.llBetMoney = toWire(bet.gs_llMainMoney);
    request.llPairBetMoney = toWire(bet.gs_llPairMoney);
    return request;
}

// Looks up the pendant of the channel the player is in now. With no pendant for that channel the
// count is 0, so sendSitDown has a number to send either way.
int winsInThisCity() {
    const int channel = CChannelListManager::getInstance().gs_iNowChannelCode();
    const SPendantInfo* const pendant = CCollectionManager::getInstance().getPendantInfo(channel);
    return pendant ? static_cast<int>(pendant->gs_nWinCount) : 0;
}

}  // namespace

void CBlackjackModel::sendSitDown(std::uint32_t seatId, const BigInt&, std::string_view) {
    startWaiting();
    auto request = myRoomRequest<Service::Room::SitDown_Req>();
    request.nSeatId = seatId;
    request.avatarInfo = numberText(gs_oMyInfo().gs_iCurrentAvataId);
    request.RTMWinCnt = winsInThisCity();
    // Without a league the field keeps the value it had when the request was made.
    if (const CLeagueInfo* league = CLeagueManager::GetInstance().GetLeagueInfo()) {
        request.nLeagueInfo = static_cast<int>(league->League());
    }
    request.nPing = CGlobalInfo::getInstance().gs_iNetworkPing();
    sendPacket(request);
}

void CBlackjackModel::OnRoundtournamentAllSitDownReq(std::uint32_t roomId, std::uint32_t seatId) {
    auto request = myRequest<SitDownAniOK_Req>();
    request.nRoomId = roomId;
    request.nSeatId = seatId;
    sendPacket(request);
}

void CBlackjackModel::sendInitBetting(std::uint32_t button, std::uint32_t betSeatId, const BigInt& main,
                                      const BigInt& pair) {
    // Zero means "none" for both the key and the seat. onPacketEndGameNoti sets m_uiGameKey to
    // zero, so a bet tried between hands stops here.
    if (m_uiGameKey == 0 || betSeatId == 0) {
        return debug("ERROR", "현재 유저의 게임키는 없습니다- 베팅 불가능 :", m_strMyPlayerID);
    }
    // Either amount alone is enough: main 0 with pair 500 goes out, while 0 and 0 is refused.
    if (main == 0 && pair == 0) return debug("ERROR", "main, pair bet값이 모두 Zero");
    const SBetInfoPlayer bet{betSeatId, m_strMyPlayerID, false, main, pair};
    sendPacket(withBet(myRequest<InitBetting_Req>(), m_uiGameKey, button, bet));
    // Set after the send, so a bet refused above leaves the lock as it was.
    m_oGameProxy.gs_bBettingSendLock(true);
}

// The bet on my own seat goes first.
bool CBlackjackModel::sendRebet(const std::vector<SBetInfoPlayer>& bets) {
    if (m_uiGameKey == 0) {
        debug("ERROR", "sendRebet() - 키값이 잘 못 되었다. Key:", m_uiGameKey);
        return false;
    }
    // My own record is needed for its seat number, by which the bets are ordered below. Without it
    // nothing is sent and the caller gets false.
    const Player me = gs_myUserinfo();
    if (!me) return false;

    auto request = myRequest<ReInitBetting_Req>();
    for (const SBetInfoPlayer& bet : bets) {
        // The list may hold other players' bets and passed ones; neither may be repeated in my
        // name.
        if (bet.gs_bPassBetting || !isMe(bet.gs_strPlayerId)) continue;
        // Each repeated bet is a full InitBetting_Req with the current game key, not the key of
        // the hand it was first made in.
        request.lstInitBetting.push_back(
            withBet(myRequest<InitBetting_Req>(), m_uiGameKey, SBlackjackDefine::BET_BET, bet));
    }
    // The stable form keeps the other seats in their given order: with me on seat 4, bets on 2, 4,
    // 6 become 4, 2, 6.
    std::ranges::stable_partition(request.lstInitBetting,
                                  [&](const InitBetting_Req& bet) { return bet.nBettingSeatId == me->gs_uiSeatId; });
    sendPacket(request);
    m_oGameProxy.isRebetSent(true);
    // True says that the request went out, not how many bets it held.
    return true;
}

// The key comes from the caller and not from m_uiGameKey, so it must belong to the question being
// answered.
void CBlackjackModel::sendSelectInsuranceandEvenMoney(std::uint32_t betSeatId, std::uint32_t button,
                                                      std::uint32_t key) {
    auto request = myRequest<SelectInsurance_Req>();
    request.nKey = key;
    request.nBettingSeatId = betSeatId;
    request.nSelectedButton = static_cast<int>(button);
    sendPacket(request);
}

void CBlackjackModel::SendBetting(const SBettingInfo& turn, int button, std::uint32_t changeCardId) {
    // A turn without a key can't be answered, so the call ends without a message. The turn is
    // const and its key is not used up here; a caller that must not answer twice has to see to
    // that itself.
    if (turn.gs_uiKey == 0) return;
    auto request = myRequest<BettingInfo_Req>();
    request.strPlayerId = turn.gs_strPlayerID;
    request.nKey = turn.gs_uiKey;
    request.nBettingSeatId = turn.gs_uiBetSeatId;
    request.nHandsId = turn.gs_uiHandsId;
    request.nChangeCardId = changeCardId;
    request.nBettingButton = button;
    sendPacket(request);
}

void CBlackjackModel::sendIamReady(std::uint32_t state) {
    GameModel::sendIamReady(state);
    if (state == SBlackjackDefine::READY_INITBETTING) {
        m_oGameProxy.gs_uiGameState(SBlackjackDefine::GAMESTATE_BETTING_TIMEEND);
    }
}

void CBlackjackModel::sendExitRoom() {
    // Dropped before the base class acts, so that an insurance flag from this table is not carried
    // along when leaving.
    gs_bMySelectInsuranceReceived(false);
    GameModel::sendExitRoom();
}

void CBlackjackModel::sendExitMatching() {
    gs_bMySelectInsuranceReceived(false);
    GameModel::sendExitMatching();
}

void CBlackjackModel::SendSecreteBoxUpdate(std::string_view reason) {
    // Reading the flag also lowers it, so one raised flag gives one notice; further calls do
    // nothing until it is raised again.
    if (!std::exchange(gs_bMyBettingCheck(), false)) return;
    debug("LOG6", "SendSecreteBoxUpdate : ", reason);
    notify(TableNote<>(SFacadeMessage::GAMESTAGE_SECRETBOXGAUGE_UPDATE));
}

}  // namespace marovell
