#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

namespace marovell {

// What a notification carries: a record of any type, or nothing. It refers to the sender's own record, so a reader may
// change that record, and nobody may keep the reference: delivery ends before the send returns.
class Body {
public:
    Body(std::nullptr_t = nullptr) {}

    template <class Record>
        requires(!std::is_same_v<std::remove_cvref_t<Record>, Body>)
    Body(Record&& record) : m_record(&record), m_type(&typeid(Record)) {
        static_assert(!std::is_const_v<std::remove_reference_t<Record>>, "readers may change a body: send a copy");
    }

    explicit operator bool() const { return m_record != nullptr; }

    // The record, or nothing when there is none or one of another type.
    template <class Record>
    Record* as() const {
        return m_record && *m_type == typeid(Record) ? static_cast<Record*>(m_record) : nullptr;
    }

private:
    void* m_record = nullptr;
    const std::type_info* m_type = nullptr;
};

// A message between parts of the game that don't know each other: a name, an optional record, and an optional type text
// that tells messages of one name apart.
class Notification {
public:
    explicit Notification(std::string_view name, Body body = nullptr, std::string_view type = {})
        : m_name(name), m_body(body), m_type(type) {}

    const std::string& name() const { return m_name; }
    const std::string& type() const { return m_type; }
    const Body& body() const { return m_body; }

    // The record that the reader counts on; an error when the sender gave none or one of another type.
    template <class Record>
    Record& body() const {
        if (auto* record = m_body.as<Record>()) return *record;
        throw std::logic_error("Notification \"" + m_name + "\" comes without the body " + typeid(Record).name());
    }

private:
    std::string m_name;
    Body m_body;
    std::string m_type;
};

}  // namespace marovell
