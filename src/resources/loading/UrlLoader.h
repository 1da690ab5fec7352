#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/network/HttpLoader.h"
#include "platform/storage/FileBytes.h"

namespace marovell {

// Loads what is at an address: on the web, in a folder of the machine ("file:/..."), or delivered with the program
// ("files/main/login/login.png", which may also begin with "/" or "../"). It loads one thing at a time.
class UrlLoader : public Owner {
public:
    // Nothing when it can't be had.
    using Content = std::optional<std::string>;

    void load(const std::string& url, Callback<void(const Content&)> done);

    // Hands the content, if there is one, to a reader on a worker before it is done.
    void load(const std::string& url, std::function<void(const FileBytes&)> read, Task done);

private:
    void onDispose() override { m_http.dispose(); }

    HttpLoader m_http;
};

}  // namespace marovell
