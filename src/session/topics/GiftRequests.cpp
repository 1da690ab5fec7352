#include "session/topics/GiftRequests.h"

#include "GDS/Tessaro/GiveGiftType/Type.h"
#include "VOZ/GDS/Tessaro/GiveGiftToUser_Dlv.h"
#include "VOZ/GDS/Tessaro/SendCoin_Req.h"
#include "VOZ/GDS/Tessaro/SendCoin_Res.h"
#include "base/TextParts.h"
#include "core/CGlobalInfo.h"
#include "core/CUtilFunctions.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"
#include "state/CFriendListManager.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

namespace {

constexpr int coinGift = 2000;

bool isInvitation(int type) {
    return type == GDS::Tessaro::GiveGiftType::Type::InvateFriend;
}

int invitationsSent() {
    return std::max(0, numberOrZero(CGlobalInfo::getInstance().getCookietoString(GiftRequests::INVITATIONS_COOKIE)));
}

bool isAtDailyLimit(int type) {
    return isInvitation(type) && invitationsSent() >= GiftRequests::LIMITINVITEUSER;
}

}  // namespace

GiftRequests::GiftRequests() {
    hear(*this, &GiftRequests::OnSendCoinRes);
}

// Words that begin with a capital get their own line, or they would run into the name.
std::string GiftRequests::giftWords(const std::string& sender, const std::string& amount) {
    constexpr int beforeAmount = 18, afterAmount = 293;
    const std::string words = localized(beforeAmount) + amount + localized(afterAmount);
    const bool isSentence = std::isupper(static_cast<unsigned char>(words[0]));
    return CUtilFunctions::GetParseName(sender) + (isSentence ? "\n" : "") + words;
}

void GiftRequests::sendGift(Friends users, int type, Awaited<void()> done) {
    std::erase_if(users, [](const auto& user) { return !user || !user->m_oFBUserInfo; });
    if (users.empty()) return;
    if (isAtDailyLimit(type)) {
        constexpr int limitText = 7;
        SAlertInfo alert{
            .strType = SAlertInfo::ALERT_TYPE_NORMAL, .strTitle = "Go to the home", .strMessage = localized(limitText)};
        return sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, alert);
    }
    const int left = isInvitation(type) ? LIMITINVITEUSER - invitationsSent() : LIMITSENDLIST;
    auto hold = WaitingAnimation::holdUnlessAtTable();
    sendBatch(std::make_shared<Sending>(Sending{type, std::move(users), {}, std::move(done), std::move(hold)}),
              std::min(left, LIMITSENDLIST));
}

void GiftRequests::sendBatch(const std::shared_ptr<Sending>& sending, int most) {
    std::vector<std::string> recipients;
    sending->batch.clear();
    for (; most > 0 && !sending->waiting.empty(); --most, sending->waiting.pop_back()) {
        sending->batch.push_back(sending->waiting.back());
        recipients.push_back(sending->batch.back()->m_oFBUserInfo->gs_strUID);
    }
    const bool invites = isInvitation(sending->type);
    const std::string& player = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
    CFBAPI::getInstance()->sendAppRequestMultiUser(
        invites ? "Invite" : "Send Gift", invites ? "Join me in a fun tournament!" : giftWords(player, "3K"),
        recipients,
        {*this, [this, sending](const std::string& requestId) { onClickSendGiftCallback(sending, requestId); }},
        R"({"type":)" + std::to_string(sending->type) + "}");
}

// Only the first batch is cut to the daily limit; a later one may pass it.
void GiftRequests::onClickSendGiftCallback(const std::shared_ptr<Sending>& sending, const std::string& requestId) {
    const bool wasSent = !requestId.empty();
    if (wasSent) {
        reportBatch(*sending, requestId);
        if (!sending->waiting.empty() && !isAtDailyLimit(sending->type)) return sendBatch(sending, LIMITSENDLIST);
    }
    sendNotification(SFacadeMessage::MAIN_REFRESH_FRIEND_INFO);
    sending->hold.reset();
    const Awaited<void()> done = std::exchange(sending->done, {});
    if (wasSent) done();
}

void GiftRequests::reportBatch(const Sending& sending, const std::string& requestId) {
    const bool invites = isInvitation(sending.type);
    GiveGiftToUser_Dlv delivery;
    delivery.userId = ownUserId();
    delivery.userId.name.clear();
    delivery.requestKey = requestId;
    delivery.type = sending.type;
    CFriendListManager& friends = CFriendListManager::getInstance();
    for (const auto& person : sending.batch) {
        auto& receiver = delivery.receiverUserIdList.userIds.emplace_back();
        receiver.fbid = person->m_oFBUserInfo->gs_strUID;
        receiver.accountSite = SOCIAL_ACCOUNT_SITE;
        friends.ReceiveFriendItemNotUse(receiver.fbid);
        friends.resetSentTimeOfFriendInfo(person, invites ? friends.KIND_INVITE : friends.KIND_GIFT);
    }
    send(delivery);
    if (!invites) return;
    CGlobalInfo::getInstance().setCookietoString(INVITATIONS_COOKIE,
                                                 std::to_string(invitationsSent() + sending.batch.size()));
}

void GiftRequests::OnSendCoinReq(const std::string& uid, Awaited<void()> sent) {
    m_fSendCoinCallback = std::move(sent);
    auto request = ownRequest<SendCoin_Req>();
    request.receiverId.userKey.uid = uid;
    request.sendMoney = coinGift;
    send(request);
}

void GiftRequests::OnSendCoinRes(const SendCoin_Res& answer) {
    const Awaited<void()> sent = std::exchange(m_fSendCoinCallback, {});
    if (answer.errorCode == 0) sent();
}

}  // namespace marovell
