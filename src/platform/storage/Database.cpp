/*
 * Statements gather in a waiting batch while the worker runs another. When that one is done, the
 * batches are swapped, the next one is started, and only then are the finished results handed out.
 * Worker and database share the connection and the running batch through shared pointers, so the
 * worker may finish after the database is gone. The connection's mutex keeps worker and disposal
 * from running statements at the same time.
 */
#include "platform/storage/Database.h"

#include <mutex>

#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

struct Database::Request {
    std::string statement;
    std::vector<SqlValue> values;
    Callback<void(const SqlResult&)> done;
    std::optional<SqlResult> result;
};

// What worker and game share.
struct Database::Connection {
    std::function<std::shared_ptr<Sqlite>()> open;
    std::shared_ptr<Sqlite> sqlite;
    std::mutex mutex;

    void run(Requests& requests) {
        const std::scoped_lock lock(mutex);
        for (Request& request : requests) {
            // A batch can come here twice, from the worker and from disposal. What has its result
            // already isn't run again.
            if (!request.result) request.result = run(request);
        }
    }

    SqlResult run(const Request& request) {
        try {
            if (!sqlite) sqlite = open();
            return {{}, sqlite->run(request.statement, request.values)};
        } catch (const std::exception& error) {
            return {error.what(), {}};
        }
    }
};

Database::Database(std::function<std::shared_ptr<Sqlite>()> open)
    : m_connection(std::make_shared<Connection>()), m_waiting(std::make_shared<Requests>()) {
    m_connection->open = std::move(open);
}

void Database::run(std::string statement, std::vector<SqlValue> values, Callback<void(const SqlResult&)> done) {
    if (disposed()) return;
    m_waiting->push_back({std::move(statement), std::move(values), std::move(done), {}});
    if (!m_running) startWaiting();
}

void Database::startWaiting() {
    if (m_waiting->empty()) return;
    m_running = std::exchange(m_waiting, std::make_shared<Requests>());
    World::current().loop().work([connection = m_connection, requests = m_running] { connection->run(*requests); },
                                 {*this, [this] { finishRunning(); }});
}

void Database::finishRunning() {
    // The local pointer keeps the requests alive while their handlers run, even if one of them
    // disposes the database.
    const auto finished = std::exchange(m_running, nullptr);
    startWaiting();
    // A handler may end this database, and an error in one must not keep the others from hearing.
    Loop& loop = World::current().loop();
    for (const Request& request : *finished) {
        loop.guard([&] { request.done(*request.result); });
    }
}

void Database::onDispose() {
    for (const auto& requests : {std::exchange(m_running, nullptr), m_waiting}) {
        if (!requests) continue;
        // Waits if the worker is in the middle of a batch, then runs what is left. The running
        // batch comes before the waiting one, so the order asked for holds.
        m_connection->run(*requests);
        for (Request& request : *requests) request.done = nullptr;  // the worker may be the last to hold it
    }
}

}  // namespace marovell
