/*
 * Runs SQL on one SQLite connection and hands back rows of typed values. run() gets a parsed
 * statement from prepare(), binds the values, steps through the answer and copies every column, so
 * the rows outlive the statement. Failures of SQLite go through check(), which reads the
 * connection's last error and so must come before any other call on it. Wrong use, such as an
 * unknown column, throws std::logic_error instead. Statements stay cached in m_prepared, which is
 * destroyed before m_database, as SQLite needs.
 */
#include "platform/storage/Sqlite.h"

#include <sqlite3.h>

#include <charconv>
#include <stdexcept>
#include <system_error>

#include "platform/Cases.h"

namespace marovell {

namespace {

void bind(sqlite3_stmt* prepared, int index, const SqlValue& value) {
    std::visit(Cases{
                   [&](std::nullptr_t) { sqlite3_bind_null(prepared, index); },
                   [&](std::int64_t number) { sqlite3_bind_int64(prepared, index, number); },
                   [&](double number) { sqlite3_bind_double(prepared, index, number); },
                   [&](const std::string& text) {
                       // SQLITE_STATIC makes no copy, so the text must live until the last step.
                       // The values that run() is given do, and its count check has every
                       // parameter bound anew the next time.
                       sqlite3_bind_text64(prepared, index, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
                   },
               },
               value);
}

SqlValue column(sqlite3_stmt* prepared, int index) {
    switch (sqlite3_column_type(prepared, index)) {
        case SQLITE_NULL:
            return nullptr;
        case SQLITE_INTEGER:
            return std::int64_t(sqlite3_column_int64(prepared, index));
        case SQLITE_FLOAT:
            return sqlite3_column_double(prepared, index);
        default: {
            // Blobs end here too. The pointer is fetched before the length, because fetching may
            // convert the value and change its size.
            const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(prepared, index));
            return std::string(text ? text : "", std::size_t(sqlite3_column_bytes(prepared, index)));
        }
    }
}

}  // namespace

const SqlValue& SqlRow::value(std::string_view column) const {
    const auto found = m_values.find(column);
    if (found == m_values.end()) throw std::logic_error("No column " + std::string(column));
    return found->second;
}

std::string SqlRow::text(std::string_view column) const {
    return std::visit(Cases{
                          [](std::nullptr_t) { return std::string(); },
                          [](const std::string& text) { return text; },
                          [](auto number) {
                              // 32 characters are enough: an std::int64_t takes at most 20, the
                              // shortest exact form of a double at most 24.
                              char digits[32];
                              return std::string(digits, std::to_chars(digits, std::end(digits), number).ptr);
                          },
                      },
                      value(column));
}

std::int64_t SqlRow::integer(std::string_view column) const {
    // Nothing is converted: a stored 2.5 or the text "7" gives 0.
    const auto* number = std::get_if<std::int64_t>(&value(column));
    return number ? *number : 0;
}

double SqlRow::real(std::string_view column) const {
    // SQLite may hold a whole number as an integer, so 3 arrives here as an std::int64_t and
    // becomes 3.0.
    const auto* number = std::get_if<double>(&value(column));
    return number ? *number : double(integer(column));
}

Sqlite::Sqlite(const std::string& file) : m_database(nullptr, sqlite3_close) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open(file.c_str(), &database);
    // SQLite usually gives a handle even when opening fails, and it must be closed as well, so it
    // gets its owner before the throw.
    m_database.reset(database);
    if (result != SQLITE_OK) throw std::runtime_error(file + ": " + sqlite3_errstr(result));
    sqlite3_busy_timeout(database, 2000);
}

void Sqlite::check(bool good, const std::string& statement) const {
    if (good) return;
    const std::string problem = std::string(sqlite3_db_filename(m_database.get(), "main")) + ": " +
                                sqlite3_errmsg(m_database.get()) + " in: " + statement;
    // std::system_error is a std::runtime_error too, so callers can single out this case or catch
    // both alike.
    if (sqlite3_errcode(m_database.get()) == SQLITE_BUSY) {  // somebody else works with it
        throw std::system_error(std::make_error_code(std::errc::device_or_resource_busy), problem);
    }
    throw std::runtime_error(problem);
}

sqlite3_stmt* Sqlite::prepare(const std::string& statement) {
    if (const auto known = m_prepared.find(statement); known != m_prepared.end()) return known->second.get();
    sqlite3_stmt* raw = nullptr;
    const char* rest = nullptr;
    check(sqlite3_prepare_v2(m_database.get(), statement.c_str(), -1, &raw, &rest) == SQLITE_OK, statement);
    Prepared prepared(raw, sqlite3_finalize);
    // "select 1; " passes, "select 1; select 2" throws, and the owner above then finalizes the
    // statement.
    if (std::string_view(rest).find_first_not_of(" \n\t;") != std::string_view::npos) {
        throw std::logic_error("More than one statement in: " + statement);
    }
    m_prepared.emplace(statement, std::move(prepared));
    return raw;
}

SqlRows Sqlite::run(const std::string& statement, const std::vector<SqlValue>& values) {
    sqlite3_stmt* const raw = prepare(statement);
    // Resets the cached statement on return and on throw, so that it can run again and holds no
    // lock.
    const Prepared inUse(raw, sqlite3_reset);
    if (std::size_t(sqlite3_bind_parameter_count(raw)) != values.size()) {
        throw std::logic_error("Not one value for each question mark in: " + statement);
    }
    for (std::size_t i = 0; i < values.size(); ++i) bind(raw, int(i) + 1, values[i]);

    SqlRows rows;
    int step;
    while ((step = sqlite3_step(raw)) == SQLITE_ROW) {
        auto& row = rows.emplace_back();
        for (int i = 0; i < sqlite3_column_count(raw); ++i) row.set(sqlite3_column_name(raw, i), column(raw, i));
    }
    check(step == SQLITE_DONE, statement);
    return rows;
}

bool Sqlite::isDamaged() try {
    return run("pragma quick_check(1)").front().text("quick_check") != "ok";
} catch (const std::runtime_error&) {
    const int problem = sqlite3_errcode(m_database.get());
    if (problem == SQLITE_NOTADB || problem == SQLITE_CORRUPT) return true;
    throw;
}

int Sqlite::changedRows() const {
    return sqlite3_changes(m_database.get());
}

}  // namespace marovell
