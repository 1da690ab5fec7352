#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/Arithmetic.h"
#include "base/NumberText.h"
#include "platform/World.h"

namespace marovell {

struct Pixels;

// The way of every log line out of the game: stamped with the local time and coloured, it goes to the developers' log
// server (see CSocketManager), or to the external viewer of a web build. Nothing is kept, and a line that nobody reads
// is dropped. Code logs with debug(), below.
class CDebug {
public:
    static constexpr std::uint32_t white = 0xFEFEFE, RED = 0xCC0000, GREEN = 0x00CC00, BLUE = 0x6666CC, PINK = 0xCC00CC,
                                   YELLOW = 0xCCCC00, LIGHT_BLUE = 0x00CCCC;

    static CDebug& getInstance() { return World::current().single<CDebug>(); }

    bool s_bLogUsed = false;  // start-up turns logging on

    // Takes the lines of a web build, which must show the viewer its password.
    using Viewer = std::function<bool(std::string_view operation, std::string_view password, std::string_view line,
                                      std::uint32_t colour)>;
    Viewer viewer;
    std::string password;
    bool allowLog = true;  // else the viewer gets nothing

    // Hears errors and warnings, whether or not logging is on: scripts and tests fail by them.
    std::function<void(std::string_view line)> onError;

    // Tells whether a line would reach anybody.
    bool hasReader() const { return s_bLogUsed && connected(); }

    // These tell whether the line was handed on. Errors and warnings go out even while logging is off.
    bool logandtimeandtrace(std::string_view line, std::uint32_t colour = white);
    bool logandtime(std::string_view line, std::uint32_t colour = white) { return logandtimeandtrace(line, colour); }
    bool log(std::string_view line, std::uint32_t colour = white);
    bool error(std::string_view line) { return complain("debugError", line, RED); }
    bool warning(std::string_view line) { return complain("debugWarning", line, YELLOW); }

    // What else a viewer can show, also while logging is off. Of a picture it gets a thumbnail.
    bool clear() { return send("debugClear", "0", 0); }
    bool array(const std::vector<std::string>& values);
    bool object(std::string_view text) { return send("debugObject", text, white); }
    bool memory();
    bool bitmap(const Pixels& picture, std::string_view label = {});
    bool snapshot(const Pixels* stage, std::string_view label = {}) { return stage && bitmap(*stage, label); }

    // Joins values into one line. The first may be a tag, which only chooses the colour.
    void join(std::initializer_list<std::string> values);

private:
    bool connected() const;
    bool complain(std::string_view operation, std::string_view line, std::uint32_t colour);
    bool send(std::string_view operation, std::string_view line, std::uint32_t colour);
};

template <class Value>
std::string logText(const Value& value) {
    if constexpr (std::same_as<Value, bool>) {
        return value ? "true" : "false";
    } else if constexpr (std::is_arithmetic_v<Value>) {
        return numberText(value);
    } else if constexpr (TextLike<Value>) {
        return std::string(std::string_view(value));
    } else if constexpr (requires { value.toJsonString(); }) {
        return value.toJsonString();
    } else {
        return value.toString();
    }
}

template <class First = int, class... Others>
bool isErrorLine(const First& tag = {}, const Others&...) {
    if constexpr (TextLike<First>) return std::string_view(tag) == "ERROR";
    return false;
}

// Logs texts, numbers, messages and whatever has a toString, joined without blanks. They are only turned into text when
// somebody reads the log. No value may show a password, a token or a key.
//
//     debug("LOG1", "entering table ", tableId);
template <class... Values>
void debug(const Values&... values) {
    CDebug& log = CDebug::getInstance();
    if (log.hasReader() || (log.onError && isErrorLine(values...))) log.join({logText(values)...});
}

}  // namespace marovell
