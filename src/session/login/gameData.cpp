// The steps of the sign-in that read what the home screen and its popups show.
#include "Hurn/HostManager/ChannelSubInfo.h"
#include "VOZ/Common/GetUTCTime_Req.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Req.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Res.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Res.h"
#include "VOZ/GDS/Tessaro/GetSBBoxRewardInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSBBoxRewardInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Res.h"
#include "VOZ/GDS/Tessaro/GetUserTutorialInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserTutorialInfo_Res.h"
#include "VOZ/GDS/Tessaro/SetUserLanguage_Req.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Req.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Res.h"
#include "core/CCollectionManager.h"
#include "core/CGlobalInfo.h"
#include "core/CSecretBoxManager.h"
#include "core/CSpecialBonusManager.h"
#include "core/CTutorialInfoManager.h"
#include "core/SDefine.h"
#include "core/time/CTimeManager.h"
#include "protocol/CommonConnector.h"
#include "session/CLeagueManager.h"
#include "session/CLogInModel.h"
#include "session/SocialLists.h"
#include "session/login/PromotionRules.h"
#include "session/topics/ClockRequests.h"
#include "state/CChannelListManager.h"
#include "state/CInventoryManager.h"
#include "state/CPaymentManager.h"
#include "state/PlayerFacts.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

namespace {

template <class Channel>
void addChannels(std::string_view gameId, const std::vector<Channel>& channels) {
    for (const Channel& told : channels) {
        SChannelInfo channel;
        channel.gs_strGameId = gameId;
        channel.gs_iChannelCode = told.channelCode;
        channel.gs_strChannelName(told.channelName);
        channel.gs_nShareRate = told.shareRate;
        channel.gs_oInfo = std::make_shared<Hurn::HostManager::ChannelSubInfo>();
        channel.gs_oInfo->Bet = told.Bet;
        channel.gs_oInfo->PairBet = told.PairBet;
        channel.gs_oInfo->Deposit = told.Deposit;
        channel.gs_llMinOfRecommendDeposit = told.RecommendDeposit.Min.gs_strNumber();
        channel.gs_llMaxOfRecommendDeposit = told.RecommendDeposit.Max.gs_strNumber();
        CChannelListManager::getInstance().addChannelInfo(std::move(channel));
    }
}

}  // namespace

bool CLogInModel::sendGetChannelInfoListAllReq() {
    return send(VOZ::HostManager::GetChannelInfoListAll2_Req());
}

void CLogInModel::onGetChannelInfoListAllRes(const VOZ::HostManager::GetChannelInfoListAll2_Res& answer) {
    if (isRefused(Step::channels, answer.errorCode)) return;
    CChannelListManager::getInstance().clearChannelList();
    addChannels(SDefine::GAMEID_BLACKJACK, answer.BlackjackChannelList);
    addChannels(SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT, answer.blackjackRoundChannelList);
    goOnAfter(Step::channels);
}

bool CLogInModel::sendGetUTCTimeReq() {
    return send(VOZ::Common::GetUTCTime_Req());
}

void CLogInModel::onGetUTCTimeRes(const VOZ::Common::GetUTCTime_Res& answer) {
    if (answer.seqKey == ClockRequests::CLOCK_KEY || isRefused(Step::serverTime, answer.errorCode)) return;
    const auto& time = answer.currentUTCTime;
    CGlobalInfo::getInstance().gs_oUTCTimeFromServer(
        STimeInfo{time.year, time.month, time.day, time.hour, time.mininute, time.second});
    CTimeManager::getInstance().gs_dateFromServer(std::chrono::seconds(answer.currentUTCTimeTick));
    goOnAfter(Step::serverTime);
}

// The player's language goes with it, and has no answer.
bool CLogInModel::SendPromotionInfoListReq() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    auto promotions = ownRequest<GetPromotionInfoList_Req>();
    if (global.gs_bFBLogin()) promotions.fbidList = global.gs_aFBUserIDList();
    auto language = ownRequest<SetUserLanguage_Req>();
    language.language = global.gs_strCurrentLocale();
    return send(promotions) && send(language);
}

void CLogInModel::onGetPromotionInfoListRes(const GetPromotionInfoList_Res& answer) {
    if (isRefused(Step::promotions, answer.errorCode)) return;
    PromotionRules::apply(answer.promotionInfoList);
    goOnAfter(Step::promotions);
    if (playerLevel() >= CLeagueManager::MIN_LEVEL) {
        CLeagueManager::GetInstance().ReqLeagueInfo(CGlobalInfo::getInstance().gs_bIsTodayReceivedDailyBonus());
    }
}

bool CLogInModel::sendGetSBBoxReqardInfoReq() {
    return send(ownRequest<GetSBBoxRewardInfo_Req>());
}

void CLogInModel::onGetSBBoxRewardInfoRes(const GetSBBoxRewardInfo_Res& answer) {
    if (isRefused(Step::secretBox, answer.errorCode)) return;
    const auto& told = answer.sbBoxRewardInfo;
    CSecretBoxManager& boxes = CSecretBoxManager::getInstance();
    boxes.bBoxCopmlete = told.isComplete;
    boxes.gs_iMaxBoxCnt(told.maxBoxCnt);
    boxes.gs_iSecretBoxNum(told.totBoxCnt);
    boxes.iCurrentGauge = told.dailyBoxInfo.curGauge;
    boxes.iMaxGauge = told.dailyBoxInfo.maxGauge;
    goOnAfter(Step::secretBox);
}

bool CLogInModel::sendGetSpecialBonusInfoReq() {
    return send(ownRequest<GetSpecialBonusInfo_Req>());
}

void CLogInModel::onGetSpecialBonusInfoRes(const GetSpecialBonusInfo_Res& answer) {
    if (answer.seqKey == ClockRequests::CLOCK_KEY || isRefused(Step::timeBonus, answer.errorCode)) return;
    const auto& bonus = answer.specialBonusInfo;
    CSpecialBonusManager::getInstance().setSpecialBonus(bonus.remainTime, bonus.isBunningTime, bonus.remainBunnigTime);
    goOnAfter(Step::timeBonus);
}

bool CLogInModel::sendGetUserTutorialInfoReq() {
    return send(ownRequest<GetUserTutorialInfo_Req>());
}

void CLogInModel::onGetUserTutorialInfoRes(const GetUserTutorialInfo_Res& answer) {
    if (isRefused(Step::tutorials, answer.errorCode)) return;
    for (const auto& tutorial : answer.userTutorialInfos.userTutorialInfoList) {
        debug("LOG2", "tutorial ", tutorial.key, " : ", tutorial.status);
        CTutorialInfoManager::getInstance().setTutorialStatus(tutorial.key, tutorial.status);
    }
    goOnAfter(Step::tutorials);
}

bool CLogInModel::OnGetUserConfigEntryReq() {
    showProgress(6);
    return send(ownRequest<GetUserConfigEntry_Req>());
}

// After a refusal the chain goes on behind the alert.
void CLogInModel::OnGetUserConfigEntryRes(const GetUserConfigEntry_Res& answer) {
    if (!isRefused(Step::avatar, answer.errorCode)) {
        const int avatar = CInventoryManager::getAvataItemid(answer.result.value);
        CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId = avatar;
    }
    goOnAfter(Step::avatar);
}

// The player's statistics go with it; the chain doesn't wait for them.
bool CLogInModel::onGetCoinMessageList_Req() {
    CCollectionManager::getInstance().init();
    auto statistics = ownRequest<GetGameUserInfoEx_Req>();
    statistics.targetUserKey = statistics.userKey;
    send(statistics);
    return send(ownRequest<GetCoinMessageList_Req>());
}

void CLogInModel::OnGetGameUserInfoEx_Res(const GetGameUserInfoEx_Res& answer) {
    if (answer.errorCode != 0) return;
    CGlobalInfo::getInstance().gs_oMyInfo().gs_strServerName = answer.gameUserEx.basicGameInfo.userId.name;
    const auto& games = answer.gameUserEx.gameUserInfoExs.gameUserInfoExList;
    const auto game = std::ranges::find(games, SDefine::GAMEID_BLACKJACK, &Hurn::UserManager::GameUserInfoEx::gameId);
    if (game == games.end()) return;
    CCollectionManager::getInstance().setPendantNumInit(
        {game->RTMWinCnt1000, game->RTMWinCnt2002, game->RTMWinCnt3002, game->RTMWinCnt4002});
}

// Later lists are for CJovModel.
void CLogInModel::onGetCoinMessageList_Res(const GetCoinMessageList_Res& answer) {
    m_oVOZConnector->DeleteDispatcherFuncEx(*this, &CLogInModel::onGetCoinMessageList_Res);
    if (isRefused(Step::inbox, answer.errorCode)) return;
    CPaymentManager::getInstance().setAvatar();
    SocialLists::storeInbox(answer);
    goOnAfter(Step::inbox);
}

}  // namespace marovell
