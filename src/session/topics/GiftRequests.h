#pragma once

#include <memory>
#include <string>
#include <vector>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "core/Awaited.h"
#include "session/PlatformModel.h"

namespace marovell {

struct SFriendInfo;

// What the player sends to others, behind the waiting animation.
class GiftRequests : public virtual PlatformModel {
public:
    using Friends = std::vector<std::shared_ptr<SFriendInfo>>;

    static constexpr int LIMITSENDLIST = 50;     // friends in one request of the social network
    static constexpr int LIMITINVITEUSER = 200;  // invitations in a day
    static constexpr const char* INVITATIONS_COOKIE = "invatefriendcount";  // how many of them were sent

    // Sends invitations or gifts through the social network; the type is GiveGiftType's InvateFriend or SendGift. The
    // player confirms batch after batch, from the end of the list on. `done` is called unless he cancels one.
    void sendGift(Friends users, int type, Awaited<void()> done = {});

    // "Ann sent you 3K free gift", in the player's language.
    static std::string giftWords(const std::string& sender, const std::string& amount);

    // Chips for a buddy who is no friend in the social network. `sent` isn't called when the server refuses.
    void OnSendCoinReq(const std::string& uid, Awaited<void()> sent);

protected:
    GiftRequests();

private:
    struct Sending {
        int type;
        Friends waiting;
        Friends batch;
        Awaited<void()> done;
        WaitingAnimation::Hold hold;
    };

    void sendBatch(const std::shared_ptr<Sending>& sending, int most);
    void onClickSendGiftCallback(const std::shared_ptr<Sending>& sending, const std::string& requestId);
    void reportBatch(const Sending& sending, const std::string& requestId);
    void OnSendCoinRes(const VOZ::GDS::Tessaro::SendCoin_Res& answer);

    Awaited<void()> m_fSendCoinCallback;
};

}  // namespace marovell
