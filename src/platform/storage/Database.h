#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/Owner.h"
#include "platform/storage/Sqlite.h"

namespace marovell {

struct SqlResult {
    std::string error;  // empty when the statement succeeded
    SqlRows rows;

    bool ok() const { return error.empty(); }
};

// An SQLite database that never makes the game wait: statements run one after another on a worker, in the order asked
// for, and each tells its result in a turn of the loop. A statement that fails stops no other. When a database is
// disposed it first finishes what was asked of it, and then tells nothing more.
//
//     database->run("update players set name = ? where id = ?", {name, id}, {*this, [](const SqlResult&) { ... }});
class Database final : public Owner {
public:
    // `open` is called on the worker, for the first statement and again as long as it fails.
    explicit Database(std::function<std::shared_ptr<Sqlite>()> open);
    ~Database() override { dispose(); }

    void run(std::string statement, std::vector<SqlValue> values = {}, Callback<void(const SqlResult&)> done = {});

private:
    struct Request;
    struct Connection;
    using Requests = std::vector<Request>;

    void startWaiting();
    void finishRunning();
    void onDispose() override;

    std::shared_ptr<Connection> m_connection;
    std::shared_ptr<Requests> m_running;  // what the worker has; nothing while it rests
    std::shared_ptr<Requests> m_waiting;
};

}  // namespace marovell
