#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/Signal.h"
#include "service/economy/Area.h"

namespace marovell::economy {

// An entry that switches something on in the client. What the values mean depends on the key.
struct Promotion {
    static constexpr std::string_view megaWheel = "MEGA_WHEEL";

    std::string key;
    std::int64_t val1 = 0;
    std::int64_t val2 = 0;
    Money money = 0;
};

// What a player is given and offered when he starts the game. The client's popups add the chips.
class Promotions : Area {
public:
    static constexpr int levelOfSpecialOffer = 3;
    static constexpr int levelOfVeteran = 20;  // whom nobody welcomes any more

    using Area::Area;

    // Counts a start, and pays the bonuses that come with it.
    std::vector<Promotion> start(std::int64_t uid);

    // One entry as it stands now, by the beginning of its key.
    std::optional<Promotion> find(std::int64_t uid, std::string_view key) const;

    void completeEventMission(std::int64_t uid);
    void rate(std::int64_t uid);  // he has answered whether he wants to
    Signal<std::int64_t, const Promotion&> changed;

    // For scenes: the welcome is behind him, and he has started so often today.
    void settle(std::int64_t uid, int startsToday);
    void setWeeklyDay(std::int64_t uid, int collectedLast);

private:
    std::vector<Promotion> standing(std::int64_t uid) const;
    std::optional<Promotion> offer(std::int64_t uid) const;
    Promotion payWeeklyBonus(std::int64_t uid);
};

// The kinds of claims behind the bonuses that come once in a player's life.
namespace once {
constexpr auto welcome = "welcome";
constexpr auto socialSignIn = "social sign-in";
constexpr auto eventMission = "event mission";
constexpr auto rated = "rated";
constexpr auto greetingPackage = "greeting package";
constexpr auto fanPage = "fan page";
}  // namespace once

}  // namespace marovell::economy
