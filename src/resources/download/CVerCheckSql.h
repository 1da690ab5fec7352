#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/World.h"
#include "platform/storage/Database.h"

namespace marovell {

// Remembers which version of each downloaded file is on the device, in the database "fileversion.db".
class CVerCheckSql : public Owner {
public:
    static CVerCheckSql& getInstance() { return World::current().single<CVerCheckSql>(); }

    // Reads what earlier runs have noted, and then calls back. Without a usable disk that is nothing.
    void init(Task callback);

    // By the names of files.
    const std::map<std::string, std::string>& gs_oVersionData() const { return m_oVersionData; }
    void addItem(const std::string& name, const std::string& version, const std::string& id);

private:
    friend class World;
    CVerCheckSql() = default;

    void onDispose() override;

    std::map<std::string, std::string> m_oVersionData;
    std::shared_ptr<Database> m_database;
};

}  // namespace marovell
