#include "resources/download/CFileLoaderManager.h"

#include <set>
#include <stdexcept>

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "display/NativeDialog.h"
#include "platform/Platform.h"
#include "resources/download/CVerCheckSql.h"
#include "resources/loading/FileAddress.h"
#include "resources/storage/URLs.h"

namespace marovell {

namespace {

// Where the copy of a file is.
Path placeOf(const std::string& name) {
    return URLs::getInstance().ROOT() / Path(name).lexically_normal();
}

// Copies are in folders of the storage root. Beside these lie the game's databases and their journals, whose names have
// a point; a folder of such a name would be in their way.
bool hasPlace(const std::string& name) {
    const std::string folder = Path(name).lexically_normal().parent_path();
    return FileAddress::isInside(name) && !folder.empty() && folder.find('.') == folder.npos;
}

const std::string& server() {
    return CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strMobileResourceURL;
}

std::string listName() {
    const int version = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_iMobileResourceVersion;
    return version > 0 ? "start_" + std::to_string(version) + ".xml" : "start.xml";
}

Files& files() {
    return World::current().platform().files;
}

}  // namespace

void CFileLoaderManager::StartLoad(Task complete) {
    debug("LOG6", "StartLoad");
    m_complete = std::move(complete);
    m_pass = std::make_shared<Owner>();
    m_files = m_loadedFiles = 0;
    debug("LOG6", "config init");
    const auto loadList = [this] {
        m_listLoader.load(server() + listName(), {*m_pass, [this](const auto& list) { takeList(list); }});
    };
    CVerCheckSql::getInstance().init({*m_pass, loadList});
}

void CFileLoaderManager::takeList(const UrlLoader::Content& list) {
    const Content document = readXml(list.value_or(""));
    if (!isThere(document)) return fail();

    debug("LOG6", "config Complete");
    debug("LOG6", "file load");
    std::set<std::string> names;
    for (const pugi::xml_node group : std::get<XmlPtr>(document)->document_element().children()) {
        for (const pugi::xml_node item : group.children()) {
            const std::string url = item.attribute("url").value();
            const bool isNew = names.insert(FileAddress::withoutVersion(url)).second;
            if (!isNew) SDefine::s_trace("동일한 파일이 들어왔습니다. name = ", url);
            if (!isNew || !isWanted(item)) continue;
            ++m_files;
            CLoaderManager::getInstance().load2({.id = item.attribute("id").value(),
                                                 .url = server() + url,
                                                 .extension = "dat",
                                                 .size = item.attribute("size").as_ullong()});
        }
    }
    CLoaderManager::getInstance().LoadStart({
        .loader_queuq_complete = {*m_pass, [this, list] { finish(*list); }},
        .loader_each_complete = {*m_pass, [this](LoaderFile& file) { downloadComplete(file); }},
        .loader_queuq_fail = {*m_pass, [this](const LoaderFile&) { fail(); }},
    });
}

bool CFileLoaderManager::isWanted(const pugi::xml_node& item) const {
    const std::string url = item.attribute("url").value(), name = FileAddress::withoutVersion(url);
    if (!hasPlace(name)) return false;
    if (CGlobalInfo::getInstance().gs_bDevPage() || !files().exists(placeOf(name))) return true;

    const auto& versions = CVerCheckSql::getInstance().gs_oVersionData();
    const auto version = versions.find(name);
    const bool isMarked = std::string_view(item.attribute("fileDel").value()) == "true";
    const bool hasChanged = version == versions.end() || version->second != FileAddress::version(url);
    if (!hasChanged) SDefine::s_trace("같은 값이 들어온다.");
    if (isMarked || (hasChanged && url.find(".zip") != url.npos)) files().remove(placeOf(name));
    return hasChanged && !isMarked;
}

void CFileLoaderManager::downloadComplete(LoaderFile& file) {
    ++m_loadedFiles;
    event_each_complete();
    const std::string url = file.url.substr(server().size()), name = FileAddress::withoutVersion(url);
    const std::string bytes = std::get<std::string>(std::exchange(file.content, {}));
    if (bytes.empty()) throw std::runtime_error("데이터 로드에 실패 하였습니다. name = " + url);
    if (!files().write(placeOf(name), bytes)) return fail();
    CVerCheckSql::getInstance().addItem(name, FileAddress::version(url), file.id);
}

void CFileLoaderManager::finish(const std::string& list) {
    debug("LOG2", "onCompleteQueueFinished");
    if (!files().write(URLs::getInstance().ROOT() / "start.xml", list)) return fail();
    debug("LOG6", "CFileLoaderManager::downloadCompleteHandler");
    const Task complete = std::exchange(m_complete, nullptr);
    complete();
}

void CFileLoaderManager::fail() {
    debug("LOG2", "CHomeDataLoading::onFail2Queue");
    m_pass->dispose();
    const auto signOut = [](int) {
        const auto& main = CApplicationFacade::getInstance().gs_oParentLayer();
        if (main) main->FacebookLogOut(false);
    };
    NativeDialog::show("", "게임 데이터 로드에 실패 하셨습니다.", {"OK"}, {*this, signOut});
}

void CFileLoaderManager::onDispose() {
    if (m_pass) m_pass->dispose();
    m_listLoader.dispose();
}

}  // namespace marovell
