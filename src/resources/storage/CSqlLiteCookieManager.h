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

    void setCookie(std::string_view key, std::string_view value);
    std::string getCookie(std::string_view key) const;  // empty when there is none

    using Values = std::map<std::string, std::string, std::less<>>;
    const Values& gs_oHashData() const { return m_oHashData; }

private:
    friend class World;
    CSqlLiteCookieManager() = default;

    void read(const SqlResult& rows);
    void onDispose() override;

    Values m_oHashData;
    std::shared_ptr<Database> m_database;
};

}  // namespace marovell
