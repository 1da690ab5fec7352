/*
 * Keeps one league game as the server describes it and derives from it what the server does not
 * send as such: tier and step are parsed from the name of the mode, and the end of the day is
 * computed from the UTC clock. The tier then selects a row of a fixed table, from which the name
 * and both bonus ratios are read.
 */
#include "session/CLeagueInfo.h"

#include <cstdlib>
#include <limits>

#include "Hurn/SlotTournament/GameInfo.h"
#include "Hurn/SlotTournament/GameUserInfo.h"
#include "VOZ/GDS/Tessaro/OnUpdateSlotTournamentUserRank_Noti.h"
#include "base/TextParts.h"
#include "core/CUtilFunctions.h"
#include "core/time/CTimeManager.h"
#include "platform/Letters.h"
#include "resources/text/StringUtils.h"

namespace marovell {
namespace {

struct LeagueTier {
    const char* name;
    std::uint32_t timeBonus;
    const char* wheelBonus;
};

constexpr LeagueTier leagueTiers[] = {
    {"", 0, "0"},        {"Rookie", 1, "1.0"}, {"Gambler", 2, "1.5"}, {"Master", 4, "2.0"},
    {"Champ", 6, "3.0"}, {"Star", 8, "4.0"},   {"Legend", 10, "5.0"},
};

// The tier number is the index, as with LEAGUE_ROOKIE = 1. A number past the end, such as 7, gets
// a substitute row instead of a read outside the table.
LeagueTier leagueTier(std::uint32_t number) {
    return number < std::size(leagueTiers) ? leagueTiers[number] : LeagueTier{"", 0, ""};
}

std::chrono::seconds restOfLeagueDay() {
    constexpr auto end = 23h + 49min + 59s;  // in UTC
    const Duration timeOfDay = CTimeManager::getInstance().getCurrentUTCTime() % 24h;
    // At 20:49:59 this gives three hours, 10800 seconds. In the last ten minutes before midnight
    // the difference is negative, and max makes it 0.
    return std::max(0s, std::chrono::floor<std::chrono::seconds>(end - timeOfDay));
}

// 3 for " 3.5 "; 0 for what is no number as a whole.
std::uint32_t numberInMode(std::string_view piece) {
    const std::string text = StringUtils::trim(piece, {" "});
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // Checked before the cast, because converting a double outside the target's range is
    // undefined. NaN fails both comparisons.
    const bool fits = number >= 0 && number <= std::numeric_limits<std::uint32_t>::max();
    return *end == '\0' && fits ? static_cast<std::uint32_t>(number) : 0;
}

// Tier and step of a mode such as "tier3-2".
std::optional<std::pair<std::uint32_t, std::uint32_t>> parseMode(const std::string& modeName) {
    constexpr std::string_view word = "tier";
    const std::string name = inSmallLetters(modeName);
    const std::size_t at = name.find(word);
    // The word must occur exactly once, which is so when the first and the last find are the same.
    if (at == std::string::npos || at != name.rfind(word)) return std::nullopt;
    const auto numbers = partsOf(name.substr(at + word.size()), "-");
    // A wrong count of parts is refused, but a part that is no number passes as 0: "tierx-2" gives
    // tier 0, step 2.
    if (numbers.size() != 2) return std::nullopt;
    return std::pair(numberInMode(numbers[0]), numberInMode(numbers[1]));
}

}  // namespace

bool CLeagueInfo::SetInfo(const Hurn::SlotTournament::GameInfo& oInfo,
                          const Hurn::SlotTournament::GameUserInfo* oUserInfo) {
    m_oGameUID = oInfo.gameUid;
    m_oPrize = oInfo.credits;
    m_iState = oInfo.state;
    m_oStartDate = oInfo.startDate;
    // Set by the first call alone. Computed again after midnight, it would move to the end of the
    // next day.
    if (!m_end) m_end = Deadline::in(restOfLeagueDay());
    if (oUserInfo) {
        m_oRank = oUserInfo->rank;
        m_oUserPrize = oUserInfo->prizeMoney;
    }
    // The other fields are stored by now, so a false result still leaves them updated.
    const auto mode = parseMode(oInfo.modeName);
    if (mode) std::tie(m_iLeague, m_iLeagueStep) = *mode;
    return mode.has_value();
}

void CLeagueInfo::SetUserList(const VOZ::GDS::Tessaro::OnUpdateSlotTournamentUserRank_Noti& oResMsg) {
    m_vUserList.clear();
    for (const auto& row : oResMsg.highRankList) {
        m_vUserList.push_back({.m_iRank = static_cast<std::uint32_t>(row.rank),
                               .m_oScore = row.score,
                               .m_oState = static_cast<std::uint32_t>(row.state),
                               .m_strFBID = row.userId.fbid,
                               .m_oUID = row.userId.userKey.uid,
                               .m_strName = CUtilFunctions::GetParseName(row.userId.name)});
    }
}

std::uint32_t CLeagueInfo::EndDate() const {
    // It is 0 as well before the first SetInfo.
    return m_end ? static_cast<std::uint32_t>(m_end->left().count()) : 0;
}

std::string CLeagueInfo::GetLeagueName() const {
    return leagueTier(m_iLeague).name;
}

std::uint32_t CLeagueInfo::GetTimeBonusRatio() const {
    return leagueTier(m_iLeague).timeBonus;
}

std::string CLeagueInfo::GetWheelBonusRatio() const {
    return leagueTier(m_iLeague).wheelBonus;
}

}  // namespace marovell
