/*
 * Turns a message of the web server into the words of a notice: it chooses the language, splits
 * the text at its opening braces, and puts the two times from GMT into the device's time.
 */
#include "startup/login/ServerMessage.h"

#include <array>
#include <charconv>
#include <nlohmann/json.hpp>
#include <optional>
#include <vector>

#include "base/TextParts.h"
#include "core/Json.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {
namespace {

std::string inLanguage(const std::string& message, std::string_view language) {
    const auto texts = parseJson(message);
    if (!texts.is_object()) return message;
    // Only the first two letters count, so "de_DE" looks for "de"; a missing, empty or non-string
    // text falls through to "default".
    for (const std::string_view key : {language.substr(0, 2), std::string_view("default")}) {
        const auto text = texts.find(key);
        if (text != texts.end() && text->is_string() && !text->get_ref<const std::string&>().empty()) return *text;
    }
    return {};
}

// "2026-01-01 18:00:00" in GMT, as the clock on the wall shows it here: "2026-01-01 19:00".
std::optional<std::string> localTime(std::string_view gmt) {
    using namespace std::chrono;
    const auto fields = partsOf(gmt, "-: ");
    if (fields.size() < 6) return {};
    std::array<int, 6> numbers{};
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        const std::string& field = fields[i];
        // Reads the leading digits, so the "00}" left by the split at "{" gives 0. Four characters
        // at most keep a number within 9999; a field without digits stays 0.
        std::from_chars(field.data(), field.data() + std::min<std::size_t>(field.size(), 4), numbers[i]);
    }
    const auto [y, month, day, hour, minute, second] = numbers;
    // Counting on from the first of the month lets numbers that are too large carry over: day 31
    // of April becomes 1 May.
    const sys_days monthStart = year_month_day((year(y) / January + months(month - 1)) / 1);
    const Duration date =
        (monthStart + days(day - 1) + hours(hour) + minutes(minute) + seconds(second)).time_since_epoch();

    // The offset is asked for the date itself, as summer time may make it differ from today's.
    const sys_time<Duration> local(date + World::current().loop().zoneOffset(date));
    const year_month_day localDay(floor<days>(local));
    const hh_mm_ss time(floor<minutes>(local - floor<days>(local)));
    char text[40];
    std::snprintf(text, sizeof text, "%04d-%02u-%02u %02d:%02d", int(localDay.year()), unsigned(localDay.month()),
                  unsigned(localDay.day()), int(time.hours().count()), int(time.minutes().count()));
    return text;
}

}  // namespace

std::string ServerMessage::textOf(const std::string& message, std::string_view language) {
    const std::string text = inLanguage(message, language);
    const auto pieces = partsOf(text, "{");
    // Three pieces are the words and the two times; with fewer, the text is shown as it is. If
    // either time can't be read, only the words are shown.
    if (pieces.size() < 3) return text;
    const auto start = localTime(pieces[1]), end = localTime(pieces[2]);
    return start && end ? pieces[0] + "\n" + *start + "\n~\n" + *end : pieces[0];
}

}  // namespace marovell
