#pragma once

#include "mvc/Proxy.h"
#include "resources/language/CLanguageDataLoading.h"

namespace marovell {

// Brings the shell from one stage to the next, and the top bar up to date; the notification's type tells which.
class CJovChangeMsgProxy : public Proxy {
public:
    static constexpr const char* NAME = "main_changemsgproxy";
    static constexpr std::string_view MAIN_LOGINTOLOADING = "main_logintoloading",
                                      MAIN_LOBBYTOHOME = "main_lobbytohome", MAIN_HOMETOLOBBY = "main_hometolobby";

    CJovChangeMsgProxy() : Proxy(NAME) {}

    void ChangeStage(const Notification& notification);

    // Nobody here calls this. It is for whoever changes the language.
    CLanguageDataLoading& languageLoading() { return m_languageLoading; }

private:
    void leaveLobby();
    void setLocation(std::string_view stage);
    void onDispose() override { m_languageLoading.dispose(); }

    CLanguageDataLoading m_languageLoading;
};

}  // namespace marovell
