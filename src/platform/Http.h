#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/Loop.h"

namespace marovell {

using Fields = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    std::string method = "GET";  // GET, POST or DELETE
    std::string url;
    Fields form;     // sent in this order: in the body of a POST, else behind the url
    Fields headers;
    std::string body;  // sent as it is when there is no form
};

struct HttpAnswer {
    int status = 0;      // 0 when no answer came
    std::string error;   // why none came: refused, timed out, not trusted
    std::string body;
    Fields headers;

    bool arrived() const { return status != 0; }
    bool ok() const { return status >= 200 && status < 300; }
};

// Sends HTTP requests for one owner, one at a time: a new request replaces the one before, whose answer is never told.
// `https` is always verified.
class HttpLoader : public Owner {
public:
    virtual void load(HttpRequest request, Callback<void(const HttpAnswer&)> done) = 0;
    virtual void cancel() = 0;
};

// HTTP for one world: real, or in memory between the worlds of a test.
class Http {
public:
    virtual ~Http() = default;
    virtual std::shared_ptr<HttpLoader> loader() = 0;
};

}  // namespace marovell
