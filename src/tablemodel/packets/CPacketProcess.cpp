/*
 * Stands between the connector and a model's handlers. The connector gets the same private
 * function for each registered name; that function looks the name up, decides whether a suspended
 * program misses the message, and otherwise passes it to its handler or to the model's packet
 * function. SetConnect has to come first, as registering needs the connector.
 */
#include "tablemodel/packets/CPacketProcess.h"

#include <algorithm>

#include "Blackjack/Room/Elimination_Noti.h"
#include "Blackjack/Room/RoundTournamentResult_Noti.h"
#include "Blackjack/Room/StartGame_Noti.h"
#include "FBCommon/Room/JoinedPlayerInfo_Noti.h"
#include "Service/Room/ExitRoom_Ans.h"
#include "Service/Room/JoinedPlayerInfo_Noti.h"
#include "Service/Room/SitDown_Ans.h"
#include "Service/Room/StandUp_Ans.h"
#include "core/CGlobalInfo.h"
#include "protocol/CommonConnector.h"

namespace marovell {

// Who sits down, stands up or leaves, and how a tournament ends. The next hand makes good whatever else is missed.
static bool isToldOnce(std::string_view message) {
    using namespace Service::Room;
    // Names are compared, not types, so both JoinedPlayerInfo_Noti messages need their own place
    // here.
    constexpr std::string_view all[] = {SitDown_Ans::msgname,
                                        StandUp_Ans::msgname,
                                        ExitRoom_Ans::msgname,
                                        Service::Room::JoinedPlayerInfo_Noti::msgname,
                                        FBCommon::Room::JoinedPlayerInfo_Noti::msgname,
                                        Blackjack::Room::Elimination_Noti::msgname,
                                        Blackjack::Room::RoundTournamentResult_Noti::msgname};
    return std::ranges::count(all, message) > 0;
}

void CPacketProcess::SetConnect(std::shared_ptr<CommonConnector> connector, Function modelPacketFunction) {
    m_oBaseConnector = std::move(connector);
    m_fCommonPacketFunction = std::move(modelPacketFunction);
}

void CPacketProcess::AddDispatcherFunc(const IKivMsg& prototype, Function handler, bool bQueueing) {
    // Without a connector the handler is dropped, and nothing is logged.
    if (!m_oBaseConnector) return;
    const std::string_view name = prototype.GetMessageName();
    if (GetDispatcherInfo(name)) return debug("ERROR", "This message is already registered : ", name);
    debug("LOG6", "AddDispatcherFunc :", name);
    m_oBaseConnector->AddDispatcherFunc(prototype, *this, &CPacketProcess::CommonPacketFunction);
    m_vAddInfo.push_back({prototype.NewInstance(), std::move(handler), bQueueing});
}

// The pointer leads into the vector: adding a handler or disposing can make it invalid, so don't
// use it after a handler has run.
const CPacketProcess::SAddDispatcherInfo* CPacketProcess::GetDispatcherInfo(std::string_view messageName) const {
    for (const SAddDispatcherInfo& info : m_vAddInfo) {
        if (info.gs_oKivMsg->GetMessageName() == messageName) return &info;
    }
    return nullptr;
}

void CPacketProcess::CommonPacketFunction(const ConnectorEvent& event) {
    debug("PACKET_RECV_FIRST", "CommonPacketFunction: ", event.type);
    const SAddDispatcherInfo* const info = GetDispatcherInfo(event.type);
    if (!info) return;
    const bool isMissed = CGlobalInfo::getInstance().gs_bAppSuspended() && !isToldOnce(event.type);
    // An ordinary message during suspension sets the flag, later ones leave it set, and the next
    // StartGame_Noti that comes while the program is awake clears it. A StartGame_Noti during
    // suspension sets it too, as that hand's start is lost. Only registered names get this far, so
    // clearing depends on StartGame_Noti having a handler.
    if (isMissed || event.type == Blackjack::Room::StartGame_Noti::msgname) m_hasMissed = isMissed;
    if (isMissed) return;

    // A copy: the handler may add others, or end them all.
    const Function handler = info->gs_bQueueing ? m_fCommonPacketFunction : info->gs_fCallbackFunction;
    if (handler) return handler(event);
    if (info->gs_bQueueing) debug("LOG7", "CommonPacketFunction : m_fCommonPacketFunction = null");
}

void CPacketProcess::onDispose() {
    debug("LOG6", "The network packets are deleted.");
    for (const SAddDispatcherInfo& info : m_vAddInfo) {
        // Needs the connector that holds the registrations, so SetConnect may let go of it only
        // after this loop.
        m_oBaseConnector->DeleteDispatcherFunc(*info.gs_oKivMsg, *this, &CPacketProcess::CommonPacketFunction);
    }
    m_vAddInfo.clear();
    SetConnect(nullptr, nullptr);
}

}  // namespace marovell
