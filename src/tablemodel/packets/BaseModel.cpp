/*
 * Joins a table's model to its connection. A registered handler is called straight by the packet
 * process or, when it was marked as queued, reached through CommonPacketFunction, which wraps it
 * and its event into a queue entry. The packet process holds the connector, so sending and closing
 * go through it as well. SetBaseConnector has to come before AddDispatcherFunc, since a
 * registration without a connector is dropped.
 */
#include "tablemodel/packets/BaseModel.h"

#include "base/CAssert.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "protocol/CommonConnector.h"
#include "tablemodel/packets/CPacketProcess.h"

namespace marovell {

BaseModel::BaseModel(int maxQueueCredits)
    : m_oGameQueue(maxQueueCredits),
      m_oMyInfo(&CGlobalInfo::getInstance().gs_oMyInfo()),
      m_oPacketProcess(std::make_unique<CPacketProcess>()) {}

BaseModel::~BaseModel() = default;

void BaseModel::SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) {
    debug("LOG7", "setBaseConnector");
    m_oPacketProcess->SetConnect(connector, [this](const ConnectorEvent& event) { CommonPacketFunction(event); });
    if (connector) connector->SetOnDisconnected({*this, [this] { OnGameNetworkClose(); }});
}

void BaseModel::setMyInfo(SMyInfo& me) {
    // The pointer is kept, so the caller's record must outlive its use here. The two ids are
    // copied and don't follow later changes to it.
    m_oMyInfo = &me;
    m_strGameID = me.gs_strGameId;
    m_strMyPlayerID = me.gs_strPlayerId;
}

void BaseModel::OnGameNetworkClose() {
    debug("ERROR", "BaseModel-OnGameNetworkClose()");
}

void BaseModel::OnGameConnectFail(std::string_view) {
    debug("ERROR", "BaseModel-OnGameConnectFail()");
}

void BaseModel::AddDispatcherFunc(const IKivMsg& prototype, Handler handler) {
    // Decided once, at registration: marking a handler afterwards changes nothing for it.
    const bool queued = std::ranges::count(m_vQueueingFunction, handler) > 0;
    const auto call = [this, handler](const ConnectorEvent& event) { (this->*handler)(event); };
    m_oPacketProcess->AddDispatcherFunc(prototype, call, queued);
}

void BaseModel::CommonPacketFunction(const ConnectorEvent& event) {
    const auto* const info = m_oPacketProcess->GetDispatcherInfo(event.type);
    if (info) enqueue(event.type, std::bind_front(info->gs_fCallbackFunction, event));
}

void BaseModel::enqueue(std::string_view name, std::function<void()> step) {
    m_oGameQueue.Push({std::string(name), std::move(step), gs_uiDelaypoptime()});
}

bool BaseModel::hasMissedMessages() const {
    return m_oPacketProcess->hasMissed();
}

void BaseModel::hangUp() {
    // Set before closing, so that a send made while the connection closes is already refused.
    m_hasHungUp = true;
    closeConnection();
}

bool BaseModel::sendPacket(const IKivMsg& message) {
    if (m_hasHungUp) return false;
    const auto& connector = m_oPacketProcess->gs_oBaseConnector();
    if (connector && connector->Send(message)) return true;
    debug("ERROR", "sendPacket failed : ", connector ? "Send answered false" : "the connector is missing");
    return false;
}

void BaseModel::closeConnection() {
    if (const auto& connector = m_oPacketProcess->gs_oBaseConnector()) connector->close();
}

// Writes the received message to bytes and reads the layer from their start, so the layer's fields
// must come first in the message and in the same order. Optional fields are left out on both
// sides.
void BaseModel::readLayer(const ConnectorEvent& event, IKivMsg& layer) {
    const IKivMsg& received = *event.kivMsg;
    const auto fail = [&](std::string_view what) {
        const auto describe = [](const IKivMsg& message) {
            return std::string(message.GetMessageName()) + " len:" + numberText(message.GetLength());
        };
        const std::string both =
            "castPacket-> msg.GetMessageName()=" + describe(layer) + " kivmsg.GetMessageName()=" + describe(received);
        SDefine::s_trace(both);
        CAssert(false, std::string(what) + " " + both);
    };
    ByteStream bytes;
    if (!received.SaveWithoutOptional(bytes)) fail("SaveWithoutOptional error");
    if (!layer.LoadWithoutOptional(bytes)) fail("LoadWithoutOptional error");
}

// On a match recvPacketData casts the result on the strength of the name alone; null sends it to
// readLayer. The pointer is borrowed from the event.
const IKivMsg* BaseModel::ifNamed(const ConnectorEvent& event, std::string_view name, bool bLog) {
    if (event.type != name) return nullptr;
    if (bLog) debug("PACKET_RECV", name, " ", *event.kivMsg);
    return event.kivMsg.get();
}

void BaseModel::onDispose() {
    m_oGameQueue.dispose();
    m_oPacketProcess->dispose();
}

}  // namespace marovell
