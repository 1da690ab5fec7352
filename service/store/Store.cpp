#include "service/store/Store.h"

#include <stdexcept>

#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

Store::Store(std::shared_ptr<Sqlite> database) : m_database(std::move(database)) {
    // A commit then waits for no disk. A power cut may lose the last ones, but never a part of one.
    run("pragma journal_mode = wal");
    run("pragma synchronous = normal");
    // With thousands of players at once, the pages that they touch are kept in memory and seldom copied out of the log.
    run("pragma cache_size = -32768");
    run("pragma wal_autocheckpoint = 8000");
    run("pragma temp_store = memory");
    run("create table if not exists version (area text primary key, number integer not null)");
    prepare("books", {{"create table books (id text not null)", "insert into books values (hex(randomblob(16)))"}});
    m_id = row("select id from books")->text("id");
}

void Store::prepare(const std::string& area, std::initializer_list<Step> steps) {
    transaction([&] {
        const std::int64_t version = number("select number from version where area = ?", {area});
        if (version > std::ssize(steps)) {
            throw std::runtime_error("a newer practice service has written the tables of " + area);
        }
        for (const Step* step = steps.begin() + version; step != steps.end(); ++step) {
            for (const char* statement : *step) run(statement);
        }
        run("replace into version values (?, ?)", {area, std::ssize(steps)});
    });
}

SqlRows Store::run(const std::string& statement, const Values& values) {
    return m_database->run(statement, values);
}

std::optional<SqlRow> Store::row(const std::string& statement, const Values& values) {
    SqlRows rows = run(statement, values);
    return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
}

std::int64_t Store::number(const std::string& statement, const Values& values) {
    const auto found = row(statement, values);
    return found ? found->integer() : 0;
}

bool Store::changes(const std::string& statement, const Values& values) {
    run(statement, values);
    return m_database->changedRows() > 0;
}

void Store::afterCommit(Task task) {
    m_tasks.push_back(std::move(task));
    runTasks();
}

// A task may book more. What waits for that comes behind the tasks that were there before.
void Store::runTasks() {
    if (m_depth > 0 || std::exchange(m_runningTasks, true)) return;
    while (!m_tasks.empty()) {
        const Task task = std::move(m_tasks.front());
        m_tasks.pop_front();
        World::current().loop().guard(task);
    }
    m_runningTasks = false;
}

Store::Transaction::Transaction(Store& store)
    : m_store(store), m_tasksBefore(store.m_tasks.size()), m_outermost(store.m_depth == 0) {
    m_store.run(m_outermost ? "begin immediate" : "savepoint part");
    ++m_store.m_depth;
}

void Store::Transaction::commit() {
    m_store.run(m_outermost ? "commit" : "release part");
    m_committed = true;
    --m_store.m_depth;
    m_store.runTasks();
}

Store::Transaction::~Transaction() {
    if (m_committed) return;
    --m_store.m_depth;
    m_store.m_tasks.resize(m_tasksBefore);
    try {
        m_store.run(m_outermost ? "rollback" : "rollback to part");
        if (!m_outermost) m_store.run("release part");
    } catch (const std::runtime_error&) {  // after some failures SQLite has taken everything back by itself
    }
}

}  // namespace marovell
