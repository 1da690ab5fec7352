#include "resources/storage/CSqlLiteCookieManager.h"

#include "core/SDefine.h"
#include "platform/Platform.h"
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
    const auto take = [this, callback](const SqlResult& result) {
        read(result);
        callback();
    };
    m_database->run("select cookiename, cookievalue from shareCookie order by id desc", {}, {*this, take});
}

void CSqlLiteCookieManager::read(const SqlResult& result) {
    if (!result.ok()) SDefine::s_trace("error", result.error);
    for (const SqlRow& row : result.rows) m_oHashData.emplace(row.text("cookiename"), row.text("cookievalue"));
}

void CSqlLiteCookieManager::setCookie(std::string_view key, std::string_view value) {
    const std::string name(key), text(value);
    if (m_oHashData.insert_or_assign(name, text).second) SDefine::s_trace("strSeq = ", name, text);
    if (!m_database) return;

    const Callback<void(const SqlResult&)> report(*this, [](const SqlResult& result) {
        if (!result.ok()) debug("LOG1", "sqlexcute error");
    });
    m_database->run("update shareCookie set cookievalue = ? where cookiename = ?", {text, name}, report);
    m_database->run(
        "insert into shareCookie (cookiename, cookievalue) select ?1, ?2 "
        "where not exists (select 1 from shareCookie where cookiename = ?1)",
        {name, text}, report);
}

std::string CSqlLiteCookieManager::getCookie(std::string_view key) const {
    const auto found = m_oHashData.find(key);
    return found == m_oHashData.end() ? "" : found->second;
}

void CSqlLiteCookieManager::onDispose() {
    if (m_database) m_database->dispose();
}

}  // namespace marovell
