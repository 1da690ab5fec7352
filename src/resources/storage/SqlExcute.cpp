/*
 * Hands a statement with its values to the database and logs a failure, without telling the caller
 * of it.
 */
#include "resources/storage/SqlExcute.h"

#include "base/CDebug.h"

namespace marovell {

void sqlexcute(Database& database, std::string statement, std::vector<SqlValue> values) {
    const auto report = [](const SqlResult& result) {
        if (!result.ok()) debug("LOG1", "sqlexcute error");
    };
    database.run(std::move(statement), std::move(values), {database, report});
}

}  // namespace marovell
