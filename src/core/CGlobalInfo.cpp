#include "core/CGlobalInfo.h"

#include <algorithm>

#include "base/CDebug.h"
#include "base/Utf8.h"
#include "core/CApplicationFacade.h"
#include "core/CCollectionManager.h"
#include "core/CSecretBoxManager.h"
#include "core/CSpecialBonusManager.h"
#include "core/CTutorialInfoManager.h"
#include "core/CUtilFunctions.h"
#include "core/Credentials.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"

namespace marovell {

namespace {

struct Language {
    std::string_view localePrefix;
    std::string_view code;
    std::string_view locale;
};

constexpr Language english = {"en_", SDefine::LANG_ENG, SDefine::LOCALE_ENG};
constexpr Language languages[] = {
    {"ko_", SDefine::LANG_KOR, SDefine::LOCALE_KOR}, {"id_", SDefine::LANG_IND, SDefine::LOCALE_IND},
    {"es_", SDefine::LANG_SPA, SDefine::LOCALE_SPA}, {"fr_", SDefine::LANG_FRE, SDefine::LOCALE_FRE},
    {"zh_", SDefine::LANG_TAI, SDefine::LOCALE_TAI}, {"vi_", SDefine::LANG_VIE, SDefine::LOCALE_VIE},
    {"th_", SDefine::LANG_THA, SDefine::LOCALE_THA}, {"pt_", SDefine::LANG_POR, SDefine::LOCALE_POR},
};

constexpr std::string_view slowNetworkCountries[] = {"PE", "PA", "PH", "EC", "IN", "VE", "DZ",
                                                     "ID", "TN", "IQ", "PK", "DO", "NI", "EG"};

void appendToTail(std::string& tail, std::string_view line) {
    tail.append(line) += '\n';
    std::size_t start = tail.size(), length = 0;  // in the 16-bit units in which texts are counted
    for (std::size_t i = tail.size(); i-- > 0;) {
        if (isWithinLetter(tail[i])) continue;
        length += static_cast<unsigned char>(tail[i]) >= 0xF0 ? 2 : 1;
        if (length > CGlobalInfo::MAX_CHAR_LOG) break;
        start = i;
    }
    tail.erase(0, start);
}

}  // namespace

CGlobalInfo::CGlobalInfo() : m_strSelectLanguage(english.code), m_strSelectLanguage_FacebookLocale(english.locale) {
    m_oMobileAppInfo.accountChanged.add({*this, [this] { forgetAccount(); }});
}

void CGlobalInfo::clear() {
    SessionState::operator=({});
    gs_bAppActivated(false);  // until the display starts again
    m_oMyInfo.clear();
}

void CGlobalInfo::forgetAccount() {
    AccountState::operator=({});
    m_oMyInfo.reset();
    CTutorialInfoManager::getInstance().clear();
    CSpecialBonusManager::getInstance().clear();
    CCollectionManager::getInstance().clear();
    CSecretBoxManager::getInstance().clear();
}

void CGlobalInfo::gs_strCurrentStage(std::string_view stage) {
    m_strCurrentStage = stage;
    gs_strNetworkState(stage);
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::GAMESTAGE_CHANGE);
}

bool CGlobalInfo::isAtTable() const {
    return m_strCurrentStage == SDefine::STAGE_GAME;
}

bool CGlobalInfo::gs_bRoundTournament() const {
    return m_oMyInfo.gs_strGameId == SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
}

bool CGlobalInfo::isInGame() const {
    return m_oMyInfo.gs_strGameId == SDefine::GAMEID_BLACKJACK || gs_bRoundTournament();
}

void CGlobalInfo::gs_strSelectLanguage(std::string_view wanted) {
    const auto* found = std::ranges::find_if(languages, [&](const Language& language) {
        return wanted == language.code || wanted.find(language.localePrefix) != std::string_view::npos;
    });
    const bool known =
        found != std::end(languages) && (found->code != SDefine::LANG_KOR || CDebug::getInstance().s_bLogUsed);
    const Language& language = known ? *found : english;
    m_strSelectLanguage = language.code;
    m_strSelectLanguage_FacebookLocale = language.locale;
}

void CGlobalInfo::gs_strCountryCode(std::string_view code) {
    if (code.empty()) return;
    m_strCountryCode = code;
    if (std::ranges::count(slowNetworkCountries, code)) m_bSlowNetworkCountry = true;
}

void CGlobalInfo::gs_bTutorialMode(bool on) {
    m_bTutorialMode = on;
    debug("LOG7", "+++++++++++gs_bTutorialMode:", on);
}

void CGlobalInfo::gs_bTutorialInGame(bool on) {
    m_bTutorialInGame = on;
    debug("LOG7", "_______gs_bTutorialInGame:", on);
}

std::string CGlobalInfo::buildName() const {
    return gs_strBundleID() + (World::current().platform().device.facts.forDevelopers ? ".debug" : "");
}

std::string CGlobalInfo::getCookietoString(std::string_view key) const {
    if (!gs_oCookieManager()) return {};
    return Credentials::areUnder(key) ? Credentials::getInstance().read(key)
                                      : gs_oCookieManager()->getCookietoString(key);
}

void CGlobalInfo::setCookietoString(std::string_view key, std::string_view value) {
    if (!gs_oCookieManager()) return;
    if (Credentials::areUnder(key)) {
        Credentials::getInstance().write(key, value);
    } else {
        gs_oCookieManager()->setCookietoString(key, value);
    }
}

void CGlobalInfo::setCookieOption(std::string_view key, bool flag) {
    if (gs_oCookieManager()) gs_oCookieManager()->setCookieOption(key, flag);
}

bool CGlobalInfo::getCookieOption(std::string_view key) const {
    const std::string choice = getCookietoString(key);
    return choice.empty() || choice == "true";
}

void CGlobalInfo::removeCookie(std::string_view key) {
    if (!gs_oCookieManager()) return;
    if (Credentials::areUnder(key)) {
        Credentials::getInstance().write(key, {});
    } else {
        gs_oCookieManager()->removeCookie(key);
    }
}

std::string CGlobalInfo::gs_strCurrentLocale() const {
    const std::string chosen = getCookietoString("current_locale");
    return chosen.empty() ? gs_strDefaultLocale() : chosen;
}

std::string CGlobalInfo::getFeedRedirectUrl(std::string_view token) const {
    return gs_strFeedLinkUrl() + "?eventtoken=" + CUtilFunctions::encodeURIComponent(token) + "&eventtype=feed";
}

std::string CGlobalInfo::GetISOCodeToSimbol(std::string_view currencyCode) const {
    return CUtilFunctions::GetCurrencySimbol(currencyCode);
}

const SPromotionInfo2* CGlobalInfo::GetPromotionInfo(std::string_view key) const {
    const auto& promotions = gs_vPromotionList();
    const auto found = std::ranges::find(promotions, key, &SPromotionInfo2::gs_strKey);
    return found == promotions.end() ? nullptr : &*found;
}

void CGlobalInfo::removeGameTableIdList(std::string_view tableId) {
    const auto found = std::ranges::find(m_errorTables, tableId);
    if (found != m_errorTables.end()) m_errorTables.erase(found);
}

bool CGlobalInfo::isCheckErrorTableUid(std::string_view tableId) const {
    return std::ranges::find(m_errorTables, tableId) != m_errorTables.end();
}

void CGlobalInfo::appendDebugLog(std::string_view line) {
    appendToTail(gs_strDebugLog(), line);
}

void CGlobalInfo::appendPacketDebugLog(std::string_view line) {
    appendToTail(gs_strDebug_PacketLog(), line);
}

}  // namespace marovell
