#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

namespace marovell {

class IKivMsg;
struct MessageClass;

enum class FieldKind : std::uint8_t {
    Bool,
    Int8,
    UInt8,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Double,
    Int64,
    String,
    Record,
    UInt8List,
    Int32List,
    UInt32List,
    Int64List,
    StringList,
    RecordList
};

// The way into a std::vector of records of any class.
struct RecordVector {
    std::size_t recordSize;
    std::span<const std::byte> (*bytes)(const void* vector);
    std::byte* (*resize)(void* vector, std::size_t count);  // gives the first record

    template <class Record>
    static constexpr RecordVector of() {
        return {sizeof(Record),
                [](const void* vector) {
                    return std::as_bytes(std::span(*static_cast<const std::vector<Record>*>(vector)));
                },
                [](void* vector, std::size_t count) {
                    auto& records = *static_cast<std::vector<Record>*>(vector);
                    records.resize(count);
                    return reinterpret_cast<std::byte*>(records.data());
                }};
    }
};

struct MessageField {
    const char* name;
    FieldKind kind;
    std::uint8_t run = 1;   // how many fields of this kind lie side by side from here on
    std::uint16_t offset;   // in the object
    std::uint16_t tag = 0;  // of an optional field: its key times 8, and a code for its size
    bool secret = false;
    const MessageClass* record = nullptr;
    RecordVector vector = {};
};

// What a message's bytes and text are made from: its fields in the order of the wire. The build writes one for each
// class.
struct MessageClass {
    std::uint32_t msgid;
    std::string_view msgname;
    std::unique_ptr<IKivMsg> (*create)();
    std::size_t shortest;  // bytes of the shortest body
    std::span<const MessageField> required;
    std::span<const MessageField> optional;
};

template <class Message>
std::unique_ptr<IKivMsg> newMessage() {
    return std::unique_ptr<IKivMsg>(new Message);  // a unique_ptr of each class would take long to compile
}

// All classes that the schema files declare.
std::span<const MessageClass* const> messageCatalogue();

}  // namespace marovell
