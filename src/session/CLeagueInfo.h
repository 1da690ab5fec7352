#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Hurn/SlotTournament/Forward.h"
#include "VOZ/GDS/Tessaro/Forward.h"
#include "core/time/Deadline.h"
#include "protocol/Int64.h"

namespace marovell {

// A row of a league's ranking.
struct CLeagueUserInfo {
    std::uint32_t m_iRank = 0;
    Int64 m_oScore;
    std::uint32_t m_oState = 0;
    std::string m_strFBID;
    Int64 m_oUID;
    std::string m_strName;  // its first word
};

// One game of the league, and how the player stands in it.
class CLeagueInfo {
public:
    static constexpr std::uint32_t LEAGUE_ROOKIE = 1, LEAGUE_GAMBLER = 2, LEAGUE_MASTER = 3, LEAGUE_CHAMP = 4,
                                   LEAGUE_STAR = 5, LEAGUE_LEGEND = 6;
    static constexpr int STATE_NOT_FOUND = 0, STATE_PLAY = 1, STATE_END = 2;

    // False when the game's mode tells no tier and step; these stay then. Without the player's entry his rank and
    // prize stay.
    bool SetInfo(const Hurn::SlotTournament::GameInfo& oInfo,
                 const Hurn::SlotTournament::GameUserInfo* oUserInfo = nullptr);
    void SetUserList(const VOZ::GDS::Tessaro::OnUpdateSlotTournamentUserRank_Noti& oResMsg);

    const Int64& GameUID() const { return m_oGameUID; }
    std::uint32_t League() const { return m_iLeague; }  // the tier
    std::uint32_t Step() const { return m_iLeagueStep; }
    const Int64& Prize() const { return m_oPrize; }  // the pool
    std::uint32_t State() const { return m_iState; }
    const Int64& StartDate() const { return m_oStartDate; }
    std::uint32_t Rank() const { return m_oRank; }
    const Int64& UserPrize() const { return m_oUserPrize; }
    const std::vector<CLeagueUserInfo>& UserList() const { return m_vUserList; }

    // Seconds until the league's day ends: the day on which this was first filled. Then it stays 0.
    std::uint32_t EndDate() const;

    // Of the tier: "Rookie", and by what the time bonus and the daily wheel are multiplied. Empty or 0 for an unknown
    // one.
    std::string GetLeagueName() const;
    std::uint32_t GetTimeBonusRatio() const;
    std::string GetWheelBonusRatio() const;

private:
    Int64 m_oGameUID;
    std::uint32_t m_iLeague = 0;
    std::uint32_t m_iLeagueStep = 0;
    Int64 m_oPrize;
    std::uint32_t m_iState = 0;
    Int64 m_oStartDate;
    std::optional<Deadline> m_end;
    std::uint32_t m_oRank = 0;
    Int64 m_oUserPrize;
    std::vector<CLeagueUserInfo> m_vUserList;
};

}  // namespace marovell
