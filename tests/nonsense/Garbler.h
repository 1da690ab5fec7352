#pragma once

#include <map>

#include "nonsense/Dice.h"
#include "protocol/FieldValue.h"
#include "protocol/IKivMsg.h"

namespace marovell {

// Makes nonsense of messages, which stay well-formed. It knows no message by name and works from the tables of their
// fields, so it covers whatever the schema files declare. What it has heard in real messages lets it name real players
// and seats, which get further into the client than values out of the blue.
class Garbler {
public:
    explicit Garbler(Dice& dice) : m_dice(dice) {}

    static std::unique_ptr<IKivMsg> copy(const IKivMsg& message);

    void learn(const IKivMsg& message);
    void garble(IKivMsg& message);  // changes one value or one list, however deep it lies
    std::unique_ptr<IKivMsg> invent(const MessageClass& type);

private:
    using Record = AnyRecord<std::byte>;
    using Records = AnyRecords<std::byte>;

    // Calls a function with the name and the value of each field, and then goes into the records that it has.
    static void walk(Record record, auto&& visit);

    // What a field of that name has had, or might have.
    template <class Value>
    void fill(std::string_view name, Value& value);
    template <class Value>
    void fill(std::string_view name, std::vector<Value>& list);
    void fill(std::string_view name, std::string& text);
    void fill(std::string_view name, Records records);

    template <class Value>
    void spoil(Value& value);
    template <class Value>
    void spoil(std::vector<Value>& list);
    void spoil(std::string& text);
    void spoil(Records records);

    std::int64_t oddNumber(std::int64_t near);
    std::vector<std::size_t> oddOrder(std::size_t count);  // indices into a list of so many

    Dice& m_dice;
    std::map<std::string_view, std::vector<std::int64_t>> m_numbers;  // by the names of their fields
    std::map<std::string_view, std::vector<std::string>> m_texts;
};

}  // namespace marovell
