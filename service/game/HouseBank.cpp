/*
 * Carries out the money side of the tables on the economy's books. A stake leaves the wallet and
 * is noted as open in the same transaction, and settling pays out and strikes the note.
 * Tournaments do the same with an entry in chips, a ticket or both. Whatever is still noted when
 * the bank is made belongs to play that was cut short and goes back to its owner with a notice.
 * Results of hands and places pass on to the reports, which tell the player's progress, while bots
 * only have their statistics counted.
 */
#include "service/game/HouseBank.h"

#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "service/economy/NoticeText.h"

namespace marovell {

namespace noticeText = economy::noticeText;

namespace {

// A client adds payments with the second code to what it shows, and passes over those with the first.
std::string_view payCodeFor(tables::Witness witness) {
    return witness == tables::Witness::table ? PayCode::BLACKJACK_GAMEREPORT_PAYCODE : PayCode::TABLE_CLOSE_PAYCODE;
}

tables::Experience experienceAt(std::int64_t points) {
    const Level level = Level::at(points);
    return {level.number, points, level.begin, level.end};
}

// A city's pendant counts the wins of its final, or of its only round.
int pendantWins(const economy::Career& career, const tables::Channel& channel) {
    if (channel.kind == tables::Channel::tutorial) return career.winsIn(economy::ChannelCode::rio);
    // A final of 0 means that the channel has no later round, so its own code counts. Channels of
    // other kinds show 0 wins.
    return channel.kind == tables::Channel::round ? career.winsIn(channel.final ? channel.final : channel.code) : 0;
}

}  // namespace

HouseBank::HouseBank(economy::Economy& economy) : m_economy(economy) {
    // Taking the notes and giving back what they stand for is one transaction. Stopped between the
    // two, it would otherwise lose the stakes. It has to run before any table notes new ones,
    // since it takes all there are.
    together([this] { giveBackOpenStakes(); });
}

void HouseBank::giveBackOpenStakes() {
    for (const auto& [uid, ticket, amount] : m_economy.openStakes.takeAll()) {
        if (ticket == OpenStakes::inChips) {
            m_economy.wallets.book(uid, amount, PayCode::TABLE_CLOSE_PAYCODE);
            m_economy.notices.add(uid, noticeText::chipsBack(amount));
        } else {
            // Here the amount is a number of tickets, not chips.
            m_economy.belongings.give(uid, ticket, amount);
            m_economy.notices.add(uid, noticeText::ticketBack());
        }
    }
}

tables::Profile HouseBank::profile(Uid person, const Channel& channel) {
    const Player player = m_economy.players.get(person);
    return {.uid = person,
            .name = player.name(),
            .socialId = player.socialId,
            .avatar = player.avatarNumber(),
            .experience = experienceAt(player.experience),
            .wins = pendantWins(m_economy.statistics.of(person), channel),
            .league = m_economy.league.standing(person).tier};
}

tables::Profile HouseBank::anyBot(rules::Chance& chance, const Channel& channel) {
    const auto bot = economy::Bot::of(economy::Bot::firstUid + chance.below(economy::Bot::count));
    // Draws again until a bot fits, so at least one has to play at the channel.
    if (!bot.playsAt(channel)) return anyBot(chance, channel);
    return {.uid = bot.uid,
            .name = bot.name,
            .avatar = bot.avatar,
            .experience = experienceAt(Level::numbered(bot.level).begin),
            .wins = pendantWins(bot.career(), channel),
            .league = bot.tier};
}

Money HouseBank::wallet(Uid player) {
    return economy::Bot::is(player) ? economy::Bot::of(player).money : m_economy.wallets.money(player);
}

void HouseBank::together(const std::function<void()>& bookings) {
    // enter and fixPlace call stake and settle inside their own bookings, so the store has to take
    // one transaction within another.
    m_economy.store.transaction(bookings);
}

void HouseBank::handDealt(Uid person, const Channel& channel) {
    // Tutorial::report later pays this prize, and pays none if no hand was dealt.
    if (channel.kind == Channel::tutorial) m_economy.tutorial.promise(person, channel.prizes.front().chips);
}

bool HouseBank::stake(Uid person, Money amount) {
    return m_economy.store.transaction([&] {
        // A payment that fails notes no open stake, so there is nothing to give back later.
        if (!m_economy.wallets.pay(person, -amount, payCodeFor(Witness::table))) return false;
        m_economy.openStakes.add(person, OpenStakes::inChips, amount);
        return true;
    });
}

void HouseBank::settle(Uid person, Money stake, Money profit, Witness witness) {
    together([&] {
        // With a stake of 100, a profit of 150 pays 250, one of -50 pays 50 and one of -100 pays
        // nothing. The open stake falls by 100 each time, also when all is lost.
        if (stake + profit > 0) m_economy.wallets.pay(person, stake + profit, payCodeFor(witness));
        m_economy.openStakes.add(person, OpenStakes::inChips, -stake);
    });
}

tables::Advance HouseBank::handSettled(Uid player, const Channel& channel, const tables::HandReport& report) {
    using Hand = economy::SettledHand::Hand;
    economy::SettledHand deal{channel.code,           report.profit,      {},         report.dealerBust,
                              report.dealerBlackjack, !report.leftBehind, report.bots};
    for (const auto& hand : report.hands) {
        // The sign of the profit alone decides, so a hand that comes out even is a push.
        const Hand::Outcome outcome = hand.profit > 0 ? Hand::won : hand.profit < 0 ? Hand::lost : Hand::pushed;
        deal.hands.push_back({outcome, hand.blackjack, hand.doubled, hand.split});
    }
    // A bot gets no notice and no experience, so its advance stays empty.
    if (economy::Bot::is(player)) {
        m_economy.statistics.count(player, deal);
        return {};
    }
    if (report.cameBack) m_economy.notices.add(player, noticeText::handPlayedOn(report.leftStakes, *report.cameBack));
    const economy::Progress progress = m_economy.reports.handSettled(player, deal);
    return {experienceAt(progress.experience), progress.bonus};
}

void HouseBank::rescue(Uid person) {
    m_economy.rescue(person);
}

void HouseBank::seatLost(Uid person) {
    m_economy.notices.add(person, noticeText::seatLost());
}

bool HouseBank::canEnter(Uid person, const Channel& tournament) {
    const Prize& entry = tournament.entry;
    // Chips and ticket are both needed where the entry names both. An empty ticket asks for none.
    return wallet(person) >= entry.chips &&
           (entry.ticket.empty() || m_economy.belongings.left(person, entry.ticket) > 0);
}

void HouseBank::enter(Uid person, const Channel& tournament) {
    const Prize& entry = tournament.entry;
    together([&] {
        if (entry.chips > 0) stake(person, entry.chips);
        // The ticket is noted as open only if it was really taken, or a restart would give back
        // one he never paid.
        if (!entry.ticket.empty() && m_economy.belongings.take(person, entry.ticket)) {
            m_economy.openStakes.add(person, entry.ticket, 1);
        }
        m_economy.reports.tournamentEntered(person, tournament.code);
    });
}

// That of the tutorial comes with the report that ends it.
void HouseBank::fixPlace(Uid person, const Channel& tournament, int rank, const Prize& prize, Witness witness) {
    const Prize& entry = tournament.entry;
    // The tutorial's prize was promised in handDealt and is paid by Tutorial::report. Paying it
    // here too would double it.
    const Money chips = tournament.kind == Channel::tutorial ? 0 : prize.chips;
    together([&] {
        // The entry counts as the stake, so settle pays out just the prize: an entry of 100 and a
        // prize of 300 give 100 + 200. Without a prize it pays nothing and still closes the entry.
        settle(person, entry.chips, chips - entry.chips, witness);
        if (!entry.ticket.empty()) m_economy.openStakes.add(person, entry.ticket, -1);
        if (!prize.ticket.empty()) m_economy.belongings.give(person, prize.ticket);
        m_economy.reports.placeFixed(person, tournament.code, rank, chips);
        // Only a tournament that cost something, and whose end the table didn't witness, is worth
        // a notice.
        if (witness == Witness::platform && entry != Prize()) {
            m_economy.notices.add(person, noticeText::tournamentPlayedOn(chips));
        }
    });
}

}  // namespace marovell
