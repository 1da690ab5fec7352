#include "session/topics/LinkRequests.h"

#include "VOZ/GDS/Tessaro/AcquireLinkPrize_Req.h"
#include "VOZ/GDS/Tessaro/AcquireLinkPrize_Res.h"
#include "VOZ/GDS/Tessaro/GetLinkToken_Req.h"
#include "VOZ/GDS/Tessaro/GetLinkToken_Res.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SMoneyUpdate.h"
#include "startup/social/CFBAPI.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

namespace {

constexpr std::uint32_t forRating = 11;  // as the key of a request for a token

void publish(const SFeedPost& post) {
    const Fields story = {{"picture", post.strPicUrl},
                          {"link", post.strLink},
                          {"name", post.strName},
                          {"caption", post.strCaption},
                          {"description", post.strDesc}};
    CFBAPI::getInstance()->sendFeedMessage("", "", story);
}

}  // namespace

LinkRequests::LinkRequests() {
    hear(*this, &LinkRequests::onGetLinkTokenRes, &LinkRequests::onAcquireLinkPrizeRes);
}

void LinkRequests::onSendFeed(std::string_view kind, SFeedPost post, bool askPermission) {
    m_posts.push_back({std::move(post), askPermission});
    sendLinkMsg(kind);
}

void LinkRequests::sendRateus() {
    sendLinkMsg("rateus", forRating);
}

void LinkRequests::sendLinkMsg(std::string_view kind, std::uint32_t seqKey) {
    GetLinkToken_Req request;
    request.seqKey = seqKey;
    request.userId = ownUserId();
    request.linktype = kind;
    send(request);
}

void LinkRequests::onGetLinkTokenRes(const GetLinkToken_Res& answer) {
    if (answer.errorCode != 0) {
        debug("LOG1", "Fail get link token");
        debug("LOG1", "Error code :", answer.errorCode);
    }
    if (answer.seqKey == forRating || m_posts.empty()) return;
    auto [post, askPermission] = std::move(m_posts.front());
    m_posts.pop_front();
    if (answer.errorCode != 0) return;
    post.strLink = CGlobalInfo::getInstance().getFeedRedirectUrl(answer.linktoken);
    askPermission ? publishWithPermission(post) : publish(post);
}

void LinkRequests::publishWithPermission(const SFeedPost& post) {
    const auto onPublishActionsCallback = [post](bool granted) {
        granted ? publish(post) : debug("LOG1", "publish_action Permission : declined");
    };
    const auto onCallbackCheckPublishActionPermission = [this, post, onPublishActionsCallback](bool granted) {
        if (granted) return publish(post);
        CFBAPI::getInstance()->PublishActionPermissionCheckAndRequest({*this, onPublishActionsCallback});
    };
    CFBAPI::getInstance()->CheckPublishActionPermission({*this, onCallbackCheckPublishActionPermission});
}

void LinkRequests::sendAcquireLinkPrizeReq(const std::string& token, PrizeCallback done) {
    m_fAcquirelLinkCallback = std::move(done);
    m_claim.emplace();
    AcquireLinkPrize_Req request;
    request.userId = ownUserId();
    request.puserId.userKey.uid = ownUid();
    request.linktoken = decodeUrl(token);
    CGlobalInfo::getInstance().gs_strFeedAndPostQuery().clear();  // a link is claimed once
    send(request);
}

void LinkRequests::onAcquireLinkPrizeRes(const AcquireLinkPrize_Res& answer) {
    const PrizeCallback tell = std::exchange(m_fAcquirelLinkCallback, {});
    const bool isWon = answer.errorCode == 0;
    const bool isTold = tell(isWon, isWon ? answer.state : 0, isWon ? answer.prize.toNumber() : 0);
    if (isWon && !isTold && m_claim && !m_claim->isCounted()) {
        sendNotification(SFacadeMessage::MAIN_REFRESH_MYMONEY, SMoneyUpdate{BigInt(answer.prize.toString())});
    }
    m_claim.reset();
}

}  // namespace marovell
