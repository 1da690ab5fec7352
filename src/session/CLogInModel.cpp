#include "session/CLogInModel.h"

#include "GLSServer/GMS_ServerListEx_Ans.h"
#include "VOZ/Auth/Auth_Res.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/Common/InitSession_Res.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "VOZ/GDS/Tessaro/GetFriendGameInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Res.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Res.h"
#include "VOZ/GDS/Tessaro/GetSBBoxRewardInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Res.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Res.h"
#include "VOZ/GDS/Tessaro/GetUserTutorialInfo_Res.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Res.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "protocol/CommonConnector.h"
#include "resources/text/LocalizedText.h"
#include "session/FirstPageAlert.h"
#include "state/CMissionManager.h"

namespace marovell {

// What the player is told.
struct CLogInModel::Failure {
    enum Kind {
        silent,
        alert,            // the text and the error code
        connectionError,  // in his language
        loss,             // as if the platform server had been lost
        lossAndAlert
    };
    Kind kind = silent;
    const char* text = "";
};

struct CLogInModel::Rule {
    Step step;
    bool (CLogInModel::*begin)();
    bool (*isWanted)() = nullptr;  // else it is left out
    Failure unsent = {};
    Failure refused = {};
    std::string_view begun = {}, failed = {};  // what the network state becomes
};

namespace {

bool isSocialPlayer() {
    return CGlobalInfo::getInstance().gs_bFBLogin();
}

bool isSocialPlayerOnTheWeb() {
    return isSocialPlayer() && CGlobalInfo::getInstance().gs_bWeb();
}

bool hasSecretBox() {
    return CGlobalInfo::getInstance().gs_bSecretboxOpen();
}

void markNetworkState(std::string_view marker) {
    if (!marker.empty()) CGlobalInfo::getInstance().gs_strNetworkState(marker);
}

std::string signInErrorText(const std::string& errorCode = {}) {
    constexpr int connectionErrorText = 153, signInAgainText = 156;
    return localized(connectionErrorText) + errorCode + "\n" + localized(signInAgainText);
}

}  // namespace

const CLogInModel::Rule& CLogInModel::ruleOf(Step step) {
    using enum Failure::Kind;
    // clang-format off
    static constexpr Rule rules[] = {
        {.step = Step::serverList, .begin = &CLogInModel::OnReqVOZListHandler,
         .unsent = {lossAndAlert, "93%_glssend fail-GMS_ServerListEx_Req"},
         .refused = {alert, "93%_essserverlistex_ans fail :"},
         .failed = SDefine::STAGE_GMS_SERVERLISTEX_REQ_FAIL},
        {.step = Step::session, .begin = &CLogInModel::OnVOZConnectHandler,
         .unsent = {alert, "93%_essinitsessionreq fail Send failed"},
         .refused = {alert, "93%_essinitsessionres fail :"},
         .begun = SDefine::STAGE_INITSESSION_REQ_START, .failed = SDefine::STAGE_INITSESSION_REQ_FAIL},
        {.step = Step::proof, .begin = &CLogInModel::sendAuthReq,
         .unsent = {alert, "94%_essauthreq fail"}, .refused = {alert, "94%_essauthres fail"},
         .begun = SDefine::STAGE_AUTH_REQ_START, .failed = SDefine::STAGE_AUTH_REQ_FAIL},
        {.step = Step::master, .begin = &CLogInModel::sendGetGameUserMasterReq,
         .unsent = {connectionError}, .refused = {connectionError},
         .begun = SDefine::STAGE_GETGAMEUSERMASTER_REQ_START, .failed = SDefine::STAGE_GETGAMEUSERMASTER_REQ_FAIL},
        {.step = Step::assets, .begin = &CLogInModel::sendGetGameUserAssetInfoReq,
         .unsent = {connectionError}, .refused = {connectionError},
         .begun = SDefine::STAGE_GETGAMEUSERASSETINFO_REQ_START,
         .failed = SDefine::STAGE_GETGAMEUSERASSETINFO_REQ_FAIL},
        {.step = Step::friends, .begin = &CLogInModel::loadFriends, .isWanted = isSocialPlayer},
        {.step = Step::friendIds, .begin = &CLogInModel::sendGetUserIdFromFBIdListReq, .isWanted = isSocialPlayer,
         .begun = SDefine::STAGE_GETUSERIDFROMFBIDLIST_REQ_START},
        {.step = Step::friendData, .begin = &CLogInModel::sendGetFriendGameInfo_Req, .isWanted = isSocialPlayer,
         .begun = SDefine::STAGE_GETFRIENDGAMEINFO_REQ_START, .failed = SDefine::STAGE_GETFRIENDGAMEINFO_REQ_FAIL},
        {.step = Step::channels, .begin = &CLogInModel::sendGetChannelInfoListAllReq,
         .refused = {alert, "onGetChannelInfoListAllRes"},
         .begun = SDefine::STAGE_GETCHANNELINFOLISTALL_REQ_START,
         .failed = SDefine::STAGE_GETCHANNELINFOLISTALL_REQ_FAIL},
        {.step = Step::serverTime, .begin = &CLogInModel::sendGetUTCTimeReq,
         .unsent = {alert, "99%_utcTimeReq fail "}, .refused = {alert, "99% utcTime res fail"},
         .begun = SDefine::STAGE_GETUTCTIME_REQ_START, .failed = SDefine::STAGE_GETUTCTIME_REQ_FAIL},
        {.step = Step::promotions, .begin = &CLogInModel::SendPromotionInfoListReq, .refused = {connectionError}},
        {.step = Step::secretBox, .begin = &CLogInModel::sendGetSBBoxReqardInfoReq, .isWanted = hasSecretBox,
         .refused = {alert, "99%+_secretboxRewardInfoRes "}},
        {.step = Step::timeBonus, .begin = &CLogInModel::sendGetSpecialBonusInfoReq, .refused = {loss}},
        {.step = Step::tutorials, .begin = &CLogInModel::sendGetUserTutorialInfoReq, .refused = {loss}},
        {.step = Step::avatar, .begin = &CLogInModel::OnGetUserConfigEntryReq, .refused = {loss}},
        {.step = Step::taggers, .begin = &CLogInModel::sendGetReverseTaggedListReq},
        {.step = Step::tagged, .begin = &CLogInModel::sendGetTaggedListReq},
        {.step = Step::invitable, .begin = &CLogInModel::loadInvitableFriends, .isWanted = isSocialPlayerOnTheWeb},
        {.step = Step::inbox, .begin = &CLogInModel::onGetCoinMessageList_Req,
         .unsent = {alert, "99%_Coin fail "}, .refused = {alert, ".onGetUserTutorialInfoRes error "}},
        {.step = Step::home, .begin = &CLogInModel::OnGameDataComplete},
    };
    // clang-format on
    return *std::ranges::find(rules, step, &Rule::step);
}

CLogInModel::CLogInModel() : m_oGLSConnector(CApplicationFacade::getInstance().gs_oGLSConnector()) {
    m_oGLSConnector->AddDispatcherFuncEx(*this, &CLogInModel::onPacketVOZServerListExAns);
    hear(*this, &CLogInModel::onInitVozSessionRes, &CLogInModel::onPacketAuthRes, &CLogInModel::onGetGameUserMasterRes,
         &CLogInModel::onGetGameUserAssetInfoRes, &CLogInModel::onGetUserIdFromFBIdListRes,
         &CLogInModel::onGetFriendGameInfoRes, &CLogInModel::onGetChannelInfoListAllRes, &CLogInModel::onGetUTCTimeRes,
         &CLogInModel::onGetPromotionInfoListRes, &CLogInModel::onGetSBBoxRewardInfoRes,
         &CLogInModel::onGetSpecialBonusInfoRes, &CLogInModel::onGetUserTutorialInfoRes,
         &CLogInModel::OnGetUserConfigEntryRes, &CLogInModel::OnGetReversTaggedListRes,
         &CLogInModel::OnGetTaggedListRes, &CLogInModel::onGetCoinMessageList_Res,
         &CLogInModel::OnGetGameUserInfoEx_Res);
}

void CLogInModel::GLSConnect() {
    constexpr int loadingSteps = 5;
    sendNotification(SFacadeMessage::DIALOG_LOADING_INIT, int(loadingSteps));
    for (const auto& connector : {m_oGLSConnector, m_oVOZConnector}) {
        connector->setFramingErrorCallback({*this, [this](const std::string& why) { onUnreadable(why); }});
    }
    CMissionManager::getinstance().forgetRewards();
    markNetworkState(SDefine::STAGE_GLS_CONNECT);
    const SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    const bool isTried = m_oGLSConnector->Connect(app.gs_strGLSServerIP, app.gs_iGLSServerPort,
                                                  {*this, [this] { begin(Step::serverList); }});
    if (!isTried) fail(Step::serverList, {Failure::lossAndAlert, "93%_glsconnect fail"});
}

void CLogInModel::begin(Step step) {
    const Rule& rule = ruleOf(step);
    if (rule.isWanted && !rule.isWanted()) return goOnAfter(step);
    markNetworkState(rule.begun);
    if (!(this->*rule.begin)()) fail(step, rule.unsent);
}

bool CLogInModel::isRefused(Step step, std::int64_t errorCode) {
    if (errorCode == 0) return false;
    debug("LOG1", "Step ", static_cast<int>(step), " of the sign-in has failed with ", errorCode);
    if (step == Step::proof && errorCode == SDefine::ERROR_CODE_DUPLICATE_CONNECT) {
        fail(step, {Failure::alert, "DUPLICATE_CONNECT"});
    } else {
        fail(step, ruleOf(step).refused, std::to_string(errorCode));
    }
    return true;
}

void CLogInModel::fail(Step step, const Failure& failure, const std::string& errorCode) {
    using enum Failure::Kind;
    markNetworkState(ruleOf(step).failed);
    if (failure.kind == loss || failure.kind == lossAndAlert) {
        sendNotification(SFacadeMessage::MAIN_SOCKET_CLOSE_MESSAGE, nullptr, SFacadeMessage::MAIN_SOCKET_CLOSE_VOZ);
    }
    if (failure.kind == alert || failure.kind == lossAndAlert) FirstPageAlert::show(failure.text + errorCode);
    if (failure.kind == connectionError) FirstPageAlert::show(signInErrorText(errorCode));
}

void CLogInModel::onUnreadable(const std::string& why) {
    debug("ERROR", why);
    m_oGLSConnector->close();
    m_oVOZConnector->close();
    FirstPageAlert::show(signInErrorText());
}

bool CLogInModel::OnGameDataComplete() {
    m_bFriendRemain = true;
    sendNotification(SFacadeMessage::GAMECOMMON_CHANGEMSG, nullptr, SFacadeMessage::MAIN_LOADINGTOHOME);
    showProgress(438);
    sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
    return true;
}

void CLogInModel::showProgress(int text) {
    sendNotification(SFacadeMessage::DIALOG_LOADING_DATAUPDATE, localized(text));
}

void CLogInModel::onDispose() {
    m_oGLSConnector->dispose();
    m_oVOZConnector->dispose();
}

}  // namespace marovell
