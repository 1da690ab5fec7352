/*
 * Changes the language in stages. The choice is stored at once; English is then announced right
 * away, while another language first queues its preload files. As these arrive, packs move to
 * CPackDecryptManager and XML stays with the loader, until the end of the queue registers texts
 * and fonts and announces the change. Because loading takes time, the language travels with the
 * callback and is compared with the choice at the end.
 */
#include "resources/language/CLanguageDataLoading.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "resources/language/CLanguageContnesManager.h"
#include "resources/language/CPackDecryptManager.h"
#include "resources/loading/CFileListManager.h"
#include "resources/loading/CLoaderManager.h"

namespace marovell {

void CLanguageDataLoading::Loading(const std::string& language) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_strSelectLanguage(language);
    // Read back from the global object, so what is stored there decides, not the argument.
    if (global.gs_strSelectLanguage() == SDefine::LANG_ENG) {
        sendChangeLanguageMessage(std::string(SDefine::LANG_ENG));
    } else {
        load(global.gs_strSelectLanguage());
    }
}

void CLanguageDataLoading::load(const std::string& language) {
    // The query is added to the address only; the id stays plain, as the results are looked up by
    // it later.
    const std::string query = "?cachebuster=" + CGlobalInfo::getInstance().gs_strCacheBuster();
    for (const SFileInfo& file : CFileListManager::getInstance().gs_aFileList()) {
        if (file.group != language || !file.preload) continue;
        const bool isPack = file.extension == "pak";
        // Packs are kept after a change, so coming back to a language doesn't load them again.
        if (isPack && CPackDecryptManager::getInstance().GetPackObject(file.id)) continue;
        CLoaderManager::getInstance().load2({.id = file.id,
                                             .url = file.url + query,
                                             .extension = file.extension,
                                             .size = file.size,
                                             .read = isPack ? CPackDecryptManager::PackBinaryDecoder : nullptr});
    }
    CLoaderManager::getInstance().LoadStart({
        .loader_queuq_complete = {*this, [this, language] { LoadCompleteNextProcess(language); }},
        .loader_each_complete = {*this, [this](LoaderFile& file) { keep(file); }},
        .loader_queuq_fail = {*this,
                              [](const LoaderFile& file) { debug("LOG_EXCEPTION", " Binary Load Fail :", file.id); }},
    });
}

void CLanguageDataLoading::keep(LoaderFile& file) {
    // Anything but a pack is left in the loader, from which LoadCompleteNextProcess reads the XML.
    if (auto* pack = std::get_if<Pack>(&file.content)) {
        debug("LOG7", "OnCompleteLoadHandler : ", file.id);
        CPackDecryptManager::getInstance().add(file.id, std::move(*pack));
        // The pack has been moved out, so the loader's entry is reset rather than left with its
        // remains.
        file.content = {};
    }
}

void CLanguageDataLoading::LoadCompleteNextProcess(const std::string& language) {
    debug("LOG2", "onCompleteQueueFinished");
    if (CGlobalInfo::getInstance().gs_strSelectLanguage() != language) return;  // changed again meanwhile

    CLanguageContnesManager& texts = CLanguageContnesManager::getInstance();
    // AddXML resolves numbers while it reads, so the libraries go in during the first pass and the
    // named texts in the second, whatever their order in the file list.
    for (const bool library : {true, false}) {  // which the other texts refer to
        for (const SFileInfo& file : CFileListManager::getInstance().gs_aFileList()) {
            // Null for packs and for whatever else isn't XML; such files are skipped.
            const auto* xml = std::get_if<XmlPtr>(&CLoaderManager::getInstance().getResource2(file.id));
            if (file.group != language || !xml) continue;
            const std::string_view group = (*xml)->document_element().first_attribute().value();
            if ((group == "languagelib") == library) texts.AddXML(xml->get(), language);
        }
    }
    // The numbers are resolved by now. If they stayed, this language's texts could fill gaps in
    // the library of the next one.
    texts.ClearLibrary();

    // For "tai" the names are "tai_bold" and "tai_regular"; one that is in no pack is passed over.
    // AddFont refuses a name that it has, so a repeated change adds nothing twice.
    for (const char* cut : {"_bold", "_regular"}) {
        if (const auto font = CPackDecryptManager::getInstance().GetPackClass(language + cut)) {
            texts.AddFont(language + cut, FileBytes(*font, font));
        }
    }
    // Comes last, so that receivers find the new texts and fonts in place when they read them
    // again.
    sendChangeLanguageMessage(language);
}

void CLanguageDataLoading::sendChangeLanguageMessage(std::string language) {
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    facade.sendNotification(SFacadeMessage::MAIN_TO_GAME_NOTI, language, SFacadeMessage::MAIN_CHANGE_LANGUAGE);
}

}  // namespace marovell
