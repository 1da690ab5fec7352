#pragma once

#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// What a page of the web server answers: an object in JSON. The server isn't strict about kinds, so values are
// converted to the one that is asked for, and a missing value is empty or 0.
class WebAnswer {
public:
    explicit WebAnswer(std::string_view body);

    // False when the answer is broken or holds nothing.
    explicit operator bool() const;

    bool isJson() const;
    bool isNull() const;

    // Whether the page did what it was asked for: it tells the error code 0.
    bool succeeded() const { return text("errorCode") == "0"; }

    bool has(std::string_view key) const;  // whatever its value, but null
    WebAnswer at(std::string_view key) const;
    std::vector<WebAnswer> list(std::string_view key) const;
    std::string text(std::string_view key) const;
    double number(std::string_view key) const;
    int integer(std::string_view key) const;

    std::string json() const;  // all of it

private:
    explicit WebAnswer(std::shared_ptr<const nlohmann::json> value) : m_value(std::move(value)) {}
    const nlohmann::json& value(std::string_view key) const;

    std::shared_ptr<const nlohmann::json> m_value;  // of a part: the whole is kept with it
};

}  // namespace marovell
