/*
 * Walks a message by its field table and appends names and values to a string for reading. Fields
 * with a value of their own are written at once, while lists and records call add again for what
 * they hold. Values of secret fields are replaced by a mask on the way.
 */
#pragma once

#include "base/NumberText.h"
#include "protocol/FieldValue.h"

namespace marovell {

// Adds messages to a text, in a form like JSON but without escapes.
class MessageText {
public:
    // Keeps a reference, so the text must outlive this object; what it holds already stays in
    // front.
    explicit MessageText(std::string& to) : m_to(to) {}

    void add(const MessageClass& type, const std::byte* message) {
        // Serves as opening bracket and separator in one: the first exchange gives the bracket,
        // later ones a comma. If it is still the bracket at the end, nothing was written and the
        // empty pair is added whole. The lists below do the same.
        char before = '{';
        for (const auto fields : {type.required, type.optional}) {
            for (const MessageField& field : fields) {
                m_to += std::exchange(before, ',');
                quote(field.name);
                m_to += ':';
                withValue(field, message, [&](const auto& value) { add(field, value); });
            }
        }
        m_to += before == '{' ? "{}" : "}";
    }

private:
    template <class Type>
    void add(const MessageField& field, std::span<const Type> run) {
        // Every field of a run is visited by itself, so only the first value is looked at. A
        // secret number counts as empty when it is 0.
        if (field.secret) {
            quote(mask(field, run.front() == Type()));
        } else {
            add(run.front());
        }
    }
    template <class Type>
    void add(const MessageField&, const std::vector<Type>& list) {
        char before = '[';
        for (const Type& value : list) {
            m_to += std::exchange(before, ',');
            add(value);
        }
        m_to += before == '[' ? "[]" : "]";
    }
    void add(const MessageField&, const AnyRecord<const std::byte>& record) { add(record.type, record.object); }
    void add(const MessageField&, const AnyRecords<const std::byte>& records) {
        char before = '[';
        records.forEach([&](const std::byte* record) {
            m_to += std::exchange(before, ',');
            add(records.type, record);
        });
        m_to += before == '[' ? "[]" : "]";
    }

    // Of a password the log doesn't even tell whether there is one.
    static std::string_view mask(const MessageField& field, bool empty) {
        // The ending is compared with its case, so a secret field named userPwd always gets the
        // same eight stars, while one named token shows "" when empty and "***" otherwise.
        if (std::string_view(field.name).ends_with("Pwd")) return "********";
        return empty ? "" : "***";
    }

    void add(const std::string& text) { quote(text); }
    void add(const Int64& number) { m_to += number.toString(); }
    template <class Number>
        requires std::is_arithmetic_v<Number>
    void add(Number number) {
        // bool is arithmetic too and would otherwise be written as a number.
        if constexpr (std::same_as<Number, bool>) {
            m_to += number ? "true" : "false";
        } else {
            m_to += numberText(number);
        }
    }
    void quote(std::string_view text) { ((m_to += '"') += text) += '"'; }

    std::string& m_to;
};

}  // namespace marovell
