#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "core/ShownChips.h"
#include "core/WaitingAnimation.h"
#include "session/PlatformModel.h"

namespace marovell {

// Accepts what waits in the inbox, and hands the platform server's answers to the IInboxController. When the server
// refuses, all stays where it is. Keys of requests are those of SDefineSeqKey; they come back with the answers.
class CInboxModel : public PlatformModel {
public:
    CInboxModel();

    // Gifts of the social network, by the ids of their requests there. Who accepts all of them waits for the last
    // batch, not for each.
    void sendAcceptGiftListReq(std::vector<std::string> requestKeys, std::uint32_t seqKey);

    void onAcceptCoinReq(const std::string& requestKey, std::uint32_t seqKey);
    void onAcceptUserInboxMessageReq(const std::string& messageUid);
    void SendLeaguePrizeAccept(const std::string& gameUid);

private:
    void ask(const IKivMsg& request);  // behind the waiting animation
    bool end();                        // tells whether the chips that the answer brings are among those that are shown
    void onAcceptGiftListRes(const VOZ::GDS::Tessaro::AcceptGiftList_Res& answer);
    void onAcceptCoinRes(const VOZ::GDS::Tessaro::AcceptCoin_Res& answer);
    void onAcceptUserInboxMessageRes(const VOZ::GDS::Tessaro::AcceptUserInboxMessage_Res& answer);
    void onClearInboxTouranmentNotiInfo2_Res(const VOZ::GDS::Tessaro::ClearInboxTouranmentNotiInfo2_Res&) {}
    void onAcceptSlotTournamentPrize_Res(const VOZ::GDS::Tessaro::AcceptSlotTournamentPrize_Res& answer);
    void showAlert(const std::string& message);

    WaitingAnimation::Hold m_waiting;
    std::optional<ShownChips::Claim> m_claim;
};

}  // namespace marovell
