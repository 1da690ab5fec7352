#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "protocol/Int64.h"

namespace marovell {

class ByteStream;
struct MessageClass;

// Base of every message that client and servers exchange, and of every record inside one. The build writes the classes
// from the files in protocol/schema; docs/messages.md tells how to add one. A new message is empty.
class IKivMsg {
public:
    // Bytes of numbers on the wire.
    static constexpr std::size_t boolStreamSize = 1, charStreamSize = 1, int16StreamSize = 2, int32StreamSize = 4,
                                 float32StreamSize = 4, float64StreamSize = 8;

    virtual ~IKivMsg() = default;

    std::unique_ptr<IKivMsg> NewInstance() const;
    std::uint32_t GetMessageID() const;
    std::int32_t GetLength() const;  // the number of bytes that Save writes
    void Clear();
    std::string_view GetMessageName() const;

    // Adds the message to a stream. Without its optional fields it can be read as a lower message with whose fields it
    // begins.
    bool Save(ByteStream& to) const;
    bool SaveWithoutOptional(ByteStream& to) const;

    // Reads the message from a stream and leaves what comes behind it. Gives false when the bytes run short; what was
    // read before stays. Elements are added to the lists, so load into a new message.
    bool Load(ByteStream& from);
    bool LoadWithoutOptional(ByteStream& from);

    // For the log; shows no passwords and tokens.
    std::string toJsonString() const;

private:
    virtual const MessageClass& messageClass() const = 0;
};

}  // namespace marovell
