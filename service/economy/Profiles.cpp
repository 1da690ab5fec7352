/*
 * Finds the profile behind a uid or a social id. Accounts come from the stored players; a uid for
 * which Bot::is() holds is made up from Bot::of() instead. From firstUidOfPeople on, such a uid
 * also stands for an entry of people(), whose name and social id replace the bot's.
 */
#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "service/store/People.h"

namespace marovell::economy {
namespace {

constexpr std::int64_t firstUidOfPeople = Bot::firstUid + Bot::count;

}  // namespace

Profile Profile::of(const Player& player) {
    return {player.uid, player.name(), player.socialId, player.money, player.mostMoney, player.experience};
}

std::optional<Profile> Profiles::find(std::int64_t uid) const {
    if (!Bot::is(uid)) {
        const auto player = m_economy.players.find(uid);
        return player ? std::optional(Profile::of(*player)) : std::nullopt;
    }
    // Below 0 for a plain bot, else the index in people(); an index past the end belongs to
    // nobody.
    const std::int64_t person = uid - firstUidOfPeople;
    if (person >= std::ssize(people())) return {};
    const Bot bot = Bot::of(uid);
    const Level level = Level::numbered(bot.level);
    // The uid picks a fixed point inside the level: from 1000 to 1500, a uid ending in 067 gives
    // 1067.
    Profile profile{uid,       bot.name,      std::string(botsSocialId) + std::to_string(uid),
                    bot.money, bot.mostMoney, level.begin + uid % (level.end - level.begin)};
    if (person >= 0) {
        profile.name = people()[person].name;
        profile.socialId = people()[person].id;
    }
    return profile;
}

std::optional<Profile> Profiles::findSocial(const std::string& socialId) const {
    // The account goes first, so whoever has one is no longer shown as a bot.
    if (const auto player = m_economy.players.findSocial(socialId)) return Profile::of(*player);
    const Person* const person = findPerson(socialId);
    return person && person->plays ? find(firstUidOfPeople + (person - people().data())) : std::nullopt;
}

Profile Profiles::get(std::int64_t uid) const {
    if (const auto profile = find(uid)) return *profile;
    throw Refused(Refusal::unknownAccount);
}

Career Profiles::career(std::int64_t uid) const {
    // What a bot has played at the tables is added to his made-up career; a person starts from an
    // empty one.
    Career career = Bot::is(uid) ? Bot::of(uid).career() : Career();
    career.add(m_economy.statistics.of(uid));
    return career;
}

}  // namespace marovell::economy
