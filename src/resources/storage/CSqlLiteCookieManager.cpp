/*
 * Holds the texts in m_oHashData and copies each change to an SQL table in the background. init()
 * opens the database and reads its rows into the map; setCookie() changes the map first and then
 * writes. A failed read leaves m_isComplete false, a failed write puts its key into m_unwritten,
 * and the timer m_again brings both to tryAgain(). init() has to come before seleteDb(), which
 * needs the database.
 */
#include "resources/storage/CSqlLiteCookieManager.h"

#include "base/CDebug.h"
#include "core/SDefine.h"
#include "platform/Platform.h"
#include "resources/storage/URLs.h"

namespace marovell {
namespace {

constexpr int attemptsAtStart = 2;  // each waits four seconds for somebody who has locked the database

}  // namespace

CSqlLiteCookieManager::CSqlLiteCookieManager() {
    m_again.onTick = {*this, [this] { tryAgain(); }};
}

void CSqlLiteCookieManager::init(Task callback) {
    const Path& root = URLs::getInstance().ROOT();
    Files& files = World::current().platform().files;
    if (!files.exists(root / "init")) files.write(root / "init", "");

    m_database = files.database(root / "cookielist.db");
    readAll(attemptsAtStart, std::move(callback));
}

void CSqlLiteCookieManager::seleteDb(Task callback) {
    readAll(1, std::move(callback));
}

void CSqlLiteCookieManager::readAll(int attempts, Task callback) {
    const auto read = [this, attempts, callback](const SqlResult& result) {
        if (!result.ok()) SDefine::s_trace("error", result.error);
        // The callback waits for the last attempt: with 2, a first failure reads again with 1, and
        // a second one calls back and starts the timer.
        if (!result.ok() && attempts > 1) return readAll(attempts - 1, callback);
        // emplace() leaves a key alone that is there already. So values set since the start win
        // over the stored ones, and of several rows with one name the newest wins, as the highest
        // id comes first.
        for (const SqlRow& row : result.rows) m_oHashData.emplace(row.text("cookiename"), row.text("cookievalue"));
        m_isComplete = result.ok();
        if (!m_isComplete) m_again.start();
        callback();
    };
    m_database->run(
        "create table if not exists shareCookie "
        "(id integer primary key autoincrement, cookiename text, cookievalue text)");
    m_database->run("select cookiename, cookievalue from shareCookie order by id desc", {}, {*this, read});
}

void CSqlLiteCookieManager::setCookie(std::string_view key, std::string_view value) {
    const std::string name(key), text(value);
    if (m_oHashData.insert_or_assign(name, text).second) SDefine::s_trace("strSeq = ", name, text);
    // Both statements are sent, whether or not the key has a row. For a new key the update changes
    // nothing and the insert adds the row; for a known one the update changes it and the insert
    // finds it there.
    addUpdateItem(name, text);
    addItem(name, text);
}

void CSqlLiteCookieManager::addItem(const std::string& key, const std::string& value) {
    write(
        "insert into shareCookie (cookiename, cookievalue) select ?1, ?2 "
        "where not exists (select 1 from shareCookie where cookiename = ?1)",
        key, value);
}

void CSqlLiteCookieManager::addUpdateItem(const std::string& key, const std::string& value) {
    write("update shareCookie set cookievalue = ?2 where cookiename = ?1", key, value);
}

void CSqlLiteCookieManager::write(const std::string& statement, const std::string& key, const std::string& value) {
    // Before init() there is no database, and the value stays in memory only.
    if (!m_database) return;
    const auto check = [this, key](const SqlResult& result) {
        if (result.ok()) return;
        debug("LOG1", "sqlexcute error");
        // Only the key is noted. The next attempt takes its value from the map, so a newer one is
        // not overwritten by the one that failed.
        m_unwritten.insert(key);
        m_again.start();
    };
    m_database->run(statement, {key, value}, {*this, check});
}

void CSqlLiteCookieManager::tryAgain() {
    // Failures of this attempt start the timer again.
    m_again.stop();
    if (!m_isComplete) seleteDb(nullptr);
    // The set is emptied before the loop, because writes that fail again add their keys to it.
    for (const std::string& key : std::exchange(m_unwritten, {})) setCookie(key, getCookie(key));
}

std::string CSqlLiteCookieManager::getCookie(std::string_view key) const {
    const auto found = m_oHashData.find(key);
    return found == m_oHashData.end() ? "" : found->second;
}

void CSqlLiteCookieManager::onDispose() {
    if (m_database) m_database->dispose();
}

}  // namespace marovell
