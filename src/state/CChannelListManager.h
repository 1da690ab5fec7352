#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "core/Property.h"
#include "core/records/SChannelInfo.h"
#include "core/records/SRecommendChannelInfo.h"
#include "platform/World.h"
#include "state/SChannelPreset.h"

namespace marovell {

// The places to play, each named by a code: what the game knows of them by itself, what the platform server has told,
// and which one the player has chosen. It answers which are open to him and which suit his chips.
class CChannelListManager {
public:
    // clang-format off
    static constexpr int
        FREEBET_CHANNEL_ROOKIE   = 100,
        FREEBET_CHANNEL_GAMBLER  = 200,
        FREEBET_CHANNEL_MASTER   = 300,
        FREEBET_CHANNEL_CHAMP    = 400,
        FREEBET_CHANNEL_STAR     = 500,
        FREEBET_CHANNEL_LEGEND   = 600,  // the last of free bet
        ROUND_CHANNEL_RIO1       = 1000,
        ROUND_CHANNEL_TUTORIAL   = 1001,
        ROUND_CHANNEL_RIO2       = 1002,
        ROUND_CHANNEL_LASVEGAS1  = 2000,
        ROUND_CHANNEL_LASVEGAS2  = 2002,
        ROUND_CHANNEL_SYDNEY1    = 3000,
        ROUND_CHANNEL_SYDNEY2    = 3002,
        ROUND_CHANNEL_MACAU1     = 4000,
        ROUND_CHANNEL_MACAU2     = 4002,
        ROUND_CHANNEL_SPINANDGO1 = 100000,
        ROUND_CHANNEL_SPINANDGO2 = 200000,
        ROUND_CHANNEL_SPINANDGO3 = 300000;
    // clang-format on

    // The orders in which tables are listed.
    static constexpr int STATUS_BY_RANKING = 0, STATUS_BY_FRIENDS = 1, STATUS_BY_RECOMMEND = 2;

    static CChannelListManager& getInstance() { return World::current().single<CChannelListManager>(); }

    Property<int> gs_iNowChannelCode{1};  // chosen or entered last
    Property<int> gs_iStatusOfNowChannel;
    bool isSpinAndGoChosen() const { return IsSpinAndGo(gs_iNowChannelCode()); }

    // What a code tells.
    static bool IsSpinAndGo(int channel);
    static bool isFreeBet(int channel) { return channel <= FREEBET_CHANNEL_LEGEND; }
    static bool bisFinalRound(int channel);
    static int GetFirstRoundChannelCode(int channel) { return channel - channel % 1000; }
    static unsigned seatsOf(int channel) { return GetFirstRoundChannelCode(channel) == ROUND_CHANNEL_MACAU1 ? 5 : 3; }

    // What the game knows by itself. An unknown channel is never open; it and an unknown ticket give 0.
    static const std::map<int, SChannelPreset>& gs_oHashChannelInfo();
    static const SChannelPreset* getPreset(int channel);
    static int GetLockLevel(int channel);
    static bool isActivationChannel(int channel, int level);
    static int GetLockLevelFromProductName(std::string_view ticket);
    static int getLobbyNum(std::string_view ticket);

    static int getRecommendEnterChannelCode(const BigInt& money);  // of free bet
    static bool GetRecommendChannel(int channel);  // the player has the chips and the level for this tournament

    // What the platform server has told. Of several that fit the first is given, and nothing when none does.
    const std::vector<SChannelInfo>& gs_aChannelList() const { return m_aChannelList; }
    void addChannelInfo(SChannelInfo channel) { m_aChannelList.push_back(std::move(channel)); }
    void clearChannelList() { m_aChannelList.clear(); }
    const SChannelInfo* getChannelInfo(std::string_view gameId, int channel) const;

    bool IsRecommendChannel(std::string_view gameId, int channel, const BigInt& money) const;

    // What the resource pack recommends.
    void clearRecommendList() { m_aRecommendList.clear(); }
    void addRecommendChannelInfo(SRecommendChannelInfo channel) { m_aRecommendList.push_back(std::move(channel)); }

    // Nobody here calls these.
    void setChannelList(std::vector<SChannelInfo> channels) { m_aChannelList = std::move(channels); }
    const SChannelInfo* getMaxChannelInfo(std::string_view gameId) const;
    const SChannelInfo* getMinChannelInfo(std::string_view gameId) const;
    // The middle one of those that are recommended for the money; without any money the game's first.
    const SChannelInfo* getRecommendEnterChannel(std::string_view gameId, const BigInt& money) const;

private:
    friend class World;
    CChannelListManager() = default;

    std::vector<const SChannelInfo*> channelsOf(std::string_view gameId) const;

    std::vector<SChannelInfo> m_aChannelList;
    std::vector<SRecommendChannelInfo> m_aRecommendList;
};

}  // namespace marovell
