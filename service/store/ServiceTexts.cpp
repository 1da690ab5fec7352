/*
 * Parses a CSV file into memory on construction, one record for each number with a text for each
 * language. The static functions reach the instance that World holds through find(), pick the
 * column of a language and fill the gaps of its text.
 */
#include "service/store/ServiceTexts.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "base/TextParts.h"
#include "platform/Platform.h"
#include "platform/World.h"
#include "platform/storage/Files.h"

namespace marovell {
namespace {

// Their order has to match the file's columns after the number. The first is what an unknown
// language falls back to.
constexpr std::string_view languages[] = {"en", "ko", "fr", "de", "it"};  // the columns of the table

std::size_t columnOf(std::string_view language) {
    const auto known = std::ranges::find(languages, language);
    return known == std::end(languages) ? 0 : std::size_t(known - languages);
}

std::string filled(std::string text, const ServiceTexts::Values& values) {
    for (const auto& [gap, value] : values) text = withFirstReplaced(text, "#" + std::string(gap) + "#", value);
    return text;
}

}  // namespace

ServiceTexts::ServiceTexts() {
    const Files& files = World::current().platform().files;
    std::vector<std::string> record(1);
    bool isQuoted = false;
    for (const char letter : files.read(files.programFolder / "practice/service.csv").value_or("")) {
        if (letter == '"') {
            // Quotes only switch: commas and line breaks between them belong to the text, and the
            // quotes themselves are dropped.
            isQuoted = !isQuoted;
        } else if (isQuoted || (letter != ',' && letter != '\r' && letter != '\n')) {
            record.back() += letter;
        } else if (letter == ',') {
            record.emplace_back();
        } else if (letter == '\n') {
            // A record is stored only at its line feed, so the last line needs one too.
            m_texts[record.front()].assign(record.begin() + 1, record.end());
            record.assign(1, "");
        }
    }
}

const std::vector<std::string>& ServiceTexts::find(int number) {
    const auto& texts = World::current().single<ServiceTexts>().m_texts;
    const auto found = texts.find(std::to_string(number));
    if (found == texts.end()) throw std::runtime_error("the service has no text " + std::to_string(number));
    return found->second;
}

std::string ServiceTexts::in(std::string_view language, int number, const Values& values) {
    return filled(find(number).at(columnOf(language)), values);
}

std::string ServiceTexts::inAllLanguages(int number, const Values& values) {
    nlohmann::json texts;
    for (const std::string_view language : languages) {
        texts[language == "en" ? "default" : std::string(language)] = in(language, number, values);
    }
    return texts.dump();
}

std::string ServiceTexts::preferred(std::string_view wanted) {
    for (const std::string& one : partsOf(wanted, ", ")) {
        // Both "fr-CH" and "fr;q=0.9" become "fr". The weights aren't compared: the order of the
        // list decides.
        const std::string language = one.substr(0, one.find_first_of("-;"));
        if (std::ranges::count(languages, language) > 0) return language;
    }
    return std::string(languages[0]);
}

}  // namespace marovell
