/*
 * Holds the fixed catalogue of places to play and answers questions about it. Small builders turn
 * a row of figures into a channel of each kind, and channels() runs them once to fill a static
 * table. findChannel() searches that table by code, dearestCashChannel() by level, and the latter
 * relies on its order. format() and spin() derive from a channel's own fields how its tournament
 * runs and which prize is drawn.
 */
#include "service/tables/Channel.h"

#include <algorithm>

#include "service/rules/Money.h"
#include "service/store/Belongings.h"

namespace marovell::tables {
namespace {

// Pair bets run at a tenth of the main limits: bets of 5K to 50K allow pair bets of 500 to 5K.
Channel cashChannel(int code, std::string_view name, int level, Limits bet, Money recommendedFrom) {
    const Limits pairBet = {bet.least / 10, bet.most / 10};
    return {code, name, Channel::cash, level, 3, bet, pairBet, recommendedFrom};
}

// The pair limits stay at 0 to 0, so that a pair bet of 0 is the only one they allow. A final of 0
// means that the winner qualifies for nothing further.
Channel roundChannel(int code, std::string_view name, int level, int seats, Prize entry, Money stack, Limits bet,
                     std::vector<Prize> prizes, int final = 0) {
    return {code, name, Channel::round, level, seats, bet, {}, 0, entry, stack, std::move(prizes), final};
}

Channel tutorialChannel() {
    Channel channel = roundChannel(1001, "Tutorial", 0, 3, {}, 30_K, {1_K, 10_K}, {{220_K}, {220_K}});
    channel.kind = Channel::tutorial;
    return channel;
}

// The entry is also the stack and the highest bet: 100K buys 100K chips and bets of 10K to 100K.
// The list of prizes stays empty, because what is won comes from the wheel.
Channel spinChannel(int code, std::string_view name, Money entry, const Money (&prizes)[10], std::string_view ticket,
                    std::string_view ticketCode) {
    // These chances match the prizes by index. They add up to 970, and with the ticket's 30 to the
    // 1000 lots from which spin() draws, so a change to one has to be made up for in another.
    constexpr int inThousand[] = {200, 220, 180, 130, 100, 70, 40, 24, 5, 1};
    constexpr int ticketsInThousand = 30;
    Channel channel = roundChannel(code, name, 0, 3, {entry}, entry, {entry / 10, entry}, {});
    channel.kind = Channel::spinAndGo;
    channel.spins.push_back({ticketsInThousand, {0, ticket}, ticketCode});
    for (std::size_t i = 0; i < std::size(prizes); ++i) channel.spins.push_back({inThousand[i], {prizes[i]}});
    return channel;
}

}  // namespace

rules::Format Channel::format() const {
    // A spin-and-go has no prizes by place, but its winner is still paid, hence at least 1.
    const int paidPlaces = std::max(1, static_cast<int>(prizes.size()));
    // This has to be asked before the number of seats: a spin-and-go has 3 as well and would
    // otherwise get the longer format below.
    if (kind == spinAndGo) return {4, {}, bet.least, paidPlaces};
    if (seats == 3) return {8, {{4, 2}}, bet.least, paidPlaces};
    return {12, {{4, 4}, {8, 3}}, bet.least, paidPlaces};
}

// Takes each field's share off the lot until it falls below 0. Lot 29 gives 29 - 30 = -1, the
// ticket; lot 30 gives 0, then 0 - 200, the first chips prize. The shares must cover all 1000
// lots, or the search would run past the last field.
const Spin& Channel::spin(rules::Chance& chance) const {
    int lot = chance.below(1000);
    return *std::ranges::find_if(spins, [&](const Spin& field) { return (lot -= field.inThousand) < 0; });
}

// The minimum bets select the client's chips, and its screens know entries, stacks and prizes by themselves.
std::span<const Channel> channels() {
    // The table is built at the first call and lives until the program ends, so that spans,
    // pointers and references into it can be kept.
    constexpr auto lasVegas = Item::lasVegasTicket, sydney = Item::sydneyTicket, macau = Item::macauTicket;
    // clang-format off
    static const Channel all[] = {
        //          code name       level bets            recommended from
        cashChannel(100, "Novice",  0,    {5_K, 50_K},    0),
        cashChannel(200, "Gambler", 5,    {10_K, 500_K},  200_K),
        cashChannel(300, "Master",  10,   {100_K, 5_M},   2_M),
        cashChannel(400, "Champ",   15,   {1_M, 50_M},    20_M),
        cashChannel(500, "Star",    20,   {10_M, 500_M},  200_M),
        cashChannel(600, "Legend",  25,   {50_M, 1_B},    2_B),

        //           code  name           level seats entry       stack  bets           prizes                  final
        roundChannel(1000, "Rio",             0,  3, {100_K},       100_K, {5_K, 50_K},   {{220_K}}),
        tutorialChannel(),
        roundChannel(2000, "Las Vegas",       3,  3, {300_K},       300_K, {10_K, 100_K}, {{300_K, lasVegas}},    2002),
        roundChannel(2002, "Las Vegas final", 3,  3, {0, lasVegas}, 300_K, {10_K, 100_K}, {{1200_K}}),
        roundChannel(3000, "Sydney",          7,  3, {1_M},         1_M,   {50_K, 500_K}, {{1_M, sydney}},        3002),
        roundChannel(3002, "Sydney final",    7,  3, {0, sydney},   1_M,   {50_K, 500_K}, {{4_M}}),
        roundChannel(4000, "Macau",           12, 5, {10_M},        10_M,  {500_K, 5_M},  {{10_M, macau}, {2_M}}, 4002),
        roundChannel(4002, "Macau final",     12, 5, {0, macau},    10_M,  {500_K, 5_M},  {{100_M}, {20_M}}),

        spinChannel(100000, "Spin 1", 100_K,
                    {150_K, 200_K, 240_K, 280_K, 300_K, 400_K, 500_K, 700_K, 2_M, 10_M},
                    lasVegas, "p_ticket_round_las"),
        spinChannel(200000, "Spin 2", 1_M,
                    {1500_K, 1800_K, 2300_K, 2800_K, 3500_K, 4500_K, 6_M, 8_M, 15_M, 100_M},
                    sydney, "p_ticket_round_syd"),
        spinChannel(300000, "Spin 3", 10_M,
                    {15_M, 20_M, 23_M, 28_M, 33_M, 43_M, 55_M, 75_M, 180_M, 1_B},
                    macau, "p_ticket_round_mac_t"),
    };
    // clang-format on
    return all;
}

const Channel* findChannel(int code) {
    const auto all = channels();
    const auto found = std::ranges::find(all, code, &Channel::code);
    return found == all.end() ? nullptr : &*found;
}

// Steps back from the first channel that is a tournament or needs a higher level. At level 12 that
// is Champ (15), so Master is returned; at level 30 it is Rio, so Legend is. The level must be at
// least 0, so that Novice is before the stop.
const Channel& dearestCashChannel(int level) {
    const auto all = channels();
    const auto isTooDear = [&](const Channel& channel) { return channel.tournament() || channel.level > level; };
    return *std::prev(std::ranges::find_if(all, isTooDear));
}

}  // namespace marovell::tables
