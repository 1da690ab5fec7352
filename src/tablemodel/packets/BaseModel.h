#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Property.h"
#include "mvc/Notifier.h"
#include "tablemodel/packets/CPacketQueue.h"

namespace marovell {

class CommonConnector;
class CPacketProcess;
class IKivMsg;
struct ConnectorEvent;
struct SMyInfo;

// The ground of a table's model: it sends to the game server, and hands what comes from there to handlers, at once or
// through the packet queue. A model that is disposed still answers questions, but sends nothing and tells nobody, so
// its own handlers may end it and an animation may call it late.
class BaseModel : public Owner, protected Notifier {
public:
    using Handler = void (BaseModel::*)(const ConnectorEvent&);

    Property<std::uint32_t> gs_uiDelaypoptime{200};  // of new entries, in steps of the queue

    // Takes the messages of the way in; and, when the room is known, all others.
    virtual void SetBaseConnector(const std::shared_ptr<CommonConnector>& connector);
    virtual void SetGameConnector() {}

    void setMyInfo(SMyInfo& me);
    SMyInfo& gs_oMyInfo() const { return *m_oMyInfo; }

    // Forget the room, or only its last game.
    virtual void clear() {}
    virtual void reset() {}

    // Ends the connection while the table is still to be seen. What the player does from then on is sent to nobody.
    void hangUp();

    // See CPacketQueue.
    void CallQueue(std::string_view reason = {}, bool bOneQueue = false) { m_oGameQueue.Call(bOneQueue, reason); }
    void LockQueue() { m_oGameQueue.Lock(); }
    void UnLockQueue() { m_oGameQueue.UnLock(); }
    void PauseQueue() { m_oGameQueue.Pause(); }
    void ClearQueue() { m_oGameQueue.Clear(); }
    void limitQueueTime(bool limited) { m_oGameQueue.limitTime(limited); }
    std::string GetNextQueueCommand() const { return m_oGameQueue.GetNextQueueCommand(); }  // a message's name
    int GetIgnoreTimeCallCount() const { return m_oGameQueue.gs_iIgnoreTimeCall(); }
    const CPacketQueue& gs_oGameQueue() const { return m_oGameQueue; }

    bool hasMissedMessages() const;  // of the hand that runs, while the program was suspended

    // Where the messages of queued handlers arrive.
    virtual void CommonPacketFunction(const ConnectorEvent& event);

    virtual void OnGameNetworkClose();
    virtual void OnGameConnectFail(std::string_view error);

    // Nobody here calls these.
    void CallMutiQueue() { m_oGameQueue.Popmuti(); }
    void CallDirectQueue(std::string_view name, std::string_view log = {}) { m_oGameQueue.CallDirect(name, log); }

protected:
    explicit BaseModel(int maxQueueCredits);
    ~BaseModel() override;

    // A message is queued when its handler was marked before it is added.
    template <class Model>
    void markQueued(void (Model::*handler)(const ConnectorEvent&)) {
        m_vQueueingFunction.push_back(static_cast<Handler>(handler));
    }
    template <class Message, class Model>
    void AddDispatcherFunc(void (Model::*handler)(const ConnectorEvent&)) {
        AddDispatcherFunc(Message(), static_cast<Handler>(handler));
    }
    void AddDispatcherFunc(const IKivMsg& prototype, Handler handler);

    void enqueue(std::string_view name, std::function<void()> step);

    bool sendPacket(const IKivMsg& message);
    void closeConnection();

    // The message, which is logged; or, of a higher layer's message, the fields with which it begins.
    template <class Message>
    static Message recvPacketData(const ConnectorEvent& event, bool bLog = true) {
        if (const IKivMsg* own = ifNamed(event, Message::msgname, bLog)) return static_cast<const Message&>(*own);
        Message layer;
        readLayer(event, layer);
        return layer;
    }

    void onDispose() override;

    std::string m_strMyPlayerID;
    std::string m_strGameID;
    CPacketQueue m_oGameQueue;

private:
    static const IKivMsg* ifNamed(const ConnectorEvent& event, std::string_view name, bool bLog);
    static void readLayer(const ConnectorEvent& event, IKivMsg& layer);

    SMyInfo* m_oMyInfo;
    std::unique_ptr<CPacketProcess> m_oPacketProcess;
    std::vector<Handler> m_vQueueingFunction;
    bool m_hasHungUp = false;
};

}  // namespace marovell
