/*
 * Fills message objects from a range of bytes, led by the field tables of their classes. A body is
 * its required fields in table order, one byte with the number of optional fields, and then those
 * fields, each behind a tag. withValue turns a field into a typed value and the matching get reads
 * it; records go back to read, so nesting follows by recursion. The reader only moves its own
 * pointer, and the caller learns from left() how much was used. After a failure, what was read so
 * far stays in the message.
 */
#pragma once

#include "protocol/ByteStream.h"
#include "protocol/FieldValue.h"

namespace marovell {

// Reads messages from bytes. Everything gives false when the bytes run short.
template <std::endian order>
class MessageReader {
public:
    // The bytes aren't copied and must outlive the reader.
    explicit MessageReader(Bytes from) : m_at(from.data()), m_end(from.data() + from.size()) {}

    std::size_t left() const { return m_end - m_at; }

    bool read(const MessageClass& type, std::byte* message) {
        // The count byte is required even of a class without optional fields; a body that ends
        // before it is refused.
        if (!readRequired(type, message) || left() == 0) return false;
        const auto count = static_cast<std::int8_t>(*m_at++);
        return count == 0 || readOptional(type, message, count);
    }

    bool readRequired(const MessageClass& type, std::byte* message) {
        const MessageField* const end = std::to_address(type.required.end());
        // One readValue takes a whole run. If three Int32 lie side by side, the first has run 3,
        // and the next step goes three entries on.
        for (const MessageField* field = type.required.data(); field != end; field += field->run) {
            if (!readValue(*field, message)) return false;
        }
        return true;
    }

private:
    [[gnu::always_inline]] bool readValue(const MessageField& field, std::byte* message) {
        return withValue(field, message, [this](auto&& value) { return get(value); });
    }

    // No message has more than 127 optional fields: one with a negative count is broken.
    [[gnu::noinline]] bool readOptional(const MessageClass& type, std::byte* message, int count) {
        for (; count > 0; --count) {
            std::uint16_t tag;
            if (!number(tag)) return false;
            // Only the key is compared. Tag 26 is key 3 with size code 2, so if no field has key
            // 3, its 4 bytes are skipped and reading goes on with the next tag.
            const auto field =
                std::ranges::find(type.optional, tag >> 3, [](const MessageField& known) { return known.tag >> 3; });
            if (!(field == type.optional.end() ? skip(tag & 7) : readOptionalValue(*field, message))) return false;
        }
        // A negative count never enters the loop and gives false here.
        return count == 0;
    }
    bool readOptionalValue(const MessageField& field, std::byte* message) {
        std::uint32_t size;
        // The size in front is only read past, because strings, lists and records tell their own
        // end.
        return ((field.tag & 7) < 4 || number(size)) && readValue(field, message);
    }
    // Codes 0 to 3 stand for 1, 2, 4 and 8 bytes, 4 for a size in front of the value, the others for nothing.
    bool skip(int code) {
        std::uint32_t size = code < 4 ? 1 << code : 0;
        // left() is asked after the size was read, so it counts just the bytes behind it.
        if ((code == 4 && !number(size)) || left() < size) return false;
        m_at += size;
        return true;
    }

    template <class Type>
    bool get(std::span<Type> values) {
        if constexpr (WireNumber<Type>) {
            // The bounds are checked once for the whole run. With 10 bytes left for three Int32,
            // two are stored and the result is false.
            const std::size_t count = std::min(values.size(), left() / wireSize<Type>);
            const std::uint8_t* at = m_at;
            for (Type& value : values.first(count)) at = load(at, value);
            m_at = at;
            return count == values.size();
        } else {
            return std::ranges::all_of(values, [this](std::string& text) { return get(text); });
        }
    }
    bool get(std::string& text) {
        std::uint32_t size;
        if (!number(size) || left() < size) return false;
        // A text is replaced, while the lists below are added to.
        text.clear();
        text.append(reinterpret_cast<const char*>(m_at), size);
        m_at += size;
        return true;
    }

    // A list makes room only for as many elements as the bytes can hold, whatever count they tell.
    template <class Type>
    bool get(std::vector<Type>& list) {
        std::int32_t count;
        if (!number(count)) return false;
        // A count of zero or less is an empty list, not an error.
        if (count <= 0) return true;
        const std::size_t before = list.size();
        if constexpr (WireNumber<Type>) {
            // If a list tells 1000 Int32 but 12 bytes are left, it grows by 3, reads them and
            // gives false.
            const std::size_t fit = std::min<std::size_t>(count, left() / wireSize<Type>);
            list.resize(before + fit);
            get(std::span(list).subspan(before));
            return fit == static_cast<std::size_t>(count);
        } else {
            // A text takes at least the 4 bytes of its size, so this bounds the reserve. Each text
            // still checks its own bytes.
            list.reserve(before + std::min<std::size_t>(count, left() / 4));
            for (std::string text; count > 0; --count) {
                if (!get(text)) return false;
                list.push_back(std::move(text));
            }
            return true;
        }
    }
    bool get(const AnyRecord<std::byte>& record) { return read(record.type, record.object); }
    bool get(const AnyRecords<std::byte>& records) {
        std::int32_t count;
        if (!number(count)) return false;
        if (count <= 0) return true;
        const std::size_t size = records.vector.recordSize;
        const std::size_t before = records.count();
        // shortest is the divisor and must not be 0. Longer records may still run short, which the
        // loop finds out.
        const std::size_t fit = std::min<std::size_t>(count, left() / records.type.shortest);
        // Resizing can move the records, so the address is taken from its result, behind the
        // elements that were there before.
        std::byte* record = records.vector.resize(records.object, before + fit) + before * size;
        for (std::size_t i = 0; i < fit; ++i, record += size) {
            if (read(records.type, record)) continue;
            // Drops the record that failed and the untouched ones after it: if the third of five
            // fails, the two complete ones stay.
            records.vector.resize(records.object, before + i);
            return false;
        }
        return fit == static_cast<std::size_t>(count);
    }

    template <std::integral Number>
    bool number(Number& number) {
        if (left() < sizeof number) return false;
        m_at = load(m_at, number);
        return true;
    }
    // Checks no bounds; callers make sure that the bytes are there. memcpy is used because the
    // bytes may lie at any address.
    template <class Type>
    static const std::uint8_t* load(const std::uint8_t* at, Type& value) {
        Bits<Type> bits;
        std::memcpy(&bits, at, sizeof bits);
        bits = ordered<order>(bits);
        if constexpr (std::same_as<Type, Int64>) {
            value.bits(bits);
        } else if constexpr (std::same_as<Type, bool>) {
            // Any byte but 0 is true; a bool made straight from the bits of a 2 would not be a
            // valid one.
            value = bits != 0;
        } else {
            value = std::bit_cast<Type>(bits);
        }
        return at + sizeof bits;
    }

    const std::uint8_t* m_at;
    const std::uint8_t* m_end;
};

}  // namespace marovell
