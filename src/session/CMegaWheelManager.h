#pragma once

#include <cstdint>
#include <string>

#include "core/Property.h"
#include "platform/World.h"

namespace marovell {

// What the platform server has told of the mega wheel, whose spins are bought.
class CMegaWheelManager : public Owner {
public:
    struct Reward {
        std::string wheelAmount;
        std::uint32_t wheelMultiple = 0;
    };

    static CMegaWheelManager& GetInstance() { return World::current().single<CMegaWheelManager>(); }

    // The spins that the player owns. Each writing is the event onChangeMegaCoin, also one of the same number.
    std::uint32_t Coin() const { return m_coins; }
    void Coin(std::uint32_t coins);

    Property<std::uint32_t> Count;  // how many he has bought today

    // Where the wheel stops: the event onRewardRes carries the Reward. Then the server is asked what spins are left.
    void SetReward(std::string amount, std::uint32_t multiple);
    const Reward& GetReward() const { return m_reward; }

private:
    friend class World;
    CMegaWheelManager();

    std::uint32_t m_coins = 0;
    Reward m_reward;
};

}  // namespace marovell
