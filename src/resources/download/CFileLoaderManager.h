#pragma once

#include <memory>

#include "resources/download/IFileLoader.h"
#include "resources/loading/CLoaderManager.h"
#include "resources/loading/UrlLoader.h"

namespace marovell {

// Brings the copies of the resource files on this device up to date: takes the list from the resource server and
// downloads each file that is missing or has another version there. When that fails, the player is told, and goes to
// the sign-in page.
class CFileLoaderManager : public Owner, public IFileLoader {
public:
    void StartLoad(Task complete) override;

    int gs_iCurrentFileNum() const override { return m_loadedFiles; }
    int gs_iTotalFileNum() const override { return m_files; }
    std::string_view gs_strPreFix() const override { return "Files DownLoading: "; }

private:
    void takeList(const UrlLoader::Content& list);
    bool isWanted(const pugi::xml_node& item) const;
    void downloadComplete(LoaderFile& file);
    void finish(const std::string& list);
    void fail();
    void onDispose() override;

    Task m_complete;
    std::shared_ptr<Owner> m_pass;  // hears of the downloads until one fails
    UrlLoader m_listLoader;
    int m_files = 0;
    int m_loadedFiles = 0;
};

}  // namespace marovell
