/*
 * Decides what a player is paid and shown when he starts the game. start() counts the start, books
 * the bonuses that are due and lists them, then adds the entries of standing(), which pays
 * nothing. find() looks through standing() alone. Claims keep a bonus from coming twice, while
 * tallies hold the starts of each day and the last day collected of the weekly bonus.
 */
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

constexpr Money welcomeBonus = 400_K;
constexpr Money socialBonus = 200_K;
constexpr std::string_view socialPayCode = "LOGINBONUS";

// The seventh day brings a ticket.
constexpr Money weeklyBonuses[] = {30_K, 70_K, 80_K, 90_K, 100_K, 110_K};
constexpr Money weeklyRaise = 20_K;
constexpr int levelsOfWeeklyRaise[] = {11, 21, 31, 41};

// The offer shows during this start of the day alone, neither before nor after it.
constexpr int startWithOffer = 2;

constexpr auto weeklyKey = "WEEKLY_BONUS";
constexpr auto eventMissionKey = "LEVELUP_BONUS_3";

}  // namespace

std::vector<Promotion> Promotions::start(std::int64_t uid) {
    std::vector<Promotion> entries;
    const auto give = [&](const char* key, Money amount, std::string_view payCode) {
        m_economy.wallets.book(uid, amount, payCode);
        entries.push_back({.key = key, .money = amount});
    };
    const std::int64_t starts = m_economy.tallies(uid, "starts", m_economy.days.today(uid)).add();
    // The welcome takes the place of the daily bonuses. His next start that day is already the
    // second, so the wheel and the weekly bonus first come on another day.
    if (m_economy.claims.first(uid, once::welcome)) {
        give("WELCOME_BONUS", welcomeBonus, PayCode::WECOME_PAYCODE);
    } else if (starts == 1) {
        const WheelPrize prize = m_economy.wheels.spinDaily(uid);
        entries.push_back({"DAILY_BONUS", prize.amount, prize.multiplier, prize.paid});
        const Promotion weekly = entries.emplace_back(payWeeklyBonus(uid));
        // He is asked on the seventh day of the weekly bonus, and again each time it comes round
        // until rate() has marked his answer.
        if (weekly.val1 == daysInWeek && !m_economy.claims.made(uid, once::rated)) entries.push_back({"RATE_US"});
    }
    // The test for a guest must come first: his claim stays unused, and he gets the bonus at the
    // first start after he has signed in.
    if (!m_economy.players.get(uid).socialId.empty() && m_economy.claims.first(uid, once::socialSignIn)) {
        give("FACEBOOK_MOBILE_LOGIN", socialBonus, socialPayCode);
    }
    for (const Promotion& entry : standing(uid)) {
        // Entries from above win over standing ones with the same key. The weekly bonus just paid
        // carries its amount, which the standing entry lacks.
        if (std::ranges::count(entries, entry.key, &Promotion::key) == 0) entries.push_back(entry);
    }
    return entries;
}

std::optional<Promotion> Promotions::find(std::int64_t uid, std::string_view key) const {
    for (const Promotion& entry : standing(uid)) {
        // Every key begins with the empty one, so that is ruled out. A beginning is enough, so the
        // season is found without its week number; if several entries match, the first in the
        // order of standing() is taken.
        if (!key.empty() && entry.key.starts_with(key)) return entry;
    }
    return {};
}

std::vector<Promotion> Promotions::standing(std::int64_t uid) const {
    const Player player = m_economy.players.get(uid);
    const Seconds leftOfWeek = daysInWeek * secondsInDay - m_economy.days.intoWeek(uid);
    // A weekly day still at 0 is shown as 1. The flag weekIsOver is cleared as it is read, so one
    // call reports 0 seconds left and the next the real rest; a call through find() uses it up
    // too.
    std::vector<Promotion> entries = {
        {weeklyKey, std::max<std::int64_t>(1, m_economy.tallies(uid, "weekly day").get())},
        {std::string(Promotion::megaWheel), m_economy.wheels.spins(uid)},
        {"TODAY_PURCHASE_COUNT_MEGAWHEEL", m_economy.wheels.spinsBoughtToday(uid)},
        m_economy.invitations.mission(uid),
        {"WEEKLY_TOP100_SEASON_" + std::to_string(m_economy.days.week(uid)),
         std::exchange(m_economy.staging.weekIsOver, false) ? 0 : leftOfWeek},
    };
    if (const auto offered = offer(uid)) entries.push_back(*offered);
    if (player.level().number < Levels::ofEventMission) entries.push_back({eventMissionKey});
    if (m_economy.links.offersFanPage(uid)) entries.push_back({.key = "FANPAGE_LIKE", .money = Links::fanPageBonus});
    if (m_economy.staging.secretBox) entries.push_back({"SECRETBOX_ON"});
    return entries;
}

std::optional<Promotion> Promotions::offer(std::int64_t uid) const {
    if (m_economy.tallies(uid, "starts", m_economy.days.today(uid)).get() != startWithOffer) return {};
    const int level = m_economy.players.get(uid).level().number;
    const bool isNew = m_economy.days.returns(uid).get() < daysInWeek && level < levelOfVeteran;
    // This comes before the test of the level, so a new player sees it even below
    // levelOfSpecialOffer. Once he has claimed the package, he goes on to the special offer like
    // the others.
    if (isNew && !m_economy.claims.made(uid, once::greetingPackage)) return Promotion{"IS_FIRST_BUY_BUTTON"};
    if (level < levelOfSpecialOffer) return {};
    return Promotion{"IS_SPECIAL_OFFER_BUTTON", secondsInDay - m_economy.days.intoDay(uid)};
}

Promotion Promotions::payWeeklyBonus(std::int64_t uid) {
    // The tally holds the day collected last: 0 leads to day 1, 6 to day 7, and 7 back to day 1.
    const int day = int(m_economy.tallies(uid, "weekly day").get()) % daysInWeek + 1;
    setWeeklyDay(uid, day);
    // Must return before the table is read, which has amounts for six days only.
    if (day == daysInWeek) {
        m_economy.belongings.give(uid, Item::lasVegasTicket);
        return {weeklyKey, day, 1};
    }
    const int level = m_economy.players.get(uid).level().number;
    // At level 25 he has passed 11 and 21, so day 3 pays 80K + 2 * 20K = 120K.
    const auto raises = std::ranges::count_if(levelsOfWeeklyRaise, [&](int from) { return level >= from; });
    const Money bonus = weeklyBonuses[day - 1] + raises * weeklyRaise;
    m_economy.wallets.book(uid, bonus, PayCode::WEEKLY_BONUS_PAYCODE);
    return {weeklyKey, day, 1, bonus};
}

void Promotions::completeEventMission(std::int64_t uid) {
    // Later calls end here, so neither the ticket nor the signal comes twice.
    if (!m_economy.claims.first(uid, once::eventMission)) return;
    m_economy.belongings.give(uid, Item::lasVegasTicket);
    changed(uid, {eventMissionKey});
}

void Promotions::rate(std::int64_t uid) {
    m_economy.claims.first(uid, once::rated);
}

void Promotions::settle(std::int64_t uid, int startsToday) {
    // Uses up both claims without paying, so the next start() goes by the count alone: after 0 it
    // pays the daily bonuses, after 1 it brings the offer.
    m_economy.claims.first(uid, once::welcome);
    m_economy.claims.first(uid, once::socialSignIn);
    m_economy.tallies(uid, "starts", m_economy.days.today(uid)).set(startsToday);
}

void Promotions::setWeeklyDay(std::int64_t uid, int collectedLast) {
    m_economy.tallies(uid, "weekly day").set(collectedLast);
}

}  // namespace marovell::economy
