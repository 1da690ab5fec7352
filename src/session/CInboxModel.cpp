/*
 * Sends the requests that accept inbox items and passes the answers on to the current
 * IInboxController. Requests for a single item go out through ask(), which takes a waiting
 * animation and a claim on the shown chips; the handler of the answer gives both back through
 * end(). A batch of gifts is sent without them. The handlers call end() before they look at the
 * error code, so a refusal also stops the animation.
 */
#include "session/CInboxModel.h"

#include "VOZ/GDS/Tessaro/AcceptCoin_Req.h"
#include "VOZ/GDS/Tessaro/AcceptCoin_Res.h"
#include "VOZ/GDS/Tessaro/AcceptGiftList_Req.h"
#include "VOZ/GDS/Tessaro/AcceptGiftList_Res.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Req.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Res.h"
#include "VOZ/GDS/Tessaro/AcceptUserInboxMessage_Req.h"
#include "VOZ/GDS/Tessaro/AcceptUserInboxMessage_Res.h"
#include "VOZ/GDS/Tessaro/ClearInboxTouranmentNotiInfo2_Res.h"
#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "resources/text/LocalizedText.h"
#include "session/IInboxController.h"
#include "startup/social/CFBAPI.h"
#include "state/CInboxManager.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

namespace {

// Two codes have texts of their own. Any other is appended to the general text, so the number
// stays visible to the player.
std::string whyGiftFailed(int errorCode) {
    constexpr int unknownOrExpired = 786950, takenOrTooMany = 787061;
    constexpr int expiredText = 161, takenText = 162, unavailableText = 1;
    if (errorCode == unknownOrExpired) return localized(expiredText);
    if (errorCode == takenOrTooMany) return localized(takenText);
    return localized(unavailableText) + std::to_string(errorCode);
}

// The request key names the gift in all three places: at the social network, in the stored
// messages and with the controller. Leaving one out would let the gift linger there.
void deleteGift(const std::string& requestKey) {
    CFBAPI::getInstance()->deleteAppRequest(requestKey);
    CInboxManager::getInstance().deleteMessage(requestKey);
    IInboxController::current().deleteMessageUsingRequestKey(requestKey);
}

}  // namespace

CInboxModel::CInboxModel() {
    hear(*this, &CInboxModel::onAcceptCoinRes, &CInboxModel::onAcceptGiftListRes,
         &CInboxModel::onAcceptUserInboxMessageRes, &CInboxModel::onClearInboxTouranmentNotiInfo2_Res,
         &CInboxModel::onAcceptSlotTournamentPrize_Res);
}

// The hold and the claim are taken before sending, so they exist when the answer comes. There is
// one of each for the whole model: a further ask() replaces them, and the next answer ends them.
void CInboxModel::ask(const IKivMsg& request) {
    m_waiting = WaitingAnimation::hold();
    m_claim.emplace();
    send(request);
}

bool CInboxModel::end() {
    m_waiting.reset();
    // Has to be read before the claim is dropped. With no claim held, as when just a batch was
    // sent, the result is false.
    const bool isCounted = m_claim && m_claim->isCounted();
    m_claim.reset();
    return isCounted;
}

void CInboxModel::sendAcceptGiftListReq(std::vector<std::string> requestKeys, std::uint32_t seqKey) {
    AcceptGiftList_Req request;
    request.seqKey = seqKey;
    request.userId = ownUserId();
    request.fullRequestKeyList = std::move(requestKeys);
    // The cast gives both branches the type void, which ask() has.
    seqKey == SDefineSeqKey::SEQKEY_ACCEPT_AND_SENDGIFTALL_MESSAGE_IN_INBOX ? void(send(request)) : ask(request);
}

void CInboxModel::onAcceptGiftListRes(const AcceptGiftList_Res& answer) {
    // The result is dropped, as the controller's call for gifts has no place for it.
    end();
    const bool isBatch = answer.seqKey == SDefineSeqKey::SEQKEY_ACCEPT_AND_SENDGIFTALL_MESSAGE_IN_INBOX;
    if (answer.errorCode != 0) {
        debug("LOG1", "VOZConnector.AcceptAll ServerError");
        showAlert("Please try again.");
        if (isBatch) IInboxController::current().onAcceptAllFailed();
        return;
    }
    debug("LOG1", isBatch ? "VOZConnector.AcceptAll ServerSuccess" : "VOZConnector.AcceptNotAll ServerSuccess");
    const auto& results = answer.resultList.resultList;
    // A batch is handed over whole, with single failures still among its results, and the
    // controller has to look at each errorCode. For a single gift the first result decides; when
    // the list is empty, nothing more happens.
    if (isBatch || (!results.empty() && results.front().errorCode == 0)) {
        IInboxController::current().onReceiveAcceptGiftListRes(answer.seqKey, results);
    } else if (!results.empty()) {
        showAlert(whyGiftFailed(results.front().errorCode));
        // The refused gift is removed by the key that the answer names, so it does not stay in the
        // list to be tried again.
        deleteGift(results.front().fullRequestKey);
    }
}

void CInboxModel::onAcceptCoinReq(const std::string& requestKey, std::uint32_t seqKey) {
    auto request = ownRequest<AcceptCoin_Req>();
    request.seqKey = seqKey;
    request.sendCoinRequestKey = requestKey;
    ask(request);
}

// An error is logged without an alert, and the controller is not called.
void CInboxModel::onAcceptCoinRes(const AcceptCoin_Res& answer) {
    end();
    if (answer.errorCode != 0) return debug("LOG1", "onAcceptCoinRes Error()!!");
    IInboxController::current().onReceiveAcceptCointRes({.requestKey = answer.sendCoinRequestKey.toString(),
                                                         .seqKey = answer.seqKey,
                                                         .sendMoney = answer.result.sendMoney.toNumber(),
                                                         .userKey = answer.userKey.uid.toString(),
                                                         .errorCode = answer.errorCode});
}

void CInboxModel::onAcceptUserInboxMessageReq(const std::string& messageUid) {
    auto request = ownRequest<AcceptUserInboxMessage_Req>();
    request.messageUid = messageUid;
    ask(request);
}

void CInboxModel::onAcceptUserInboxMessageRes(const AcceptUserInboxMessage_Res& answer) {
    const bool isCounted = end();
    constexpr std::uint32_t inboxFailed = 786947;
    // This one code brings an alert. Other errors end at the next line without a message, and the
    // controller hears of successes alone.
    if (answer.errorCode == inboxFailed) showAlert("inbox fail");
    if (answer.errorCode != 0) return;
    IInboxController::current().OnAcceptUserInboxMessageRes({.errorCode = answer.errorCode,
                                                             .requestKey = answer.result.info.messageUid.toString(),
                                                             .productKey = answer.result.info.messageKey,
                                                             .itemList = answer.result.itemResult.itemInfoList,
                                                             .isCounted = isCounted});
}

void CInboxModel::SendLeaguePrizeAccept(const std::string& gameUid) {
    // Leaves before ask(), otherwise the animation would start for a request without a game.
    if (gameUid.empty()) return;
    auto request = ownRequest<AcceptSlotTournamentPrize_Req>();
    request.gameUid = gameUid;
    ask(request);
}

void CInboxModel::onAcceptSlotTournamentPrize_Res(const AcceptSlotTournamentPrize_Res& answer) {
    // Called ahead of the error check, so the claim is released on failure too; its result goes
    // along with the whole answer on success.
    const bool isCounted = end();
    if (answer.errorCode != 0) return showAlert("league prize fail");
    IInboxController::current().OnAcceptSlotTournamentPrize(answer, isCounted);
}

void CInboxModel::showAlert(const std::string& message) {
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                     SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_CLOSE, .strMessage = message});
}

}  // namespace marovell
