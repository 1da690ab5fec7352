#pragma once

#include "platform/Loop.h"
#include "service/economy/Buddies.h"
#include "service/economy/Days.h"
#include "service/economy/Gifts.h"
#include "service/economy/Guests.h"
#include "service/economy/Inbox.h"
#include "service/economy/Invitations.h"
#include "service/economy/League.h"
#include "service/economy/Levels.h"
#include "service/economy/Links.h"
#include "service/economy/Missions.h"
#include "service/economy/PlayReports.h"
#include "service/economy/Profiles.h"
#include "service/economy/Promotions.h"
#include "service/economy/Shop.h"
#include "service/economy/Statistics.h"
#include "service/economy/TimeBonus.h"
#include "service/economy/Top100.h"
#include "service/economy/Tutorial.h"
#include "service/economy/Wheels.h"
#include "service/rules/Chance.h"
#include "service/store/AppRequests.h"
#include "service/store/Belongings.h"
#include "service/store/Claims.h"
#include "service/store/Notices.h"
#include "service/store/OpenStakes.h"
#include "service/store/Players.h"
#include "service/store/Refusal.h"
#include "service/store/Tallies.h"
#include "service/store/Wallets.h"

namespace marovell::economy {

// What a scene changes in the rules, as long as it plays.
struct Staging {
    bool jackpot = false;    // the daily wheel stops at its best
    bool secretBox = false;  // is open
    bool race = false;       // with each ranking, the league's bots have played another hour
    int hoursRaced = 0;
    bool weekIsOver = false;  // says the clock of the top 100
    bool emptyBoards = false;
    std::string oneLinkTooMany = {};  // the token that is refused as if the day had paid enough
};

// All that players have and get around the tables, as docs/platform.md tells it. It knows no message: what a client is
// to hear unasked leaves by the signals of its areas.
class Economy {
public:
    static constexpr Money firstMoney = 100_K;

    Economy(Store& itsStore, Loop& itsLoop, rules::Chance itsChance)
        : store(itsStore), loop(itsLoop), m_chance(std::move(itsChance)) {}
    Economy(const Economy&) = delete;

    // Makes the player of an account that has none yet, with his first chips.
    void enter(std::int64_t uid);

    // A player has signed in. What is still owed to him is paid.
    void arrive(std::int64_t uid);

    // No timer ends a day or a week. Whatever a player does, his records catch up with the date first.
    void catchUp(std::int64_t uid);

    // Nobody stays broke: whoever is so when his client reads what he has, when what he has left at a table is lost, or
    // when he asks for a seat, is rescued. What he has at stake still counts as his.
    void rescue(std::int64_t uid);

    int random(int below) { return m_chance.between(0, below - 1); }

    Store& store;
    Loop& loop;
    Staging staging;

    Players players{store};
    Wallets wallets{store};
    OpenStakes openStakes{store};
    Notices notices{store};
    Belongings belongings{store};
    Claims claims{store};
    Tallies tallies{store};
    AppRequests appRequests{store};

    Days days{*this};
    Profiles profiles{*this};
    Statistics statistics{*this};
    Levels levels{*this};
    Missions missions{*this};
    Promotions promotions{*this};
    Wheels wheels{*this};
    TimeBonus timeBonus{*this};
    Tutorial tutorial{*this};
    Shop shop{*this};
    Inbox inbox{*this};
    Gifts gifts{*this};
    Guests guests{*this};
    Invitations invitations{*this};
    Buddies buddies{*this};
    Links links{*this};
    League league{*this};
    Top100 top100{*this};
    PlayReports reports{*this};

private:
    Money missingToRescue(std::int64_t uid) const;

    rules::Chance m_chance;
};

}  // namespace marovell::economy
