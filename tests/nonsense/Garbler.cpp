/*
 * Copies, learns from, spoils and invents messages by walking the tables of their fields. The
 * learned numbers and texts are kept by field name, and invent draws on them first, with odd
 * values where a name has had none. The garbling gathers every value and list of a message and
 * spoils one of them. All choices come from the shared Dice, so the order of the draws is part of
 * what a seed repeats.
 */
#include "nonsense/Garbler.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <numeric>

#include "protocol/ByteStream.h"

namespace marovell {
namespace {

template <class Number>
using Limits = std::numeric_limits<Number>;

// The edges of seats, totals, cards, buttons, results and the types themselves.
// clang-format off
constexpr std::int64_t oddNumbers[] = {
    -1, -2, -100, 10, 20, 21, 22, 48, 49, 50, 52, 53, 99, 100, 101, 105, 111, 115, 121, 122, 131, 132, 133, 134, 135, 136,
    137, 138, 139, 140, 141, 200, 255, 302, 404, 999, 1000, 2002, 12005, 65536, 1'000'000, 999'999'999'999'999,
    Limits<std::int32_t>::max(), Limits<std::int32_t>::min(), Limits<std::uint32_t>::max(),
    Limits<std::int64_t>::max(), Limits<std::int64_t>::min()};

constexpr std::string_view oddTexts[] = {
    "", " ", "0", "7", "-1", "99999999999999999999999", "1e999", "nobody", "\xff\xfe\xf0", "한\n글\n", "%s {0} $1 <b>",
    "../../x", "/emoti/", "/emoti/1", "/emoti/-1", "/emoti/999", "/emoti/99999999999", "i_ticket_round_las"};
// clang-format on

constexpr std::size_t smallNumbers = 8;  // seats and hands that exist, and the first that don't
constexpr std::size_t longText = 3000;
constexpr std::size_t longLists[] = {2, 3, 4, 6, 12, 40};
constexpr std::size_t longestInventedList = 4;

// Brings Int64 and the built-in integers to one type, so that m_numbers can hold both.
std::int64_t numberOf(const Int64& value) {
    return value.bits();
}
std::int64_t numberOf(std::integral auto value) {
    return value;
}

// The message must be of a kind in the catalogue, since the result of the search is used without a
// check. The record refers to the message's own memory and is valid only as long as the message.
AnyRecord<std::byte> recordOf(IKivMsg& message) {
    const auto type = std::ranges::find(messageCatalogue(), message.GetMessageID(), &MessageClass::msgid);
    return {**type, reinterpret_cast<std::byte*>(&message)};
}

// Goes through the wire format, so nested records and lists are copied too and nothing is shared
// between the two messages.
void copyInto(IKivMsg& empty, const IKivMsg& message) {
    ByteStream bytes;
    message.Save(bytes);
    empty.Load(bytes);
}

}  // namespace

std::unique_ptr<IKivMsg> Garbler::copy(const IKivMsg& message) {
    auto other = message.NewInstance();
    copyInto(*other, message);
    return other;
}

// A list of records is visited before its elements are walked. A visitor may thus resize it, and
// the walk then goes through the new elements. A single record isn't visited itself, only its
// fields are.
void Garbler::walk(Record record, auto&& visit) {
    for (const auto fields : {record.type.required, record.type.optional}) {
        for (const MessageField& field : fields) {
            withValue(field, record.object, [&]<class Value>(Value&& value) -> void {
                if constexpr (std::same_as<Value, Record>) {
                    walk(value, visit);
                } else if constexpr (std::same_as<Value, Records>) {
                    visit(field.name, value);
                    // forEach gives out const pointers, but the records lie in a message that the
                    // caller may change.
                    value.forEach([&](const std::byte* at) { walk({value.type, const_cast<std::byte*>(at)}, visit); });
                } else if constexpr (requires { value.clear(); }) {
                    visit(field.name, value);
                } else {
                    visit(field.name, value.front());
                }
            });
        }
    }
}

void Garbler::learn(const IKivMsg& message) {
    const auto note = [this]<class Value>(std::string_view name, const Value& value) {
        if constexpr (std::same_as<Value, std::string>) m_texts[name].push_back(value);
        if constexpr (std::integral<Value> || std::same_as<Value, Int64>) m_numbers[name].push_back(numberOf(value));
    };
    // walk needs a record that can be written to, hence the copy of the const message.
    walk(recordOf(*copy(message)), [&](std::string_view name, const auto& value) {
        note(name, value);
        // The elements of a list are noted under the name of the list. Strings can be iterated
        // too, and are kept out by c_str so that they aren't taken apart into characters.
        if constexpr (requires { value.begin(); } && !requires { value.c_str(); }) {
            for (const auto& element : value) note(name, element);
        }
    });
}

void Garbler::garble(IKivMsg& message) {
    // The changes are only gathered during the walk and one is made afterwards, because a spoiled
    // list may move or drop the memory that is being walked.
    std::vector<std::function<void()>> changes;
    walk(recordOf(message), [&]<class Value>(std::string_view, Value& value) {
        if constexpr (std::same_as<Value, Records>) {
            // Records is a handle that walk passes along, so it is captured by value; the other
            // values lie in the message itself and can be captured by reference.
            changes.push_back([this, value] { spoil(value); });
        } else {
            changes.push_back([this, &value] { spoil(value); });
        }
    });
    if (!changes.empty()) m_dice.oneOf(changes)();
}

std::unique_ptr<IKivMsg> Garbler::invent(const MessageClass& type) {
    auto message = type.create();
    walk(recordOf(*message), [this](std::string_view name, auto& value) { fill(name, value); });
    return message;
}

template <class Value>
void Garbler::fill(std::string_view name, Value& value) {
    const auto& heard = m_numbers[name];
    value = static_cast<Value>(heard.empty() ? oddNumber(0) : m_dice.oneOf(heard));
}

template <class Value>
void Garbler::fill(std::string_view name, std::vector<Value>& list) {
    list.resize(m_dice.below(longestInventedList + 1));
    for (Value& element : list) fill(name, element);
}

void Garbler::fill(std::string_view name, std::string& text) {
    const auto& heard = m_texts[name];
    heard.empty() ? spoil(text) : void(text = m_dice.oneOf(heard));
}

// Sets only the length, 0 to 4. The walk that called this goes into the new records next and fills
// their fields.
void Garbler::fill(std::string_view, Records records) {
    records.vector.resize(records.object, m_dice.below(longestInventedList + 1));
}

template <class Value>
void Garbler::spoil(Value& value) {
    if constexpr (std::same_as<Value, bool>) {
        value = !value;
    } else if constexpr (std::floating_point<Value>) {
        constexpr Value odd[] = {-1, 0, Limits<Value>::max(), Limits<Value>::infinity(), Limits<Value>::quiet_NaN()};
        value = m_dice.oneOf(odd);
    } else {
        value = static_cast<Value>(oddNumber(numberOf(value)));
    }
}

template <class Value>
void Garbler::spoil(std::vector<Value>& list) {
    // An empty list gets one spoiled element, as there is nothing to reorder and oddOrder can't
    // draw from a count of 0.
    if (list.empty() || m_dice.happens(0.6)) return spoil(list.empty() ? list.emplace_back() : m_dice.oneOf(list));
    const std::vector<Value> before = std::exchange(list, {});
    for (const std::size_t index : oddOrder(before.size())) list.push_back(before[index]);
}

void Garbler::spoil(std::string& text) {
    // Any text may become the id of a player heard before, whatever its field is for.
    const auto& players = m_texts["strPlayerId"];
    if (!players.empty() && m_dice.happens(0.4)) {
        text = m_dice.oneOf(players);
    } else {
        text = m_dice.happens(0.05) ? std::string(longText, 'W') : std::string(m_dice.oneOf(oddTexts));
    }
}

void Garbler::spoil(Records records) {
    // The records are copied out first because the resizing below discards them. An empty list
    // always gets an invented record, so the count for oddOrder is at least 1.
    std::vector<std::unique_ptr<IKivMsg>> before;
    records.forEach([&](const std::byte* at) { before.push_back(copy(*reinterpret_cast<const IKivMsg*>(at))); });
    if (before.empty() || m_dice.happens(0.3)) before.push_back(invent(records.type));
    const std::vector<std::size_t> order = oddOrder(before.size());
    // Emptied before it grows, so that each record is newly made when copyInto loads into it.
    records.vector.resize(records.object, 0);
    std::byte* at = records.vector.resize(records.object, order.size());
    for (const std::size_t index : order) {
        copyInto(*reinterpret_cast<IKivMsg*>(at), *before[index]);
        at += records.vector.recordSize;
    }
}

// Of all draws, 40% give 0 to 7, 48% come from the table (0.8 of the other 60%), and 12% lie near
// the present value.
std::int64_t Garbler::oddNumber(std::int64_t near) {
    if (m_dice.happens(0.4)) return std::int64_t(m_dice.below(smallNumbers));
    if (m_dice.happens(0.8)) return m_dice.oneOf(oddNumbers);
    // Unsigned, since the steps may overflow at the edges, and there they wrap around. From 50
    // come 51, 49, -50 and 50000.
    const auto bits = std::uint64_t(near);
    const std::uint64_t neighbours[] = {bits + 1, bits - 1, 0 - bits, bits * 1000};
    return std::int64_t(m_dice.oneOf(neighbours));
}

// The list ends early, or has its elements any number of times and in any order.
std::vector<std::size_t> Garbler::oddOrder(std::size_t count) {
    // The count must not be 0. With a count of 3, a cut list keeps the first 0, 1 or 2 elements in
    // order, and an uncut one may become six indices such as 2, 0, 0, 1, 2, 1.
    const bool isCut = m_dice.happens(0.5);
    std::vector<std::size_t> order(isCut ? m_dice.below(count) : m_dice.oneOf(longLists));
    std::iota(order.begin(), order.end(), 0);
    if (!isCut) std::ranges::generate(order, [&] { return m_dice.below(count); });
    return order;
}

}  // namespace marovell
