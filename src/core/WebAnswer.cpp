/*
 * Parses a body once and gives lenient, typed access to its values. Each reader goes through
 * value(), which answers a shared null for a missing key, so the conversions need no check of
 * their own. Parts made by at() and list() share ownership of the whole document and point into
 * it, so they may outlive the WebAnswer they came from.
 */
#include "core/WebAnswer.h"

#include <cstdlib>
#include <nlohmann/json.hpp>

#include "base/NumberText.h"
#include "core/CRandomNum.h"
#include "core/Json.h"

namespace marovell {

WebAnswer::WebAnswer(std::string_view body) : m_value(std::make_shared<const nlohmann::json>(parseJson(body))) {}

WebAnswer::operator bool() const {
    return m_value->is_object() && !m_value->empty();
}

bool WebAnswer::isJson() const {
    return !m_value->is_discarded();
}

bool WebAnswer::isNull() const {
    return m_value->is_null();
}

std::string WebAnswer::json() const {
    return m_value->dump();
}

const nlohmann::json& WebAnswer::value(std::string_view key) const {
    // Static because callers keep the reference, and at() even its address.
    static const nlohmann::json none;
    if (!m_value->is_object()) return none;
    const auto found = m_value->find(key);
    return found == m_value->end() ? none : *found;
}

bool WebAnswer::has(std::string_view key) const {
    return !value(key).is_null();
}

WebAnswer WebAnswer::at(std::string_view key) const {
    // For a missing key the part is null: it tests false, and its own readers give empty texts and
    // 0.
    return WebAnswer({m_value, &value(key)});
}

std::vector<WebAnswer> WebAnswer::list(std::string_view key) const {
    std::vector<WebAnswer> parts;
    const auto& value = this->value(key);
    if (!value.is_array()) return parts;
    for (const auto& entry : value) parts.push_back(WebAnswer({m_value, &entry}));
    return parts;
}

std::string WebAnswer::text(std::string_view key) const {
    const auto& value = this->value(key);
    // Strings are returned bare, as dump() would put quotes around them. Whole numbers do go
    // through dump(), so 0 and "0" both read as "0", which succeeded() relies on.
    if (value.is_string()) return value.get<std::string>();
    if (value.is_number_float()) return numberText(value.get<double>());
    return value.is_null() ? std::string() : value.dump();
}

double WebAnswer::number(std::string_view key) const {
    const auto& value = this->value(key);
    if (value.is_number()) return value.get<double>();
    if (value.is_boolean()) return value.get<bool>();
    // Reads the leading number of a string: "12px" gives 12, and "" or "abc" gives 0.
    return value.is_string() ? std::strtod(value.get_ref<const std::string&>().c_str(), nullptr) : 0;
}

int WebAnswer::integer(std::string_view key) const {
    return CRandomNum::wholeNumber(number(key));
}

}  // namespace marovell
