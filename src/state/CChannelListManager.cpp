/*
 * Answers questions about channels from two sources. A fixed table of presets, keyed by channel
 * code, serves the static methods that ask for locks, lobbies, tickets and kinds of game. The list
 * filled from outside serves the others, which narrow it to one game with channelsOf() and then
 * pick by code or money. Pointers into the presets stay valid, but those into the list hold only
 * until it is changed, since adding a channel can move the whole vector.
 */
#include "state/CChannelListManager.h"

#include <algorithm>

#include "core/CGlobalInfo.h"
#include "state/PlayerFacts.h"

namespace marovell {
namespace {

constexpr std::int64_t million = 1'000'000;

// The free bet channels differ in nothing but their lock level.
constexpr SChannelPreset freeBetPreset(int lock) {
    return {-1, 0, 0, 3 * million, 0, "", false, lock, "", "freebet", 0, 100};
}

constexpr SChannelPreset spinAndGoPreset(int channel, std::int64_t buyIn) {
    // The prize is 100 buy-ins: 10 million to enter gives 1'000 million.
    return {0, 100 * buyIn, 0, buyIn, buyIn, "mon", false, 0, "", "spinandgo", channel};
}

// What the rounds of a city share.
struct City {
    int lobby;
    std::string_view tag;
    int lock;
    std::string_view ticket;

    // The amounts count millions.
    constexpr SChannelPreset round(int prize1, int prize2, int buyIn, int stack, bool byTicket = false) const {
        // million has 64 bits and widens each product: Macau's prize of 10'000 * million is
        // 10'000'000'000, more than a 32-bit int holds. The last value is the code of the city's
        // first round, such as 4 * 1000 = 4000.
        return {lobby, prize1 * million, prize2 * million, buyIn * million, stack * million, tag, byTicket,
                lock,  ticket,           "round",          lobby * 1000};
    }
};
constexpr City rio{1, "Rio", 0, "p_ticket_mega_rio_50"}, lasVegas{2, "las", 3, "p_ticket_round_las"},
    sydney{3, "syd", 7, "p_ticket_round_syd"}, macau{4, "mac", 12, "p_ticket_round_mac"};

// From how many chips on a channel is recommended.
struct Threshold {
    int channel;
    std::int64_t money;
};
// The highest must come first, because the search takes the first threshold that the money
// reaches.
constexpr Threshold freeBetThresholds[] = {
    {600, 200'000 * million}, {500, 20'000 * million}, {400, 2'000 * million},
    {300, 200 * million},     {200, 20 * million},
};
// Looked up by channel, so the order is free. A threshold other than 0 is three buy-ins of its
// channel: 90 million for 2000, where entering costs 30 million.
constexpr Threshold tournamentThresholds[] = {
    {1000, 0},   {2000, 90 * million},    {3000, 300 * million},     {4000, 3'000 * million},
    {100000, 0}, {200000, 300 * million}, {300000, 3'000 * million},
};

const SChannelPreset* presetOfTicket(std::string_view ticket) {
    for (const auto& [channel, preset] : CChannelListManager::gs_oHashChannelInfo()) {
        // Both rounds of a city carry the same ticket, and the map runs by ascending code, so the
        // first round is found: p_ticket_round_las gives 2000, not 2002. Lock and lobby, which the
        // callers read, are the same for both.
        if (preset.strproductcode == ticket) return &preset;
    }
    return nullptr;
}

bool isRecommendedFor(const SChannelInfo& channel, const BigInt& money) {
    const BigInt& most = channel.gs_llMaxOfRecommendDeposit;
    // Both bounds are included, and an upper bound of -1 means that there is none.
    return channel.gs_llMinOfRecommendDeposit <= money && (most == BigInt(-1) || money <= most);
}

}  // namespace

const std::map<int, SChannelPreset>& CChannelListManager::gs_oHashChannelInfo() {
    constexpr bool byTicket = true;
    // Built at the first call and never changed, so the pointers that getPreset() hands out stay
    // valid. The final rounds entered by ticket have a buy-in of 0.
    static const std::map<int, SChannelPreset> presets = {
        {FREEBET_CHANNEL_ROOKIE, freeBetPreset(0)},
        {FREEBET_CHANNEL_GAMBLER, freeBetPreset(5)},
        {FREEBET_CHANNEL_MASTER, freeBetPreset(10)},
        {FREEBET_CHANNEL_CHAMP, freeBetPreset(15)},
        {FREEBET_CHANNEL_STAR, freeBetPreset(20)},
        {FREEBET_CHANNEL_LEGEND, freeBetPreset(25)},
        {ROUND_CHANNEL_RIO1, rio.round(22, 0, 10, 10)},
        {ROUND_CHANNEL_TUTORIAL, rio.round(15, 0, 7, 3)},
        {ROUND_CHANNEL_RIO2, rio.round(0, 0, 0, 0)},
        {ROUND_CHANNEL_LASVEGAS1, lasVegas.round(30, 0, 30, 30)},
        {ROUND_CHANNEL_LASVEGAS2, lasVegas.round(120, 0, 0, 30, byTicket)},
        {ROUND_CHANNEL_SYDNEY1, sydney.round(100, 0, 100, 100)},
        {ROUND_CHANNEL_SYDNEY2, sydney.round(400, 0, 0, 100, byTicket)},
        {ROUND_CHANNEL_MACAU1, macau.round(1'000, 200, 1'000, 1'000)},
        {ROUND_CHANNEL_MACAU2, macau.round(10'000, 2'000, 0, 1'000, byTicket)},
        {ROUND_CHANNEL_SPINANDGO1, spinAndGoPreset(ROUND_CHANNEL_SPINANDGO1, 10 * million)},
        {ROUND_CHANNEL_SPINANDGO2, spinAndGoPreset(ROUND_CHANNEL_SPINANDGO2, 100 * million)},
        {ROUND_CHANNEL_SPINANDGO3, spinAndGoPreset(ROUND_CHANNEL_SPINANDGO3, 1'000 * million)},
    };
    return presets;
}

const SChannelPreset* CChannelListManager::getPreset(int channel) {
    const auto found = gs_oHashChannelInfo().find(channel);
    return found == gs_oHashChannelInfo().end() ? nullptr : &found->second;
}

bool CChannelListManager::IsSpinAndGo(int channel) {
    const SChannelPreset* const preset = getPreset(channel);
    return preset && preset->gametype == "spinandgo";
}

bool CChannelListManager::bisFinalRound(int channel) {
    constexpr int lastFinal = 6002;  // two cities more than are open
    // Judged by the code alone, without a preset: 2002 is a final, 2000 and the tutorial 1001 are
    // not, and 5002 counts although the table lacks it.
    return channel >= ROUND_CHANNEL_RIO2 && channel <= lastFinal && channel % 1000 == 2;
}

int CChannelListManager::GetLockLevel(int channel) {
    const SChannelPreset* const preset = getPreset(channel);
    // 0 is also the level of channels without a lock, so it doesn't tell whether the channel
    // exists; isActivationChannel() does refuse an unknown one.
    return preset ? preset->lock : 0;
}

bool CChannelListManager::isActivationChannel(int channel, int level) {
    const SChannelPreset* const preset = getPreset(channel);
    return preset && level >= preset->lock;
}

int CChannelListManager::GetLockLevelFromProductName(std::string_view ticket) {
    const SChannelPreset* const preset = presetOfTicket(ticket);
    return preset ? preset->lock : 0;
}

int CChannelListManager::getLobbyNum(std::string_view ticket) {
    const SChannelPreset* const preset = presetOfTicket(ticket);
    return preset ? preset->lobby : 0;
}

int CChannelListManager::getRecommendEnterChannelCode(const BigInt& money) {
    for (const Threshold& threshold : freeBetThresholds) {
        // 25'000 million miss the 200'000 of channel 600 but reach the 20'000 of 500. The player's
        // level plays no part, so the channel may still be locked for him.
        if (money >= BigInt(threshold.money)) return threshold.channel;
    }
    return FREEBET_CHANNEL_ROOKIE;
}

bool CChannelListManager::GetRecommendChannel(int channel) {
    const auto* const threshold = std::ranges::find(tournamentThresholds, channel, &Threshold::channel);
    const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    // A channel without a threshold, such as 1001 or 2002, is never recommended. Sydney's 3000
    // takes 300 million chips and level 7.
    return threshold != std::end(tournamentThresholds) && player.gs_llTotalMoney >= BigInt(threshold->money) &&
           isActivationChannel(channel, playerLevel());
}

std::vector<const SChannelInfo*> CChannelListManager::channelsOf(std::string_view gameId) const {
    std::vector<const SChannelInfo*> channels;
    for (const SChannelInfo& channel : m_aChannelList) {
        // Points into m_aChannelList instead of copying, and keeps its order.
        if (channel.gs_strGameId == gameId) channels.push_back(&channel);
    }
    return channels;
}

const SChannelInfo* CChannelListManager::getChannelInfo(std::string_view gameId, int channel) const {
    const auto channels = channelsOf(gameId);
    const auto found = std::ranges::find(channels, channel, &SChannelInfo::gs_iChannelCode);
    return found == channels.end() ? nullptr : *found;
}

const SChannelInfo* CChannelListManager::getMaxChannelInfo(std::string_view gameId) const {
    const auto channels = channelsOf(gameId);
    const auto found = std::ranges::max_element(channels, {}, &SChannelInfo::gs_iChannelCode);
    // An empty range gives the end, so that check must come before the code is read.
    return found != channels.end() && (*found)->gs_iChannelCode > 0 ? *found : nullptr;
}

const SChannelInfo* CChannelListManager::getMinChannelInfo(std::string_view gameId) const {
    const auto channels = channelsOf(gameId);
    const auto found = std::ranges::min_element(channels, {}, &SChannelInfo::gs_iChannelCode);
    // A game whose lowest code is 200000 or more gets nothing.
    return found != channels.end() && (*found)->gs_iChannelCode < ROUND_CHANNEL_SPINANDGO2 ? *found : nullptr;
}

const SChannelInfo* CChannelListManager::getRecommendEnterChannel(std::string_view gameId, const BigInt& money) const {
    auto channels = channelsOf(gameId);
    if (money.isZero()) return channels.empty() ? nullptr : channels.front();
    std::erase_if(channels, [&](const SChannelInfo* channel) { return !isRecommendedFor(*channel, money); });
    // Of an even number the lower middle is taken: four channels give index 1, as three do. The
    // check for none must come first, because 0 - 1 would wrap around in the unsigned size.
    return channels.empty() ? nullptr : channels[(channels.size() - 1) / 2];
}

bool CChannelListManager::IsRecommendChannel(std::string_view gameId, int channel, const BigInt& money) const {
    const auto fits = [&](const SChannelInfo* one) {
        return one->gs_iChannelCode == channel && isRecommendedFor(*one, money);
    };
    // Without money nothing is recommended, whereas getRecommendEnterChannel() then still names a
    // channel.
    return !money.isZero() && std::ranges::any_of(channelsOf(gameId), fits);
}

}  // namespace marovell
