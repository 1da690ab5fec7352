/*
 * Compares the server's list with the local copies and downloads what differs. init has to finish
 * before load, which walks the parsed list, collects the files whose check asks for a download and
 * queues them with the shared loader. Each arrival is written to disk, and the end of the queue
 * saves the list itself. Any failure on the way ends in fail.
 */
#include "resources/download/StorageDownloadManager.h"

#include <set>
#include <stdexcept>

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"

namespace marovell {

void StorageDownloadManager::init(Task done) {
    debug("LOG6", "config init");
    const auto goOn = [this, done](bool isListed) {
        if (!isListed) return fail();
        debug("LOG6", "config Complete");
        done();
    };
    m_config.load({*this, goOn});
}

void StorageDownloadManager::load(Task done) {
    debug("LOG6", "file load");
    std::set<std::string> names;
    for (const pugi::xml_node group : m_config.listXML()->document_element().children()) {
        for (const pugi::xml_node item : group.children()) {
            const StorageFile file(item);
            // Addresses that differ only in their version share one local name; the first on the
            // list is taken. As check may delete the copy, it is asked only once for a name.
            const bool isNew = names.insert(file.localName).second;
            if (!isNew) SDefine::s_trace("동일한 파일이 들어왔습니다. name = ", file.name);
            if (isNew && file.check()) m_files.emplace(file.name, file);
        }
    }
    const std::string& server = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strMobileResourceURL;
    for (const auto& [name, file] : m_files) {
        // The id is the file's address without the server, which is also its key in m_files;
        // downloadComplete finds the file again by it.
        CLoaderManager::getInstance().load2({.id = name, .url = server + name, .extension = "dat", .size = file.size});
    }
    CLoaderManager::getInstance().LoadStart({
        .loader_queuq_complete = {*this, [this, done] { finish(done); }},
        .loader_each_complete = {*this, [this](LoaderFile& loaded) { downloadComplete(loaded); }},
        .loader_queuq_fail = {*this, [this](const LoaderFile&) { fail(); }},
    });
}

void StorageDownloadManager::downloadComplete(LoaderFile& loaded) {
    // Counted before the signal, so that listeners read the new number.
    ++m_loadedFiles;
    downloaded();
    // Takes the bytes out of the loader, which then no longer holds them.
    const std::string bytes = std::get<std::string>(std::exchange(loaded.content, {}));
    if (bytes.empty()) throw std::runtime_error("데이터 로드에 실패 하였습니다. name = " + loaded.id);
    if (!m_files.at(loaded.id).downloadComplete(bytes)) fail();
}

void StorageDownloadManager::finish(const Task& done) {
    debug("LOG2", "onCompleteQueueFinished");
    // The list is saved after the downloads, so a run that breaks off earlier leaves the list of
    // the run before in place.
    if (!m_config.save()) return fail();
    done();
}

void StorageDownloadManager::fail() {
    debug("LOG2", "CHomeDataLoading::onFail2Queue");
    dispose();
    failed();
}

}  // namespace marovell
