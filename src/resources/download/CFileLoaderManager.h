#pragma once

#include <memory>

#include "resources/download/IFileLoader.h"
#include "resources/download/StorageDownloadManager.h"

namespace marovell {

// Has the copies of the resource files brought up to date for the loading screen. When that fails, the player is told,
// and goes to the sign-in page.
class CFileLoaderManager : public Owner, public IFileLoader {
public:
    void StartLoad(Task complete) override;

    int gs_iCurrentFileNum() const override { return m_manager ? m_manager->gs_oCurrentFileLoadNumber() : 0; }
    int gs_iTotalFileNum() const override { return m_manager ? int(m_manager->gs_ototalFileNum()) : 0; }
    std::string_view gs_strPreFix() const override { return "Files DownLoading: "; }

private:
    void tellPlayer();
    void onDispose() override;

    std::shared_ptr<StorageDownloadManager> m_manager;  // since the first start
};

}  // namespace marovell
