/*
 * Brings groups of files from the CLoaderManager to the managers that keep them. A load is set up
 * with prepare(), filled group by group with add() and set going with start(); its files then come
 * back one by one to keep() or fail(), and finish() ends it. A group can be loaded once the list
 * that names it has been read, by StartLoad() or StartXMLLoad(). The loads of one loader share
 * m_loadedGroups, while each counts its own files.
 */
#include "resources/loading/CGameDataLoading.h"

#include "base/CDebug.h"
#include "core/CCompositClassManager.h"
#include "core/CGlobalInfo.h"
#include "resources/language/CLanguageContnesManager.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CContensManager.h"
#include "resources/loading/CFileListManager.h"
#include "resources/loading/CZipManager.h"
#include "resources/loading/FileAddress.h"
#include "resources/storage/IURLs.h"

namespace marovell {

namespace {

// Where start.xml is, and the files that it names.
std::string resourceFolder() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const IURLs& urls = *CCompositClassManager::getInterface().gs_oURLs();
    return (global.gs_bWeb() ? global.gs_strWebResourceUrl() : urls.BaseURL()) + "/";
}

void tellPlayer() {
    const auto& alert = CCompositClassManager::getInterface().gs_oNaitiveAlertWindow();
    if (alert) alert->showResourceLoadFail();
}

// Of the colours and chairs in the group "holdem", only those of the table that is entered are loaded.
bool isForTable(const SFileInfo& file) {
    // With 6 seats, "holdemtablechairhalf9" is another table's and "holdemtablechairhalf6" is not.
    // A file whose id has neither part is loaded for each table.
    const auto isOther = [&](const std::string& part, auto wanted) {
        return file.id.find(part) != file.id.npos && file.id.find(part + std::to_string(wanted)) == file.id.npos;
    };
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    return !isOther("holdemtablecolorhalf", global.gs_oMyInfo().gs_iChannelCodeOfEnterTables) &&
           !isOther("holdemtablechairhalf", global.gs_uiCurrentMaxPlayer());
}

}  // namespace

CGameDataLoading::CGameDataLoading() {
    // A group that has been released must count as not loaded, or those who ask IsExsitGroup()
    // would not bring it again.
    CFileListManager::getInstance().removed.add(*this, &CGameDataLoading::UnLoadGroup);
    CAssetManager::getInstance().disposed.add(*this, &CGameDataLoading::forgetGroups);
}

void CGameDataLoading::StartLoad(Task complete) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    CFileListManager::getInstance().AddXML(global.gs_oFirstLoadXML().get());
    const std::string group = global.gs_bWeb() ? "login_web" : "login";
    prepare(group, std::move(complete), true);
    add(group, "");
    start();
}

void CGameDataLoading::StartXMLLoad(Task complete) {
    const auto take = [complete](const UrlLoader::Content& file) {
        // A failed download is handed on as empty text, to end like a damaged list: the player is
        // told, and complete isn't called.
        const Content list = readXml(file.value_or(""));
        if (!isThere(list)) {
            debug("ERROR", "초기 starxml.load 실패");
            return tellPlayer();
        }
        debug("LOG6", "CGameDataLoading::onXMLCompleteQueue");
        CFileListManager::getInstance().AddExXML(std::get<XmlPtr>(list).get());
        complete();
    };
    m_listLoader.load(resourceFolder() + "start.xml", {*this, take});
}

void CGameDataLoading::StartHomeLoad(const std::string& group, Task complete) {
    debug("LOG6", "CGameDataLoading::StartHomeLoad GroupID:", group);
    prepare(group, std::move(complete), false);
    add(group, resourceFolder());
    const SFileGroup* list = CFileListManager::getInstance().getGroupList(group);
    if (list && !list->childloadgroup.empty()) {
        for (const std::string& child : list->childloadgroup) add(child, resourceFolder());
        // On the web one more group comes along, but not again while it counts as loaded.
        const bool forWeb = CGlobalInfo::getInstance().gs_bWeb() && !IsExsitGroup("webresource");
        if (forWeb) add("webresource", resourceFolder());
    }
    start();
}

void CGameDataLoading::StartGroupLoad(const std::string& group, Task complete) {
    // Without a name nothing is started, and complete isn't called.
    if (group.empty()) return;
    prepare(group, std::move(complete), true);
    add(group, resourceFolder());
    start();
}

void CGameDataLoading::prepare(const std::string& group, Task complete, bool tellsFailure) {
    // A new object for each load, as the callbacks of an earlier one may still hold theirs and
    // count in it.
    m_load =
        std::make_shared<Load>(Load{.group = group, .complete = std::move(complete), .tellsFailure = tellsFailure});
}

void CGameDataLoading::add(const std::string& group, const std::string& folder) {
    const SFileGroup* list = CFileListManager::getInstance().getGroupList(group);
    if (!list) return debug("ERROR", "no group ", group);
    // Counts as loaded from here on, before a file has arrived; fail() takes it back.
    m_loadedGroups.insert(group);
    for (const SFileInfo& file : list->items) {
        if (group == "holdem" && !isForTable(file)) continue;
        ++m_load->files;
        // A "fnt" file is passed on as XML, so that it arrives as a document and can become a
        // font.
        CLoaderManager::getInstance().load2({
            .id = file.id,
            .url = folder + file.url,
            .extension = file.extension == "fnt" ? "xml" : file.extension,
            .datatype = file.type,
            .group = group,
            .size = file.size,
            .read = file.type == "zip" ? readDocuments : nullptr,
        });
    }
}

void CGameDataLoading::start() {
    const auto load = m_load;
    CLoaderManager::getInstance().LoadStart({
        .loader_queuq_complete = {*this, [this, load] { finish(*load); }},
        .loader_each_complete = {*this, [this, load](LoaderFile& file) { keep(*load, file); }},
        .loader_queuq_fail = {*this, [this, load](const LoaderFile& file) { fail(*load, file); }},
    });
}

void CGameDataLoading::keep(Load& load, LoaderFile& file) {
    ++load.loadedFiles;
    const std::string name = FileAddress::assetName(file.id);
    Content content = std::exchange(file.content, {});
    // Game data goes to both managers, to this one first, because the content is moved away below.
    if (const auto* xml = std::get_if<XmlPtr>(&content); xml && file.datatype == "gamedata") {
        CContensManager::getInstance().AddXML(xml->get(), name);
    }
    if (auto* documents = std::get_if<Documents>(&content)) {
        // Documents are filed under the group that the load was started for, even when a child
        // group lists the pack.
        for (const ZipEntry& each : *documents) CZipManager::getInstance().Add(each, each.name, load.group);
    } else {
        CAssetManager::getInstance().assetLoadProcess(name, std::move(content));
    }
    // Not told for a file that failed, so loadedFiles can end below files.
    loader_each_complete();
}

void CGameDataLoading::fail(Load& load, const LoaderFile& file) {
    // One missing file is enough to make its group count as not loaded. The player is told at the
    // first one, not at those after it.
    m_loadedGroups.erase(file.group);
    if (!std::exchange(load.hasFailed, true) && load.tellsFailure) tellPlayer();
}

void CGameDataLoading::finish(Load& load) {
    debug("LOG6", "CGameDataLoading::onCompleteQueue");
    // Waits until here because a description may arrive before its picture.
    CAssetManager::getInstance().loadAltasXML();
    // The load may live on as m_load, so it gives up the callback, and what that holds, before the
    // call.
    const Task complete = std::exchange(load.complete, nullptr);
    complete();
}

void CGameDataLoading::LanguageLoad(const std::string& language) {
    for (const char* file : {"languagelib", "dialog"}) {
        // For "eng" these are "languagelibeng" and "dialogeng"; one that isn't loaded is passed on
        // as null.
        const XmlPtr document = CAssetManager::getInstance().getXml(file + language);
        CLanguageContnesManager::getInstance().AddXML(document.get(), language);
    }
}

}  // namespace marovell
