/*
 * Keeps versions by file name in a map and in a database table at once: lookups read the map, and
 * both add methods change the map before they send the same values to the table. init has to come
 * first because the other methods use the database without a check, and seleteDb next because it
 * empties the map before filling it.
 */
#include "resources/download/CVerCheckSql.h"

#include "core/SDefine.h"
#include "platform/Platform.h"
#include "resources/storage/SqlExcute.h"
#include "resources/storage/URLs.h"

namespace marovell {

void CVerCheckSql::init(Task callback) {
    onDispose();
    m_database = World::current().platform().files.database(URLs::getInstance().ROOT() / "fileversion.db");
    m_database->run(
        "create table if not exists version_table "
        "(id integer primary key autoincrement, filename text, fileversion text, fileid text)",
        {}, {*this, [callback](const SqlResult&) { callback(); }});
}

void CVerCheckSql::seleteDb(Task callback) {
    const auto read = [this, callback](const SqlResult& result) {
        // An error is only traced; the callback still runs, so loading goes on.
        if (!result.ok()) SDefine::s_trace("error", result.error);
        m_oVersionData.clear();
        // Rows come in the order of their ids, so of two with the same file name the later one
        // counts.
        for (const SqlRow& row : result.rows) m_oVersionData[row.text("filename")] = row.text("fileversion");
        callback();
    };
    m_database->run("select filename, fileversion from version_table order by id", {}, {*this, read});
}

void CVerCheckSql::addItem(const std::string& name, const std::string& version, const std::string& id) {
    m_oVersionData[name] = version;
    sqlexcute(*m_database, "insert into version_table (filename, fileversion, fileid) values (?, ?, ?)",
              {name, version, id});
}

void CVerCheckSql::addUpdateItem(const std::string& name, const std::string& version) {
    m_oVersionData[name] = version;
    // The file's row must exist already; otherwise the update matches nothing and the version is
    // in the map only.
    sqlexcute(*m_database, "update version_table set fileversion = ? where filename = ?", {version, name});
}

void CVerCheckSql::onDispose() {
    if (m_database) m_database->dispose();
}

}  // namespace marovell
