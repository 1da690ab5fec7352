#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "platform/Signal.h"
#include "resources/loading/CLoaderManager.h"
#include "resources/loading/UrlLoader.h"

namespace marovell {

// Loads groups of files and hands each file to whom it belongs: to the CAssetManager, the CZipManager or the
// CContensManager. Everybody who loads groups has a loader of his own. Loads wait for each other; each calls back when
// it has ended, which may be at once. A file that can't be loaded is left out.
class CGameDataLoading : public Owner {
public:
    CGameDataLoading();

    // The files of the first screens.
    void StartLoad(Task complete);

    // The list of all other groups. If it can't be had, the player is told, and goes to the sign-in page.
    void StartXMLLoad(Task complete);

    // A group with the groups that belong to it.
    void StartHomeLoad(const std::string& group, Task complete);

    // One group. The player is told if a file is missing.
    void StartGroupLoad(const std::string& group, Task complete);

    // Whether this loader has loaded a group, or is about to. One with missing files doesn't count, nor one that has
    // been removed again.
    bool IsExsitGroup(const std::string& group) const { return m_loadedGroups.contains(group); }
    void UnLoadGroup(const std::string& group) { m_loadedGroups.erase(group); }

    // Brings the texts of a language from the loaded files to the CLanguageContnesManager.
    void LanguageLoad(const std::string& language);
    const std::vector<std::string>& gs_vLanguageType() const { return m_languages; }

    // Files of the load that was started last.
    bool missesFiles() const { return m_load && m_load->hasFailed; }
    int gs_iCurrentFileNum() const { return m_load ? m_load->loadedFiles : 0; }
    int gs_iTotalFileNum() const { return m_load ? m_load->files : 0; }
    Signal<> loader_each_complete;  // tells of each file

private:
    struct Load {
        std::string group;
        Task complete;
        bool tellsFailure = false;
        bool hasFailed = false;
        int files = 0;
        int loadedFiles = 0;
    };

    void prepare(const std::string& group, Task complete, bool tellsFailure);
    void add(const std::string& group, const std::string& folder);
    void start();
    void keep(Load& load, LoaderFile& file);
    void fail(Load& load, const LoaderFile& file);
    void finish(Load& load);
    void forgetGroups() { m_loadedGroups.clear(); }
    void onDispose() override { m_listLoader.dispose(); }

    std::set<std::string> m_loadedGroups;
    std::shared_ptr<Load> m_load;  // the last one
    UrlLoader m_listLoader;
    const std::vector<std::string> m_languages = {"eng", "tai"};
};

}  // namespace marovell
