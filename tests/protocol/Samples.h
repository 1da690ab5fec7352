/*
 * Builds test messages by walking the field descriptions of a message class, and turns messages
 * into bytes. A Filler goes through the required and then the optional fields and descends into
 * nested records; filled creates a message and hands its memory to a Filler. save writes just the
 * body, and packet puts a header of the same byte order before it.
 */
#pragma once

#include <random>

#include "Kinds/Upper/Layered_Noti.h"
#include "Kinds/Upper/Numbers.h"
#include "Kinds/Upper/Optional_Req.h"
#include "protocol/ByteStream.h"
#include "protocol/FieldValue.h"

// Messages of every class and their bytes, for the tests and the fuzzer.
namespace marovell {

using Data = std::vector<std::uint8_t>;

inline Data operator+(Data first, const Data& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

// Gives every field a value of its own.
class Filler {
public:
    void fill(const MessageClass& type, std::byte* message) {
        for (const auto fields : {type.required, type.optional}) {
            for (const MessageField& field : fields) {
                withValue(field, message, [this](auto&& value) { set(value); });
            }
        }
    }

private:
    // Only the front element gets a value, so the run must not be empty.
    template <class Type>
    void set(std::span<Type> run) {
        set(run.front());
    }
    template <class Type>
    void set(std::vector<Type>& list) {
        list.resize(2);
        for (Type& value : list) set(value);
    }
    void set(const AnyRecord<std::byte>& record) { fill(record.type, record.object); }
    void set(const AnyRecords<std::byte>& records) {
        // resize gives back the address of the first record; the second starts recordSize bytes
        // later, as the record type is known only at run time.
        std::byte* record = records.vector.resize(records.object, 2);
        fill(records.type, record);
        fill(records.type, record + records.vector.recordSize);
    }
    void set(std::string& text) { text = "äöü한" + std::to_string(m_random()); }
    void set(bool& value) { value = true; }
    void set(Int64& value) { value.bits(m_random()); }
    void set(double& value) { value = m_random() / 3.0; }
    void set(std::integral auto& value) { value = m_random(); }

    // Default seeded, so a new Filler repeats the same numbers and a failing test sees the same
    // message again.
    std::mt19937_64 m_random;
};

// Those of the game, and some that have the kinds of fields which these lack.
inline std::vector<const MessageClass*> allClasses() {
    const auto catalogue = messageCatalogue();
    std::vector<const MessageClass*> all(catalogue.begin(), catalogue.end());
    all.insert(all.end(), {&Kinds::Upper::Layered_Noti::s_class, &Kinds::Upper::Numbers::s_class,
                           &Kinds::Upper::Optional_Req::s_class});
    return all;
}

inline std::unique_ptr<IKivMsg> filled(const MessageClass& type) {
    auto message = type.create();
    Filler().fill(type, reinterpret_cast<std::byte*>(message.get()));
    return message;
}

inline Data save(const IKivMsg& message, std::endian order = std::endian::big) {
    ByteStream to;
    to.order = order;
    message.Save(to);
    return {to.unread().begin(), to.unread().end()};
}

// A message behind its header, as a server may send it.
inline Data packet(const IKivMsg& message, std::endian order = std::endian::big, int version = 2) {
    const Data body = save(message, order);
    // The fourth byte joins the order flag and the version: version 2 gives 0x82 in big endian and
    // 0x02 in little endian.
    Data header = {'K', 'I', 'V', static_cast<std::uint8_t>((order == std::endian::big ? 0x80 : 0) | version)};
    for (const std::uint32_t number : {static_cast<std::uint32_t>(body.size()), message.GetMessageID()}) {
        // Multiplication binds tighter than the shift. A size of 258 becomes 0 0 1 2 in big
        // endian, with shifts 24, 16, 8, 0, and 2 1 0 0 in little endian.
        for (int i = 0; i < 4; ++i) header.push_back(number >> 8 * (order == std::endian::big ? 3 - i : i));
    }
    return header + body;
}

}  // namespace marovell
