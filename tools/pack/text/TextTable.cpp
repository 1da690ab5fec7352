/*
 * Turns the readable text source into CSV. makeTextTable gathers the lines of one key in texts
 * until an empty line, then csvRecord checks all languages and writes them in the order of the
 * columns. The first fault raises a Problem, so a table is returned only when all its texts have
 * passed.
 */
#include "pack/text/TextTable.h"

#include <algorithm>
#include <map>
#include <set>
#include <sstream>

#include "pack/Problem.h"

namespace marovell::pack {

namespace {

// Begins with the UTF-8 byte order mark. Its nine commas match those of a record: five before the
// texts and four for the empty columns at the end.
constexpr std::string_view header = "\xEF\xBB\xBFKey,Default,ko,fr,de,it,,,,\r\n";

using Texts = std::map<std::string, std::string>;

std::string readText(std::string text) {
    for (auto at = text.find("\\n"); at != text.npos; at = text.find("\\n", at)) text.replace(at, 2, 1, '\n');
    // The size check keeps a lone quote from counting as both ends.
    if (text.size() > 1 && text.front() == '"' && text.back() == '"') text = text.substr(1, text.size() - 2);
    return text;
}

// The game's reader cuts at commas and takes blanks off the ends, but not within quotes; it knows no quotes in a text.
std::string cell(const std::string& text) {
    constexpr std::string_view blanks = " \t\n,";
    // front and back need a text that isn't empty, which csvRecord checks before. Blanks matter
    // only at the ends, commas and line breaks anywhere: "Yes, sir" gets quotes, "Yes sir"
    // doesn't.
    const bool isEnclosed = text.find_first_of(",\n") != text.npos || blanks.find(text.front()) != blanks.npos ||
                            blanks.find(text.back()) != blanks.npos;
    return isEnclosed ? '"' + text + '"' : text;
}

// Names between two "#".
std::multiset<std::string> placeholders(const std::string& text) {
    std::multiset<std::string> found;
    std::size_t open = text.find('#');
    for (auto close = text.find('#', open + 1); open != text.npos && close != text.npos;
         close = text.find('#', open + 1)) {
        // "#A# of #B#" gives "#A" and "#B". A multiset lets languages change the order, but not
        // how often each name occurs.
        found.insert(text.substr(open, close - open));
        open = text.find('#', close + 1);
    }
    return found;
}

// In French a blank stands before the marks that end a word; it may be one at which no line breaks, which ends in A0.
bool lacksBlank(const std::string& text) {
    constexpr std::string_view marks = "!?:;", before = " \xA0!?", after = " \n!?";
    // Starts at 1 because the check looks at the letter before the mark.
    for (std::size_t at = text.find_first_of(marks, 1); at < text.size(); at = text.find_first_of(marks, at + 1)) {
        // "12:30" passes since its mark ends no word; "Quoi?" is caught, while "Quoi ?!" passes.
        const bool endsWord = at + 1 == text.size() || after.find(text[at + 1]) != after.npos;
        if (endsWord && before.find(text[at - 1]) == before.npos) return true;
    }
    return false;
}

std::string csvRecord(const std::string& key, const Texts& texts, const std::string& name) {
    std::string line = key;
    for (const char* language : languages) {
        const auto text = texts.find(language);
        if (text == texts.end() || text->second.empty()) throw Problem(name, "text " + key + " lacks " + language);
        if (text->second.find('"') != std::string::npos) throw Problem(name, "text " + key + ": use “ and ”, not \"");
        // English is first in languages, so it has been found by the time at("en") is called.
        if (placeholders(text->second) != placeholders(texts.at("en"))) {
            throw Problem(name, "text " + key + " has other placeholders in " + language);
        }
        line += ",";
        line += cell(text->second);
    }
    if (lacksBlank(texts.at("fr"))) throw Problem(name, "text " + key + " lacks a blank before a mark in fr");
    return line + ",,,,\r\n";
}

}  // namespace

std::string makeTextTable(const std::string& source, const std::string& name, std::set<std::string>& keys) {
    std::string table(header), key;
    Texts texts;
    const auto finish = [&] {
        // Several empty lines in a row end up here with no key and do nothing.
        if (key.empty()) return;
        // The set belongs to the caller, so a key also counts as repeated when an earlier call
        // with the same set added it.
        if (!keys.insert(key).second) throw Problem(name, "text " + key + " is there twice");
        table += csvRecord(key, texts, name);
        key.clear();
        texts.clear();
    };
    std::istringstream lines(source);
    for (std::string line; std::getline(lines, line);) {
        if (line.empty()) {
            finish();
        } else if (line.starts_with('#')) {
            continue;
        } else if (key.empty()) {
            key = line;
        } else if (std::find(languages.begin(), languages.end(), line.substr(0, 2)) != languages.end() &&
                   line[2] == ' ') {
            texts[line.substr(0, 2)] = readText(line.substr(3));
        } else {
            throw Problem(name, "text " + key + ": no language begins \"" + line + "\"");
        }
    }
    // The last text may have no empty line after it.
    finish();
    return table;
}

}  // namespace marovell::pack
