#include "resources/storage/CSqlLiteCookieManager.h"

#include "core/SDefine.h"
#include "platform/Platform.h"
#include "resources/storage/SqlExcute.h"
#include "resources/storage/URLs.h"

namespace marovell {

void CSqlLiteCookieManager::init(Task callback) {
    const Path& root = URLs::getInstance().ROOT();
    Files& files = World::current().platform().files;
    if (!files.exists(root / "init")) files.write(root / "init", "");

    m_database = files.database(root / "cookielist.db");
    m_database->run(
        "create table if not exists shareCookie "
        "(id integer primary key autoincrement, cookiename text, cookievalue text)");
    seleteDb(std::move(callback));
}

void CSqlLiteCookieManager::seleteDb(Task callback) {
    const auto read = [this, callback](const SqlResult& result) {
        if (!result.ok()) SDefine::s_trace("error", result.error);
        for (const SqlRow& row : result.rows) m_oHashData.emplace(row.text("cookiename"), row.text("cookievalue"));
        callback();
    };
    m_database->run("select cookiename, cookievalue from shareCookie order by id desc", {}, {*this, read});
}

void CSqlLiteCookieManager::setCookie(std::string_view key, std::string_view value) {
    const std::string name(key), text(value);
    if (m_oHashData.insert_or_assign(name, text).second) SDefine::s_trace("strSeq = ", name, text);
    addUpdateItem(name, text);
    addItem(name, text);
}

void CSqlLiteCookieManager::addItem(const std::string& key, const std::string& value) {
    if (!m_database) return;
    sqlexcute(*m_database,
              "insert into shareCookie (cookiename, cookievalue) select ?1, ?2 "
              "where not exists (select 1 from shareCookie where cookiename = ?1)",
              {key, value});
}

void CSqlLiteCookieManager::addUpdateItem(const std::string& key, const std::string& value) {
    if (!m_database) return;
    sqlexcute(*m_database, "update shareCookie set cookievalue = ? where cookiename = ?", {value, key});
}

std::string CSqlLiteCookieManager::getCookie(std::string_view key) const {
    const auto found = m_oHashData.find(key);
    return found == m_oHashData.end() ? "" : found->second;
}

void CSqlLiteCookieManager::onDispose() {
    if (m_database) m_database->dispose();
}

}  // namespace marovell
