#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>

#include "platform/Timer.h"
#include "platform/World.h"
#include "platform/storage/Database.h"

namespace marovell {

// Keeps texts by their keys from one run to the next, in the database "cookielist.db". All are in memory: reading never
// waits for the disk, and what is written reaches it in the background, at the latest when the game ends. Without a
// usable disk it remembers until then, and tries again now and then.
class CSqlLiteCookieManager : public Owner {
public:
    static CSqlLiteCookieManager& getInstance() { return World::current().single<CSqlLiteCookieManager>(); }

    // Reads what earlier runs have kept, and then calls back. Before that only what is new can be read. Another program
    // may have locked the database for a while; when that lasts, the callback comes first.
    void init(Task callback);
    bool isComplete() const { return m_isComplete; }  // all was read

    // Reads all that the database has. What was written since the start is newer.
    void seleteDb(Task callback);

    void setCookie(std::string_view key, std::string_view value);
    std::string getCookie(std::string_view key) const;  // empty when there is none

    using Values = std::map<std::string, std::string, std::less<>>;
    const Values& gs_oHashData() const { return m_oHashData; }

    // What setCookie() writes: a new row where the key has none, or its value where it has one.
    void addItem(const std::string& key, const std::string& value);
    void addUpdateItem(const std::string& key, const std::string& value);

private:
    friend class World;
    CSqlLiteCookieManager();

    void readAll(int attempts, Task callback);
    void write(const std::string& statement, const std::string& key, const std::string& value);
    void tryAgain();
    void onDispose() override;

    Values m_oHashData;
    std::shared_ptr<Database> m_database;
    bool m_isComplete = false;
    std::set<std::string> m_unwritten;  // keys
    Timer m_again{5s};
};

}  // namespace marovell
