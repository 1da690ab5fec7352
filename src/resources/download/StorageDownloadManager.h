#pragma once

#include <map>

#include "platform/Signal.h"
#include "resources/download/ConfigFile.h"
#include "resources/download/StorageFile.h"
#include "resources/loading/CLoaderManager.h"

namespace marovell {

// Brings the copies of the resource files on this device up to date, once: it downloads each file of the server's list
// that is missing here or has another version there.
class StorageDownloadManager : public Owner {
public:
    void init(Task done);  // fetches the list
    void load(Task done);  // compares and downloads

    std::size_t gs_ototalFileNum() const { return m_files.size(); }
    int gs_oCurrentFileLoadNumber() const { return m_loadedFiles; }
    Signal<> downloaded;  // tells of each file

    Signal<> failed;  // and nothing is done any more

private:
    void downloadComplete(LoaderFile& loaded);
    void finish(const Task& done);
    void fail();
    void onDispose() override { m_config.dispose(); }

    ConfigFile m_config;
    std::map<std::string, StorageFile> m_files;  // those that are downloaded, by their addresses
    int m_loadedFiles = 0;
};

}  // namespace marovell
