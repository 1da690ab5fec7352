#include "base/CDebug.h"

#include <array>
#include <cstdio>

#include "base/CSocketManager.h"
#include "platform/Loop.h"

namespace marovell {
namespace {

struct Tag {
    std::string_view name;
    std::uint32_t colour;
};

constexpr std::array tags{
    Tag{"PACKET_MSGID", 0xFFFFFF},
    Tag{"PACKET_SEND", 0x9E7BFF},
    Tag{"PACKET_RECV", 0xF535AA},
    Tag{"PACKET_RECV_FIRST", 0x3CBFFF},
    Tag{"ERROR", 0xEB4035},
    Tag{"ASSERT", 0xFF0000},
    Tag{"SUCCESS", 0x6698FF},
    Tag{"COMMAND", 0x737CA1},
    Tag{"SECURE1", 0x307D7E},
    Tag{"SECURE2", 0x347235},
    Tag{"SECURE3", 0xD4A017},
    Tag{"LOG1", 0x307D7E},
    Tag{"LOG2", 0x347235},
    Tag{"LOG3", 0xD4A017},
    Tag{"LOG4", 0x7F7F7F},
    Tag{"LOG5", 0xFF0000},
    Tag{"LOG6", 0xFFFFFF},
    Tag{"LOG7", 0xFFFFFF},
    Tag{"LOG8", 0xFF0000},
    Tag{"LOG_EXCEPTION", 0xFFC90E},
};

// The local time, as in 09:05:03.007.
std::string timeStamp() {
    const Loop& loop = World::current().loop();
    const Duration date = loop.date();
    const std::chrono::hh_mm_ss time(
        std::chrono::floor<std::chrono::milliseconds>((date + loop.zoneOffset(date)) % std::chrono::days(1)));
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d.%03d", static_cast<int>(time.hours().count()),
                  static_cast<int>(time.minutes().count()), static_cast<int>(time.seconds().count()),
                  static_cast<int>(time.subseconds().count()));
    return text;
}

}  // namespace

bool CDebug::logandtimeandtrace(std::string_view line, std::uint32_t colour) {
    return s_bLogUsed && log(timeStamp().append(": ").append(line), colour);
}

bool CDebug::log(std::string_view line, std::uint32_t colour) {
    return s_bLogUsed && send("debug", line, colour);
}

void CDebug::join(std::initializer_list<std::string> values) {
    std::uint32_t colour = white;
    auto value = values.begin();
    if (value != values.end()) {
        const auto tag = std::ranges::find(tags, *value, &Tag::name);
        if (tag != tags.end()) {
            colour = tag->colour;
            ++value;
        }
    }
    std::string line;
    for (; value != values.end(); ++value) line += *value;
    logandtimeandtrace(line, colour);
}

bool CDebug::connected() const {
    return viewer || CSocketManager::getInstance().gs_bConnected();
}

bool CDebug::send(std::string_view operation, std::string_view line, std::uint32_t colour) {
    if (viewer) return viewer(operation, password, line, colour);
    CSocketManager::getInstance().DebugLogMessage(line, colour);
    return true;
}

}  // namespace marovell
