#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace marovell {

using SqlValue = std::variant<std::nullptr_t, std::int64_t, double, std::string>;

// One row of an answer, read by the names of its columns. A missing value reads as "" or 0; a column that the statement
// doesn't name is an error.
class SqlRow {
public:
    void set(std::string column, SqlValue value) { m_values[std::move(column)] = std::move(value); }
    std::string text(std::string_view column) const;
    std::int64_t integer(std::string_view column) const;
    double real(std::string_view column) const;
    std::int64_t integer() const { return integer(m_values.begin()->first); }  // of a row with one column

private:
    const SqlValue& value(std::string_view column) const;
    std::map<std::string, SqlValue, std::less<>> m_values;
};

using SqlRows = std::vector<SqlRow>;

// An open SQLite database. Each call waits for the disk: the game uses a Database instead, which doesn't.
class Sqlite {
public:
    // Makes the file when it is missing. Like every statement, it throws std::runtime_error when it fails.
    explicit Sqlite(const std::string& file);

    // Runs one statement, with a value for each of its question marks.
    SqlRows run(const std::string& statement, const std::vector<SqlValue>& values = {});

    int changedRows() const;  // by the last insert, update or delete

    // Whether the file is no database, or only a part of one.
    bool isDamaged();

private:
    using Prepared = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

    sqlite3_stmt* prepare(const std::string& statement);
    void check(bool good, const std::string& statement) const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_database;
    std::map<std::string, Prepared> m_prepared;  // each statement is parsed once
};

}  // namespace marovell
