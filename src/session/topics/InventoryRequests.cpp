#include "session/topics/InventoryRequests.h"

#include "VOZ/GDS/Tessaro/GetPaymentRequestId_Req.h"
#include "VOZ/GDS/Tessaro/GetPaymentRequestId_Res.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Res.h"
#include "VOZ/UserManager/GetItemInfoList_Req.h"
#include "VOZ/UserManager/GetItemInfoList_Res.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "state/CInventoryManager.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

namespace {

void fillInventory(const std::vector<Hurn::UserManager::ItemInfo>& items) {
    CInventoryManager& inventory = CInventoryManager::getInstance();
    inventory.deleteAllTicket();
    inventory.deleteAvatar();
    for (const auto& item : items) {
        SInventoryInfo owned;
        owned.strItemid = InventoryRequests::productOfItem(item.itemId);
        owned.strUniqItemid = item.itemUniqueNo.toString();
        owned.iItemType = 1;
        owned.nCurCnt = item.curCnt.toNumber();
        owned.nTotCnt = item.totCnt.toNumber();
        if (owned.strItemid.find("avatar") != std::string::npos) {
            inventory.addAvatar(owned);
        } else if (!owned.strItemid.empty()) {
            inventory.addTicket(owned);
        }
    }
}

}  // namespace

InventoryRequests::InventoryRequests() {
    hear(*this, &InventoryRequests::OnGetItemInfoListRes, &InventoryRequests::OnSetUserConfigEntryRes,
         &InventoryRequests::onGetPaymentRequestId_Res);
}

std::string InventoryRequests::productOfItem(std::string_view itemId) {
    return itemId.starts_with('i') ? "p" + std::string(itemId.substr(1)) : "";
}

void InventoryRequests::OnGetItemInfoListReq(Awaited<void()> done) {
    if (done) m_fInventoryCallback = std::move(done);
    send(ownRequest<VOZ::UserManager::GetItemInfoList_Req>());
}

void InventoryRequests::OnGetItemInfoListRes(const VOZ::UserManager::GetItemInfoList_Res& answer) {
    if (answer.errorCode == 0) fillInventory(answer.result.itemInfoList);
    sendNotification(SFacadeMessage::TYPE_EVENT_REFRESH_TICKETCOUNT);
    std::exchange(m_fInventoryCallback, {})();
}

void InventoryRequests::OnSetUserConfigEntryReq(const std::string& avatar, Awaited<void()> done) {
    m_oChangeAvataFunc = std::move(done);
    auto request = ownRequest<SetUserConfigEntry_Req>();
    request.value = avatar;
    send(request);
}

// A refusal tells at most the one that he wears.
void InventoryRequests::OnSetUserConfigEntryRes(const SetUserConfigEntry_Res& answer) {
    if (answer.errorCode == 0 || !answer.value.empty()) {
        CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId = CInventoryManager::getAvataItemid(answer.value);
    }
    sendNotification(SFacadeMessage::TYPE_EVENT_AVATARCHANGE);
    m_oChangeAvataFunc();
}

void InventoryRequests::onGetPaymentRequestId_Req(const std::string& loc, const std::string& gameId,
                                                  const std::string& subGameId, int channel,
                                                  Awaited<void(const PaymentRequest&)> done) {
    m_fPaymentRequestCallback = std::move(done);
    GetPaymentRequestId_Req request;
    request.loc = loc;
    request.gameId = gameId;
    request.subGameId = subGameId;
    request.channel = channel;
    send(request);
}

void InventoryRequests::onGetPaymentRequestId_Res(const GetPaymentRequestId_Res& answer) {
    PaymentRequest result{answer.errorCode};
    if (answer.errorCode == 0) result.requestId = answer.request_id;
    m_fPaymentRequestCallback(result);
}

}  // namespace marovell
