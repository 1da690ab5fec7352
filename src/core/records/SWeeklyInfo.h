#pragma once

#include <string>
#include <utility>
#include <vector>

namespace marovell {

// The weekly bonus of a level: what each day of the week brings.
struct SWeeklyInfo {
    int iLevel = 0;
    bool bTicket = false;
    std::string strTempimg;

    void PushReward(std::string reward) { m_vReward.push_back(std::move(reward)); }

    // The day counts from 0; a day without a reward has an empty one.
    std::string GetReward(std::size_t day) const { return day < m_vReward.size() ? m_vReward[day] : std::string(); }

private:
    std::vector<std::string> m_vReward;
};

}  // namespace marovell
