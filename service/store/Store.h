#pragma once

#include <cstdint>
#include <deque>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "platform/Owner.h"
#include "platform/storage/Sqlite.h"

namespace marovell {

// The database of the practice service. Every call has its result when it returns, so a handler reads from top to
// bottom and no other request comes between two of its lines. A statement that fails throws std::runtime_error.
//
//     store.transaction([&] {
//         if (claims.first(uid, "welcome")) wallets.pay(uid, 400_K, PayCode::WECOME_PAYCODE);
//     });
class Store {
public:
    using Values = std::vector<SqlValue>;             // one for each question mark of a statement
    using Step = std::initializer_list<const char*>;  // the statements that lead from one version to the next

    explicit Store(std::shared_ptr<Sqlite> database);

    // Tells these books from those of any other service.
    const std::string& id() const { return m_id; }

    // Brings the tables of an area to their newest version, by the steps that this database has not taken yet. A step
    // that was published is never changed; a change is a further one. Throws when the database is newer than they are.
    void prepare(const std::string& area, std::initializer_list<Step> steps);

    SqlRows run(const std::string& statement, const Values& values = {});
    std::optional<SqlRow> row(const std::string& statement, const Values& values = {});
    std::int64_t number(const std::string& statement, const Values& values = {});  // 0 without a row
    bool changes(const std::string& statement, const Values& values = {});         // tells whether it changed any row

    // Books all that a function does or, when it throws, nothing of it. One within another is part of the outer one.
    template <class Work>
    auto transaction(const Work& work) {
        Transaction running(*this);
        if constexpr (std::is_void_v<decltype(work())>) {
            work();
            running.commit();
        } else {
            auto result = work();
            running.commit();
            return result;
        }
    }

    // Runs a task when all that was done before it is booked, which may be now; never when that is taken back.
    void afterCommit(Task task);

    // Whether such a task would run at once.
    bool isSettled() const { return m_depth == 0 && m_tasks.empty(); }

private:
    class Transaction {
    public:
        explicit Transaction(Store& store);
        ~Transaction();
        Transaction(const Transaction&) = delete;
        void commit();

    private:
        Store& m_store;
        std::size_t m_tasksBefore;
        bool m_outermost;
        bool m_committed = false;
    };

    void runTasks();

    std::shared_ptr<Sqlite> m_database;
    std::string m_id;
    int m_depth = 0;
    std::deque<Task> m_tasks;
    bool m_runningTasks = false;
};

}  // namespace marovell
