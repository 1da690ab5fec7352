#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "GDS/Tessaro/Forward.h"
#include "Hurn/UserManager/Forward.h"
#include "VOZ/GDS/Tessaro/Forward.h"

namespace marovell {

// The controller of the inbox's dialog, as the models tell it what became of the player's answers there. The shell
// names the real one; this one does nothing.
class IInboxController {
public:
    static void set(std::weak_ptr<IInboxController> controller);
    static IInboxController& current();

    virtual ~IInboxController() = default;

    // Gifts of the social network. In a batch of "accept all" single ones may have failed.
    virtual void onReceiveAcceptGiftListRes(std::uint32_t /*seqKey*/,
                                            const std::vector<GDS::Tessaro::AcceptGiftResult>& /*requestKeylist*/) {}
    // A gift is gone, or a tournament's prize.
    virtual void deleteMessageUsingRequestKey(const std::string& /*requestKey*/, bool /*tournament*/ = false) {}
    virtual void onAcceptAllFailed() {}  // a whole batch, whose gifts wait on

    // Chips of a buddy.
    struct AcceptedCoin {
        std::string requestKey;
        std::uint32_t seqKey;
        double sendMoney;
        std::string userKey;
        std::uint32_t errorCode;
    };
    virtual void onReceiveAcceptCointRes(const AcceptedCoin&) {}

    // A notice of the operator.
    struct AcceptedNotice {
        std::uint32_t errorCode;
        std::string requestKey;
        std::string productKey;
        const std::vector<Hurn::UserManager::ItemInfo>& itemList;
        bool isCounted = false;  // the chips among these have been read already
    };
    virtual void OnAcceptUserInboxMessageRes(const AcceptedNotice&) {}

    virtual void OnAcceptSlotTournamentPrize(const VOZ::GDS::Tessaro::AcceptSlotTournamentPrize_Res&,
                                             bool /*isCounted*/) {}

    // Somebody who wanted to be the player's buddy has his answer.
    virtual void onChangeFriend(const std::string& /*uid*/, bool /*added*/) {}
};

}  // namespace marovell
