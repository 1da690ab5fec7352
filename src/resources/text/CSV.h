#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "resources/loading/UrlLoader.h"

namespace marovell {

// A table in a text file: records of fields, of which the first may be the header. A field between quotes may hold
// commas and line breaks; the quotes stay in it.
class CSV : public Owner {
public:
    using Record = std::vector<std::string>;

    std::string fieldSeperator = ",";
    std::string fieldEnclosureToken = "\"";
    std::string recordsetDelimiter = "\r";
    bool embededHeader = true;     // the first record of a text is the header
    bool headerOverwrite = false;  // but the one that was set before stays

    std::vector<Record> data;

    const Record& header() const { return m_header; }
    void header(const Record& names);  // where the text has none, or none that counts
    bool headerHasValues() const { return !m_header.empty(); }
    bool dataHasValues() const { return !data.empty(); }

    // Reads a file; the table is there when it calls back, and empty if the file can't be read.
    void load(const std::string& url, Task done);
    void close() { m_loader.dispose(); }

    void decode(std::string_view text);
    std::string encode();  // the header, if there is one, becomes part of the text

    const Record* getRecordSet(std::size_t index) const { return index < data.size() ? &data[index] : nullptr; }

    // The records with a field that is one of the needles.
    std::vector<Record> search(const Record& needles, bool removeDuplicates = true) const;

    // By a column's name or index, in the order of letters; any other order than "ASC" is the reverse.
    void sort(std::string_view column = "0", std::string_view order = "ASC");

    std::string dump() const;  // for the log

    // Nobody here calls these.
    void addRecordSet(Record record, std::optional<std::size_t> index = {});  // at the end without an index
    bool deleteRecordSet(std::size_t start, std::size_t count = 1);

private:
    std::string encode(const Record& record) const;
    void onDispose() override { close(); }

    Record m_header;
    UrlLoader m_loader;
};

}  // namespace marovell
