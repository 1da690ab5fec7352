#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/Owner.h"
#include "protocol/ConnectorEvent.h"

namespace marovell {

class CommonConnector;

// The handlers of a table's model on the connection to the game server, one for each message name. A message goes
// straight to its handler, or, when it is a queued one, to the model's packet function. While the program is suspended
// only those go on that tell who is in the room, and how a tournament ends.
class CPacketProcess : public Owner {
public:
    using Function = std::function<void(const ConnectorEvent&)>;

    struct SAddDispatcherInfo {
        std::unique_ptr<IKivMsg> gs_oKivMsg;
        Function gs_fCallbackFunction;
        bool gs_bQueueing = false;
    };

    void SetConnect(std::shared_ptr<CommonConnector> connector, Function modelPacketFunction);
    const std::shared_ptr<CommonConnector>& gs_oBaseConnector() const { return m_oBaseConnector; }

    // A name that has a handler keeps it.
    void AddDispatcherFunc(const IKivMsg& prototype, Function handler, bool bQueueing = false);
    const SAddDispatcherInfo* GetDispatcherInfo(std::string_view messageName) const;  // or nothing

    bool hasMissed() const { return m_hasMissed; }  // something of the hand that runs

private:
    void CommonPacketFunction(const ConnectorEvent& event);
    void onDispose() override;

    std::shared_ptr<CommonConnector> m_oBaseConnector;
    Function m_fCommonPacketFunction;
    std::vector<SAddDispatcherInfo> m_vAddInfo;
    bool m_hasMissed = false;
};

}  // namespace marovell
