/*
 * Turns separated text into records and back. Loading fetches a text, decodes it and then runs the
 * caller's task. Decoding cuts at the record delimiter, then at the field separator, and joins
 * pieces again while the count of quotes is odd; the first record may then become the header, by
 * which sorting finds a column. The separators and header flags are public and have to be set
 * before the text is decoded or encoded.
 */
#include "resources/text/CSV.h"

#include <algorithm>
#include <cstdlib>

#include "resources/text/StringUtils.h"

namespace marovell {

namespace {

// Gives at least one piece, even for an empty text, and an empty last one after a separator at the
// end: "a,b," gives "a", "b" and "". The separator must not be empty, or start would never move
// on. The pieces are views, so the text has to outlive them.
std::vector<std::string_view> split(std::string_view text, std::string_view separator) {
    std::vector<std::string_view> pieces;
    for (std::size_t start = 0; start <= text.size();) {
        const std::size_t end = std::min(text.find(separator, start), text.size());
        pieces.push_back(text.substr(start, end - start));
        start = end + separator.size();
    }
    return pieces;
}

}  // namespace

void CSV::header(const Record& names) {
    // Without headerOverwrite only the first names given count, and none at all if the text brings
    // its own header.
    if (headerOverwrite || (!embededHeader && m_header.empty())) m_header = names;
}

void CSV::load(const std::string& url, Task done) {
    const auto take = [this, done](const UrlLoader::Content& content) {
        // An unreadable file is decoded as an empty text, which clears the old records, and done
        // still runs.
        decode(content.value_or(""));
        done();
    };
    m_loader.load(url, {*this, take});
}

void CSV::decode(std::string_view text) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());

    // What a separator cut within quotes is put together again.
    std::vector<std::string> records;
    std::size_t quotes = 0;
    for (const std::string_view piece : split(text, recordsetDelimiter)) {
        // An even count means that the piece begins outside quotes and opens a record. After an
        // odd one the cut was inside a field, so the piece belongs to the record before. Doubled
        // quotes count twice and change nothing.
        if (quotes % 2 == 0) records.emplace_back();
        records.back() += piece;
        quotes += StringUtils::count(piece, fieldEnclosureToken);
    }

    data.clear();
    for (const std::string& record : records) {
        // Trimming without tokens takes commas too, so a row such as ",,," is dropped like a blank
        // one.
        if (StringUtils::trim(record).empty()) continue;
        Record& fields = data.emplace_back();
        quotes = 0;
        for (const std::string_view piece : split(record, fieldSeperator)) {
            if (quotes % 2 == 0) {
                // Also removes the "\n" that a text with "\r\n" leaves before the first field of
                // the next record.
                fields.push_back(StringUtils::trim(piece));
            } else {
                fields.back().append(fieldSeperator).append(piece);
            }
            quotes += StringUtils::count(piece, fieldEnclosureToken);
        }
    }

    if (!embededHeader || data.empty()) return;
    if (!headerOverwrite && m_header.empty()) m_header = data.front();
    // The first record leaves the data even when a header set earlier is the one that stays.
    data.erase(data.begin());
}

std::string CSV::encode() {
    std::string text;
    if (headerHasValues()) {
        // The text now starts with the header, so a later decode by this object has to take it off
        // again.
        embededHeader = true;
        text = encode(m_header);
    }
    for (const Record& record : data) text += encode(record);
    return text;
}

std::string CSV::encode(const Record& record) const {
    std::string line;
    for (const std::string& field : record) {
        // Compares addresses, not contents, since a later field may equal the first.
        if (&field != &record.front()) line += fieldSeperator;
        const auto holds = [&](std::string_view token) { return field.find(token) != field.npos; };
        const bool enclosed =
            holds(fieldSeperator) || holds(fieldEnclosureToken) || holds(recordsetDelimiter) || holds("\n");
        if (!enclosed) {
            line += field;
            continue;
        }
        // Enclosing each piece doubles the quotes within the field: a"b is cut into a and b and
        // written as "a""b".
        for (const std::string_view piece : split(field, fieldEnclosureToken)) {
            line.append(fieldEnclosureToken).append(piece).append(fieldEnclosureToken);
        }
    }
    return line + recordsetDelimiter;
}

void CSV::addRecordSet(Record record, std::optional<std::size_t> index) {
    // An index past the end is cut to the size, so the record goes to the end.
    data.insert(data.begin() + std::ptrdiff_t(std::min(index.value_or(data.size()), data.size())), std::move(record));
}

bool CSV::deleteRecordSet(std::size_t start, std::size_t count) {
    if (start >= data.size() || count == 0) return false;
    const auto first = data.begin() + std::ptrdiff_t(start);
    data.erase(first, first + std::ptrdiff_t(std::min(count, data.size() - start)));
    return true;
}

std::vector<CSV::Record> CSV::search(const Record& needles, bool removeDuplicates) const {
    std::vector<Record> found;
    for (const std::string& needle : needles) {
        for (const Record& record : data) {
            // Compares whole records, so equal rows are found once. Without this check, a record
            // that matches two needles is listed twice.
            const bool known = removeDuplicates && std::ranges::count(found, record);
            if (!known && std::ranges::count(record, needle)) found.push_back(record);
        }
    }
    return found;
}

void CSV::sort(std::string_view column, std::string_view order) {
    const auto named = std::ranges::find(m_header, column);
    // A column that isn't in the header is read as a number; text without leading digits gives 0,
    // the first column.
    const std::size_t index = named != m_header.end() ? std::size_t(named - m_header.begin())
                                                      : std::strtoul(std::string(column).c_str(), nullptr, 10);
    const auto field = [index](const Record& record) {
        // Records too short for the column sort as if the field were empty. Fields compare as
        // text, so "10" comes before "9".
        return index < record.size() ? std::string_view(record[index]) : std::string_view();
    };
    if (order == "ASC") {
        std::ranges::stable_sort(data, std::less(), field);
    } else {
        std::ranges::stable_sort(data, std::greater(), field);
    }
}

std::string CSV::dump() const {
    std::string text;
    for (std::size_t i = 0; i < data.size(); ++i) {
        text += std::to_string(i) + ":\n";
        for (const std::string& field : data[i]) text += "  " + field + "\n";
    }
    return text;
}

}  // namespace marovell
