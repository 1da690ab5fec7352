#pragma once

#include "core/ICookieManager.h"
#include "core/IInAppManager.h"
#include "core/VersionCheck.h"
#include "core/records/SAppInfo.h"
#include "core/records/SMyInfo.h"
#include "core/state/AccountState.h"
#include "core/state/BuildSettings.h"
#include "core/state/ProgramState.h"
#include "core/state/SessionState.h"
#include "platform/World.h"

namespace marovell {

// The state of the running game, which every part reads and writes. Nobody is told of a change, but for that of the
// stage. Values that are read and written and no more are in the groups that this class is made of; the group tells how
// long a value lasts.
class CGlobalInfo : public Owner, public BuildSettings, public ProgramState, public AccountState, public SessionState {
public:
    static CGlobalInfo& getInstance() { return World::current().single<CGlobalInfo>(); }

    // Forgets the session, when the player has signed out.
    void clear();

    SMyInfo& gs_oMyInfo() { return m_oMyInfo; }
    const SMyInfo& gs_oMyInfo() const { return m_oMyInfo; }
    SAppInfo& gs_oMobileAppInfo() { return m_oMobileAppInfo; }
    const SAppInfo& gs_oMobileAppInfo() const { return m_oMobileAppInfo; }

    // What the player sees: SDefine::STAGE_LOADING, STAGE_HOME, STAGE_BETWEEN_HOME_AND_GAME or STAGE_GAME. Each writing
    // sends GAMESTAGE_CHANGE.
    const std::string& gs_strCurrentStage() const { return m_strCurrentStage; }
    void gs_strCurrentStage(std::string_view stage);
    bool isAtTable() const;  // sees one; in a game he is already on the way there

    // The player is in a round tournament.
    bool gs_bRoundTournament() const;
    bool isInGame() const;  // of either kind

    // Takes a language ("kor") or a locale ("ko_KR"), and answers the language. Korean is there for developers only.
    const std::string& gs_strSelectLanguage() const { return m_strSelectLanguage; }
    void gs_strSelectLanguage(std::string_view languageOrLocale);
    const std::string& gs_strSelectLanguage_FacebookLocale() const { return m_strSelectLanguage_FacebookLocale; }

    // "KR". Once it was a country with a slow network, the game stays quiet in the lobby.
    const std::string& gs_strCountryCode() const { return m_strCountryCode; }
    void gs_strCountryCode(std::string_view code);
    bool gs_bSlowNetworkCountry() const { return m_bSlowNetworkCountry; }

    bool gs_bTutorialMode() const { return m_bTutorialMode; }
    void gs_bTutorialMode(bool on);
    bool gs_bTutorialInGame() const { return m_bTutorialInGame; }
    void gs_bTutorialInGame(bool on);

    // The name of the folders in which this build keeps its own files. The developers' has others than the player's.
    std::string buildName() const;

    // What the game remembers from one run to the next; nothing as long as there is no store. What accounts sign in
    // with has a protected place of its own: see Credentials.
    Property<std::shared_ptr<ICookieManager>> gs_oCookieManager;
    std::string getCookietoString(std::string_view key) const;
    void setCookietoString(std::string_view key, std::string_view value);
    void setCookieOption(std::string_view key, bool flag);
    bool getCookieOption(std::string_view key) const;  // on until the player switches it off
    void removeCookie(std::string_view key);

    // The player's choice, else the device's.
    std::string gs_strCurrentLocale() const;

    Property<std::shared_ptr<IInAppManager>> gs_oInAppManager;

    // See VersionCheck.
    void GetAppVersionCheck(Callback<void(bool)> callback) { m_versionCheck.start(std::move(callback)); }

    // The link of a feed post.
    std::string getFeedRedirectUrl(std::string_view token) const;

    // Empty for an unknown country, and the game knows none: whoever asks shows the code itself.
    std::string GetCountryCodeToFullName(std::string_view) const { return {}; }

    // Tables that could not be joined. One that was added twice must be removed twice.
    void addGameTableIdList(std::string tableId) { m_errorTables.push_back(std::move(tableId)); }
    void removeGameTableIdList(std::string_view tableId);
    bool isCheckErrorTableUid(std::string_view tableId) const;

    // The last lines of the log.
    static constexpr std::size_t MAX_CHAR_LOG = 2000;
    Property<std::string> gs_strDebugLog;
    Property<std::string> gs_strDebug_PacketLog;

    // Nobody here calls these.
    const SPromotionInfo2* GetPromotionInfo(std::string_view key) const;
    void appendDebugLog(std::string_view line);
    void appendPacketDebugLog(std::string_view line);
    // "$" for "USD"; empty for an unknown currency.
    std::string GetISOCodeToSimbol(std::string_view currencyCode) const;

private:
    friend class World;
    CGlobalInfo();
    void forgetAccount();

    SMyInfo m_oMyInfo;
    SAppInfo m_oMobileAppInfo;
    std::string m_strSelectLanguage;
    std::string m_strSelectLanguage_FacebookLocale;
    std::string m_strCountryCode;
    bool m_bSlowNetworkCountry = false;
    std::vector<std::string> m_errorTables;
    VersionCheck m_versionCheck;
};

}  // namespace marovell
