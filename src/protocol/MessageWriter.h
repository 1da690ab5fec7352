/*
 * Lays out messages in the form that MessageReader takes apart, led by the same field tables.
 * Bytes go straight into room that the stream has prepared, and they count as written only after a
 * commit. That happens when the room runs out, around the size of an optional value, and when the
 * writer is destroyed. Records inside a message use the same writer, so one position runs through
 * the whole body.
 */
#pragma once

#include "protocol/ByteStream.h"
#include "protocol/FieldValue.h"

namespace marovell {

// Writes messages to the end of a stream.
template <std::endian order>
class MessageWriter {
public:
    explicit MessageWriter(ByteStream& to) : m_to(to), m_room(to.prepare(0)), m_at(m_room.data()) {}
    // Until this commit the stream may lack the last bytes, so the writer must end before the
    // stream is read.
    ~MessageWriter() { commit(); }
    // A copy would commit the same bytes a second time.
    MessageWriter(const MessageWriter&) = delete;
    MessageWriter& operator=(const MessageWriter&) = delete;

    void write(const MessageClass& type, const std::byte* message) {
        writeRequired(type, message);
        // All optional fields are written, also those with empty values, so the count is simply
        // the size of the table.
        number(static_cast<std::uint8_t>(type.optional.size()));
        for (const MessageField& field : type.optional) writeOptional(field, message);
    }

    void writeRequired(const MessageClass& type, const std::byte* message) {
        const MessageField* const end = std::to_address(type.required.end());
        for (const MessageField* field = type.required.data(); field != end; field += field->run) {
            writeValue(*field, message);
        }
    }

private:
    [[gnu::always_inline]] void writeValue(const MessageField& field, const std::byte* message) {
        withValue(field, message, [this](const auto& value) { put(value); });
    }

    void writeOptional(const MessageField& field, const std::byte* message) {
        number(field.tag);
        if ((field.tag & 7) < 4) return writeValue(field, message);
        // Holds the place of the size, which is known only after the value has been written.
        number(std::uint32_t{0});
        // Without this commit, written() would miss the bytes still pending and begin would be too
        // low.
        commit();
        const std::size_t begin = m_to.written().size();
        writeValue(field, message);
        commit();
        // Asked for again, since the value may have made the stream grow and move its bytes. If
        // begin is 20 and 32 bytes are written now, 12 goes to bytes 16 to 19; the size doesn't
        // count itself.
        const auto written = m_to.written();
        store(&written[begin - 4], static_cast<std::uint32_t>(written.size() - begin));
    }

    template <class Type>
    void put(std::span<const Type> values) {
        if constexpr (WireNumber<Type>) {
            // Room for the whole run is taken at once, so three Int32 need one check for 12 bytes.
            std::uint8_t* at = take(values.size() * wireSize<Type>);
            for (const Type& value : values) at = store(at, value);
        } else {
            for (const std::string& text : values) {
                std::uint8_t* const at = store(take(4 + text.size()), static_cast<std::uint32_t>(text.size()));
                std::memcpy(at, text.data(), text.size());
            }
        }
    }
    template <class Type>
    void put(const std::vector<Type>& list) {
        number(static_cast<std::uint32_t>(list.size()));
        put(std::span(list));
    }
    void put(const AnyRecord<const std::byte>& record) { write(record.type, record.object); }
    void put(const AnyRecords<const std::byte>& records) {
        number(static_cast<std::uint32_t>(records.count()));
        records.forEach([&](const std::byte* record) { write(records.type, record); });
    }

    void number(std::unsigned_integral auto number) { store(take(sizeof number), number); }

    template <class Type>
    static std::uint8_t* store(std::uint8_t* at, const Type& value) {
        Bits<Type> bits;
        if constexpr (std::same_as<Type, Int64>) {
            // Only the lowest 64 bits go out; a larger value is cut here.
            bits = value.bits();
        } else {
            bits = std::bit_cast<Bits<Type>>(value);
        }
        bits = ordered<order>(bits);
        std::memcpy(at, &bits, sizeof bits);
        return at + sizeof bits;
    }

    // The bytes given must be filled before the next take, which may commit them and change the
    // room.
    std::uint8_t* take(std::size_t size) {
        if (static_cast<std::size_t>(std::to_address(m_room.end()) - m_at) < size) [[unlikely]]
            grow(size);
        return std::exchange(m_at, m_at + size);
    }
    [[gnu::noinline]] void grow(std::size_t size) {
        // The pending bytes must be committed first, because the old room is given up for the new
        // one.
        commit();
        m_room = m_to.prepare(size);
        m_at = m_room.data();
    }
    void commit() {
        m_to.commit(m_at - m_room.data());
        // The room now begins at m_at, so a second commit adds nothing. After 10 of 64 bytes, 10
        // are committed and 54 stay usable.
        m_room = m_room.subspan(m_at - m_room.data());
    }

    ByteStream& m_to;
    std::span<std::uint8_t> m_room;  // what the stream has prepared
    std::uint8_t* m_at;
};

}  // namespace marovell
