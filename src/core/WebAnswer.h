#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// What a page of the web server answers: an object in JSON. The server isn't strict about kinds, so values are
// converted to the one that is asked for, and a missing value is empty or 0.
class WebAnswer {
public:
    explicit WebAnswer(std::string_view body) : m_value(nlohmann::json::parse(body, nullptr, false)) {}

    // False when the answer is broken or holds nothing.
    explicit operator bool() const { return m_value.is_object() && !m_value.empty(); }

    // Whether the page did what it was asked for: it tells the error code 0.
    bool succeeded() const { return text("errorCode") == "0"; }

    WebAnswer at(std::string_view key) const;
    std::vector<WebAnswer> list(std::string_view key) const;
    std::string text(std::string_view key) const;
    double number(std::string_view key) const;
    int integer(std::string_view key) const;

    std::string json() const { return m_value.dump(); }  // all of it

private:
    WebAnswer() = default;
    const nlohmann::json& value(std::string_view key) const;

    nlohmann::json m_value;
};

}  // namespace marovell
