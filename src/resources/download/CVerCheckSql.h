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

    void init(Task callback);  // opens the database

    // Reads what earlier runs have noted. Without a usable disk that is nothing.
    void seleteDb(Task callback);
    const std::map<std::string, std::string>& gs_oVersionData() const { return m_oVersionData; }  // by names of files

    // Note the version of a file that is new, or of one that is known.
    void addItem(const std::string& name, const std::string& version, const std::string& id);
    void addUpdateItem(const std::string& name, const std::string& version);

private:
    friend class World;
    CVerCheckSql() = default;

    void onDispose() override;

    std::map<std::string, std::string> m_oVersionData;
    std::shared_ptr<Database> m_database;
};

}  // namespace marovell
