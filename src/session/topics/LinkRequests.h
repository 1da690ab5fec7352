#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "core/Awaited.h"
#include "core/ShownChips.h"
#include "session/PlatformModel.h"
#include "session/SFeedPost.h"

namespace marovell {

// Posts in the player's feed. Each has a link with a token of the platform server, which is worth a prize to those who
// open the game by it.
class LinkRequests : public virtual PlatformModel {
public:
    // The kind is one of SDefine::FEED_... Nobody is told how it ends.
    void onSendFeed(std::string_view kind, SFeedPost post, bool askPermission = true);

    // The player has answered the question whether he wants to rate the game.
    void sendRateus();

    // Claims the prize of the link that has opened the game; the token is as it stands there. Chips that come too late
    // to be told are only added.
    using PrizeCallback = Awaited<void(bool success, int state, double prize)>;
    void sendAcquireLinkPrizeReq(const std::string& token, PrizeCallback done);

protected:
    LinkRequests();

private:
    struct WaitingPost {
        SFeedPost post;
        bool askPermission;
    };

    void sendLinkMsg(std::string_view kind, std::uint32_t seqKey = 0);
    void onGetLinkTokenRes(const VOZ::GDS::Tessaro::GetLinkToken_Res& answer);
    void publishWithPermission(const SFeedPost& post);
    void onAcquireLinkPrizeRes(const VOZ::GDS::Tessaro::AcquireLinkPrize_Res& answer);

    std::deque<WaitingPost> m_posts;  // for their tokens, the oldest first
    PrizeCallback m_fAcquirelLinkCallback;
    std::optional<ShownChips::Claim> m_claim;
};

}  // namespace marovell
