#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/World.h"
#include "platform/storage/Database.h"

namespace marovell {

// Keeps texts by their keys from one run to the next, in the database "cookielist.db". All are in memory: reading never
// waits for the disk, and what is written reaches it in the background, at the latest when the game ends. Without a
// usable disk it remembers until then.
class CSqlLiteCookieManager : public Owner {
public:
    static CSqlLiteCookieManager& getInstance() { return World::current().single<CSqlLiteCookieManager>(); }

    // Reads what earlier runs have kept, and then calls back. Before that only what is new can be read.
    void init(Task callback);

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
    CSqlLiteCookieManager() = default;

    void onDispose() override;

    Values m_oHashData;
    std::shared_ptr<Database> m_database;
};

}  // namespace marovell
