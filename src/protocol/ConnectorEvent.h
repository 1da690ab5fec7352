#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "protocol/IKivMsg.h"

namespace marovell {

// What a connector tells: a received message, under its name, or one of the notices below, which have no message.
struct ConnectorEvent {
    static constexpr std::string_view EVENT_CONNECTOR_UNREGISTERED_PACKET = "EVENT_CONNECTOR_UNREGISTERED_PACKET";
    static constexpr std::string_view EVENT_CONNECTOR_ERROR_IO = "EVENT_CONNECTOR_ERROR_IO";

    std::string_view type;
    std::shared_ptr<const IKivMsg> kivMsg = nullptr;
    std::uint32_t oData = 0;  // the id of a message that nobody has registered

    ConnectorEvent clone() const { return *this; }
};

}  // namespace marovell
