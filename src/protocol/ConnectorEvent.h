#pragma once

#include <memory>
#include <string_view>

#include "protocol/IKivMsg.h"

namespace marovell {

// Brings a received message to its handlers.
struct ConnectorEvent {
    std::string_view type;  // the message's name
    std::shared_ptr<const IKivMsg> kivMsg;
};

}  // namespace marovell
