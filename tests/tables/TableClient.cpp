#include "tables/TableClient.h"

#include "FBCommon/Channel/JoinTable_Ans.h"
#include "FBCommon/Channel/JoinTable_Req.h"
#include "Service/Lobby/JoinChannel_Ans.h"
#include "Service/Lobby/JoinChannel_Req.h"
#include "Service/Lobby/Login_Ans.h"
#include "Service/Lobby/Login_Req.h"
#include "service/PracticeService.h"
#include "service/game/GameServer.h"

namespace marovell::tables {

using FBCommon::Channel::JoinTable_Ans;
using namespace Service::Lobby;

void TableClient::connect(std::uint16_t port, Task connected) {
    const auto listen = [this](const auto&... messages) {
        (m_connector.AddDispatcherFunc(messages, *this, &TableClient::hear), ...);
    };
    listen(Login_Ans(), JoinChannel_Ans(), JoinTable_Ans(), RoomInfo_Noti(), JoinedPlayerInfo_Noti(), SitDown_Ans(),
           StandUp_Ans(), ExitRoom_Ans(), ChatMsg_Ans(), ChangeRoomInfo_Ans(), ShuffleCardsState_Noti(),
           StartGame_Noti(), InitBettingOrder_Noti(), InitBetting_Ans(), ReInitBetting_Ans(), InitBettingComplete_Ans(),
           InitBettingResult_Noti(), DealCard_Noti(), PairBetResult_Noti(), SelectInsurance_Noti(),
           SelectInsurance_Ans(), BettingInfo_Noti(), BettingInfo_Ans(), DealCardToPlayer_Noti(), OpenDealerCard_Noti(),
           DealCardToDealer_Noti(), EndGame_Noti(), GameResult_Noti(), PrizeInfo_Noti(), SitDownAll_Noti(),
           SitDownAniOK_Res(), Elimination_Noti(), RoundTournamentResult_Noti());
    m_connector.SetOnDisconnected({*this, [this] { closed = true; }});
    m_connector.setIOErrorCallback({*this, [this] { closed = true; }});
    m_connector.Connect("127.0.0.1", port, std::move(connected));
}

void TableClient::enter(PracticeService& service, std::int64_t table, std::optional<int> seat) {
    m_table = table;
    m_seatWanted = seat;
    Login_Req login;
    login.strPlayerId = id;
    login.strPlayerPwd = service.gameSessions().give(id);
    connect(service.game().port(), {*this, [this, login] { send(login); }});
}

void TableClient::playAlone(const Channel& channel, std::uint64_t seed) {
    m_bot = std::make_unique<Bot>(uid, channel, m_noOrders, rules::Chance(seed));
    m_bot->send = {*this, [this](const IKivMsg& request) { send(request); }};
}

void TableClient::note(const std::shared_ptr<const IKivMsg>& message) {
    heard.push_back({message, World::current().loop().now()});
    m_last[message->GetMessageID()] = message;
    ledger.hear(*message);
}

void TableClient::hear(const ConnectorEvent& event) {
    const std::uint32_t kind = event.kivMsg->GetMessageID();
    if (takesNotes || kind == SelectInsurance_Noti::msgid) note(event.kivMsg);
    hands += kind == GameResult_Noti::msgid;
    if (m_bot) m_bot->hear(*event.kivMsg);

    if (kind == Login_Ans::msgid && m_table) send(JoinChannel_Req());
    if (kind == JoinChannel_Ans::msgid && m_table) {
        FBCommon::Channel::JoinTable_Req join;
        join.llTableId = m_table;
        send(join);
    }
    if (kind == RoomInfo_Noti::msgid && m_seatWanted) sit(*m_seatWanted);
    if (kind == SelectInsurance_Noti::msgid && m_bot) {
        for (const auto& offer : last<SelectInsurance_Noti>().lstInsuranceInfo) {
            insure(int(offer.nBettingSeatId), Button::noBet);
        }
    }
    if (!saysReady) return;
    if (kind == SitDownAll_Noti::msgid) send(SitDownAniOK_Req());
    if (kind == PairBetResult_Noti::msgid) ready(Ready::deal);
    if (kind == EndGame_Noti::msgid) ready(Ready::settlement);
}

void TableClient::sit(int seat) {
    SitDown_Req request;
    request.nSeatId = seat;
    send(request);
}

void TableClient::bet(int box, Money main, Money pair, Button::Code button) {
    InitBetting_Req request;
    request.nKey = last<StartGame_Noti>().nKey;
    request.nBettingSeatId = box;
    request.nBettingButton = button;
    request.llBetMoney = main;
    request.llPairBetMoney = pair;
    send(request);
}

void TableClient::confirm(bool confirmed) {
    InitBettingComplete_Req request;
    request.bReadyState = confirmed;
    send(request);
}

void TableClient::insure(int box, Button::Code button) {
    const auto& offers = last<SelectInsurance_Noti>().lstInsuranceInfo;
    SelectInsurance_Req request;
    request.nKey = std::ranges::find(offers, std::uint32_t(box), &InsuranceInfo_::nBettingSeatId)->nKey;
    request.nBettingSeatId = box;
    request.nSelectedButton = button;
    send(request);
}

void TableClient::decide(Button::Code button, int changed) {
    const BettingInfo_Noti& turn = last<BettingInfo_Noti>();
    BettingInfo_Req request;
    request.nKey = turn.nKey;
    request.nBettingSeatId = turn.nBettingSeatId;
    request.nHandsId = turn.nHandsId;
    request.nBettingButton = button;
    request.nChangeCardId = changed;
    send(request);
}

void TableClient::say(const std::string& line) {
    ChatMsg_Req request;
    request.strMsg = line;
    send(request);
}

void TableClient::ready(Ready state) {
    IamReadyForGameState_Req request;
    request.nStateId = static_cast<std::int32_t>(state);
    send(request);
}

}  // namespace marovell::tables
