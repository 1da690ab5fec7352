#pragma once

#include <bitset>

#include "driver/Playground.h"

namespace marovell {

// What a mishap leaves the game to cope with. Each kind explains certain lines in the log, and no others.
enum class Trouble {
    none,
    lostConnection,
    failingService,
    tunnel,
    stoppedScreen,
    brokenDisk,
    sharedAccount,
    unbookedReward,
    count
};

// The troubles that there have been since all was last in order.
class Troubles {
public:
    // Ends the line of an error at a table where a suspended iPhone has missed a part of the hand.
    static constexpr std::string_view inAMissedHand = " (in a hand that he has missed a part of)";

    void add(Trouble trouble) { m_all.set(std::size_t(trouble)); }
    bool has(Trouble trouble) const { return trouble == Trouble::none || m_all.test(std::size_t(trouble)); }
    bool areNone() const { return m_all.none(); }
    void forget();  // at the end of a day, but for what a disk has lost
    bool explain(const Playground::Error& error) const;

private:
    std::bitset<std::size_t(Trouble::count)> m_all;
};

}  // namespace marovell
