/*
 * Runs one download at a time and passes its signals on as events. Each start chains the two steps
 * of a new manager, init and then load, so the caller's callback runs only when the second has
 * finished. When either step fails, a dialog appears whose button logs the player out through the
 * parent layer, if there is one.
 */
#include "resources/download/CFileLoaderManager.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "display/NativeDialog.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

void CFileLoaderManager::StartLoad(Task complete) {
    debug("LOG6", "StartLoad");
    // A second start stops the run before it, and the counts begin at 0 again.
    if (m_manager) m_manager->dispose();
    m_manager = std::make_shared<StorageDownloadManager>();
    m_manager->downloaded.add({*this, [this] { m_events.dispatchEvent(CFileEvent::EVENT_EACH_COMPLETE); }});
    m_manager->failed.add(*this, &CFileLoaderManager::tellPlayer);
    const auto finish = [complete] {
        debug("LOG6", "CFileLoaderManager::downloadCompleteHandler");
        complete();
    };
    m_manager->init({*this, [this, finish] { m_manager->load({*this, finish}); }});
}

void CFileLoaderManager::tellPlayer() {
    constexpr int loadFailed = 1575, ok = 189;
    const auto signOut = [](int) {
        const auto& main = CApplicationFacade::getInstance().gs_oParentLayer();
        if (main) main->FacebookLogOut(false);
    };
    NativeDialog::show("", localized(loadFailed), {{"OK", localized(ok)}}, {*this, signOut});
}

void CFileLoaderManager::onDispose() {
    if (m_manager) m_manager->dispose();
}

}  // namespace marovell
