#pragma once

#include <string>

namespace marovell {

// A mission, as a row of the mission tables tells it.
struct SMissionInfo {
    int iType = 0;
    int iLevel = 0;
    int iLevelofDifficulty = 0;
    int iMissionNum = 0;  // how often it must be done
    std::string strTodayBonus;
    std::string strBouns;
    std::string strlevel10, strlevel30, strlevel31;
    std::string strDescript;
    std::string strIconType;
    std::string strType;
};

}  // namespace marovell
