#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "VOZ/UserManager/Forward.h"
#include "core/Awaited.h"
#include "session/PlatformModel.h"

namespace marovell {

// The player's tickets and avatars.
class InventoryRequests : public virtual PlatformModel {
public:
    // Fills CInventoryManager anew. What is awaited follows also when the server refuses.
    void OnGetItemInfoListReq(Awaited<void()> done = {});

    // Chooses an avatar by its product; none is the picture of the account. The callback hears of a refusal, too.
    void OnSetUserConfigEntryReq(const std::string& avatar, Awaited<void()> done = {});

    // The id under which a payment is to be made.
    struct PaymentRequest {
        std::uint32_t errorCode = 0;
        std::optional<std::string> requestId = {};
    };
    // Nobody here calls this.
    void onGetPaymentRequestId_Req(const std::string& loc, const std::string& gameId, const std::string& subGameId,
                                   int channel, Awaited<void(const PaymentRequest&)> done = {});

    // "p_ticket_round_las" for the item "i_ticket_round_las"; empty for an item that is no product.
    static std::string productOfItem(std::string_view itemId);

protected:
    InventoryRequests();

private:
    void OnGetItemInfoListRes(const VOZ::UserManager::GetItemInfoList_Res& answer);
    void OnSetUserConfigEntryRes(const VOZ::GDS::Tessaro::SetUserConfigEntry_Res& answer);
    void onGetPaymentRequestId_Res(const VOZ::GDS::Tessaro::GetPaymentRequestId_Res& answer);

    Awaited<void()> m_fInventoryCallback;
    Awaited<void()> m_oChangeAvataFunc;
    Awaited<void(const PaymentRequest&)> m_fPaymentRequestCallback;
};

}  // namespace marovell
