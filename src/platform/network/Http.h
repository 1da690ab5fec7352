#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace marovell {

// Names and values in the order in which they are sent.
using Fields = std::vector<std::pair<std::string, std::string>>;

// The first value of a name, empty when there is none.
std::string valueOf(const Fields& fields, std::string_view name);

// Fields as a url or the body of a POST carries them: "name=J%20Doe&age=40".
std::string encodeForm(const Fields& fields);
Fields decodeForm(std::string_view text);
std::string decodeUrl(const std::string& text);  // "a%20b" as "a b"

// A request as the client sends it and as the server reads it. The server finds the path alone in `url`, and in `form`
// the fields of both url and body. Names of headers arrive in small letters.
struct HttpRequest {
    std::string method = "GET";  // GET, POST or DELETE
    std::string url = {};
    Fields form = {};  // in the body of a POST, else behind the url
    Fields headers = {};
    std::string body = {};                                         // when there is no form in it
    std::chrono::microseconds timeout = std::chrono::seconds(30);  // without any sign of life
};

struct HttpAnswer {
    int status = 0;  // 0 when no answer came
    std::string body = {};
    Fields headers = {};
    std::string error = {};  // why none came: refused, not in time, not trusted

    bool arrived() const { return status != 0; }
    bool ok() const { return status >= 200 && status < 300; }
};

// Answers one request, now or later; only the first answer counts. An answer without a status breaks the connection.
using HttpReply = std::function<void(const HttpAnswer&)>;

}  // namespace marovell
