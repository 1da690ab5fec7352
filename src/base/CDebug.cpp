/*
 * Builds the debug lines and passes them to one exit, send, which picks the external viewer or the
 * log server's socket. Text from debug() arrives in join, which chooses a colour and goes on
 * through logandtimeandtrace and log; those two stop while s_bLogUsed is off. Errors, warnings,
 * arrays, memory figures and pictures go to send directly, so that switch doesn't hold them back.
 * onError hears its lines before they are sent, whatever becomes of them afterwards.
 */
#include "base/CDebug.h"

#include <malloc.h>

#include <array>
#include <cstdio>

#include "base/CSocketManager.h"
#include "platform/Loop.h"
#include "platform/reader/Pixels.h"
#include "platform/storage/Base64.h"

namespace marovell {
namespace {

struct Tag {
    std::string_view name;
    std::uint32_t colour;
};

// The names are compared whole and in this order. A first value that isn't listed stays in the
// line as ordinary text, in white.
constexpr std::array tags{
    Tag{"PACKET_MSGID", 0xFFFFFF}, Tag{"PACKET_SEND", 0x9E7BFF},
    Tag{"PACKET_RECV", 0xF535AA},  Tag{"PACKET_RECV_FIRST", 0x3CBFFF},
    Tag{"ERROR", 0xEB4035},        Tag{"ASSERT", 0xFF0000},
    Tag{"SUCCESS", 0x6698FF},      Tag{"COMMAND", 0x737CA1},
    Tag{"SECURE1", 0x307D7E},      Tag{"SECURE2", 0x347235},
    Tag{"SECURE3", 0xD4A017},      Tag{"LOG1", 0x307D7E},
    Tag{"LOG2", 0x347235},         Tag{"LOG3", 0xD4A017},
    Tag{"LOG4", 0x7F7F7F},         Tag{"LOG5", 0xFF0000},
    Tag{"LOG6", 0xFFFFFF},         Tag{"LOG7", 0xFFFFFF},
    Tag{"LOG8", 0xFF0000},         Tag{"LOG_EXCEPTION", 0xFFC90E},
};

// The local time, as in 09:05:03.007.
std::string timeStamp() {
    const Loop& loop = World::current().loop();
    const Duration date = loop.date();
    // The remainder by one day leaves the time since local midnight. Rounding down to milliseconds
    // first makes the subseconds a count from 0 to 999, which fits the three digits printed below.
    const std::chrono::hh_mm_ss time(
        std::chrono::floor<std::chrono::milliseconds>((date + loop.zoneOffset(date)) % std::chrono::days(1)));
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d.%03d", static_cast<int>(time.hours().count()),
                  static_cast<int>(time.minutes().count()), static_cast<int>(time.seconds().count()),
                  static_cast<int>(time.subseconds().count()));
    return text;
}

// The picture with 100 pixels on its longer side, each the mean of those that it stands for.
Pixels thumbnail(const Pixels& picture) {
    // The 1 keeps the divisions below from dividing by zero when the picture is empty.
    const int longer = std::max({picture.width, picture.height, 1});
    // A picture of 400x200 becomes 100x50, and a small one of 50x20 grows to 100x40. A very flat
    // one, such as 1000x5, is rounded down to a height of 0.
    Pixels small(picture.width * 100 / longer, picture.height * 100 / longer);
    for (int byte = 0; byte < int(small.bytes.size()); ++byte) {
        const int x = byte / 4 % small.width, y = byte / 4 / small.width;
        // With a longer side of 250, column 1 covers the source columns 2 to 4. When a small
        // picture grows, both ends can fall on the same column, so left + 1 keeps at least one
        // pixel in the box and the divisor above zero.
        const int left = x * longer / 100, right = std::max(left + 1, (x + 1) * longer / 100);
        const int top = y * longer / 100, bottom = std::max(top + 1, (y + 1) * longer / 100);
        int sum = 0;
        for (int row = top; row < bottom; ++row) {
            // The remainder by 4 stays on one channel of the pixel, so the channels are averaged
            // apart from each other.
            for (int at = left; at < right; ++at) sum += picture.bytes[(row * picture.width + at) * 4 + byte % 4];
        }
        small.bytes[byte] = std::uint8_t(sum / ((right - left) * (bottom - top)));
    }
    return small;
}

}  // namespace

bool CDebug::logandtimeandtrace(std::string_view line, std::uint32_t colour) {
    // The switch is tested first, so no time stamp is made while logging is off.
    return s_bLogUsed && log(timeStamp().append(": ").append(line), colour);
}

bool CDebug::log(std::string_view line, std::uint32_t colour) {
    return s_bLogUsed && send("debug", line, colour);
}

void CDebug::join(std::initializer_list<std::string> values) {
    std::uint32_t colour = white;
    auto value = values.begin();
    if (value != values.end()) {
        // A tag that is found is taken out of the line; its colour is what remains of it.
        const auto tag = std::ranges::find(tags, *value, &Tag::name);
        if (tag != tags.end()) {
            colour = tag->colour;
            ++value;
        }
    }
    std::string line;
    for (; value != values.end(); ++value) line += *value;
    // The line goes to onError without tag and time stamp, and before the check of s_bLogUsed, so
    // it is heard while logging is off. The size is tested because an empty list has no first
    // value to look at.
    if (onError && values.size() > 0 && isErrorLine(*values.begin())) onError(line);
    logandtimeandtrace(line, colour);
}

bool CDebug::array(const std::vector<std::string>& values) {
    std::string line;
    // Comparing addresses rather than texts finds the first element even among equal ones: two
    // values "a" give "a,a".
    for (const std::string& value : values) line.append(&value == values.data() ? "" : ",").append(value);
    return send("debugArray", line, white);
}

bool CDebug::memory() {
    const struct mallinfo2 heap = mallinfo2();
    // Adds the bytes in use in the allocator's arenas to those in blocks that were mapped on their
    // own, since the first figure leaves out the large blocks.
    return send("debugMemory", std::to_string(heap.uordblks + heap.hblkhd), white);
}

// As "LABEL WIDTHxHEIGHT PIXELS", the pixels in Base64.
bool CDebug::bitmap(const Pixels& picture, std::string_view label) {
    const Pixels small = thumbnail(picture);
    const std::string bounds = std::to_string(small.width) + "x" + std::to_string(small.height);
    const std::string bytes(small.bytes.begin(), small.bytes.end());
    // The label keeps its place even when it is empty; the line then begins with a blank.
    return send("debugBitmapData", std::string(label) + " " + bounds + " " + encodeBase64(bytes), white);
}

bool CDebug::complain(std::string_view operation, std::string_view line, std::uint32_t colour) {
    if (onError) onError(line);
    return send(operation, line, colour);
}

bool CDebug::connected() const {
    return viewer || CSocketManager::getInstance().gs_bConnected();
}

bool CDebug::send(std::string_view operation, std::string_view line, std::uint32_t colour) {
    // Once a viewer is set, the socket is not used, even when allowLog is off and the line goes
    // nowhere.
    if (viewer) return allowLog && viewer(operation, password, line, colour);
    // The operation is not passed on here, so the log server gets an error as a plain line in its
    // colour. The result true means handed on, not delivered.
    CSocketManager::getInstance().DebugLogMessage(line, colour);
    return true;
}

}  // namespace marovell
