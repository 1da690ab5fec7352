#pragma once

#include "platform/storage/Database.h"

namespace marovell {

// Runs a statement whose result nobody waits for. When it fails, the log tells, and what it would have written is lost.
void sqlexcute(Database& database, std::string statement, std::vector<SqlValue> values);

}  // namespace marovell
