/*
 * Turns the groups of an XML resource into lists of missions and weekly bonuses, all in the
 * constructor. A group's id decides which list it fills, how its items are read and which texts
 * may replace its descriptions. The running season chooses between two groups of weekly bonuses.
 * Later lookups by type search the filled lists and hand out pointers into them.
 */
#include "state/MissionTables.h"

#include <algorithm>

#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"
#include "state/CPromotionManager.h"

namespace marovell {
namespace {

struct Description {
    std::string_view group, inFile;
    int text;
};
// Group and wording must both match the resource exactly, capitals included; the number is that of
// the localized text shown instead.
constexpr Description descriptions[] = {
    {"todaymission", "Winning Hand", 249},
    {"todaymission", "BlackJack", 250},
    {"todaymission", "1st Winner", 248},
    {"todaymission", "Dealer Bust", 253},
    {"todaymission", "DoubleDown Win", 254},
    {"todaymission", "Split & Win", 252},
    {"todaymission", "Send gift", 23},
    {"weeklymission", "Join Round 1 Tourney", 255},
    {"weeklymission", "Join Round 2 Tourney", 256},
    {"weeklymission", "5 Wins in a row", 251},
    {"invitemission", "LasVegas Ticket", 1391},
};

// In "todaymission", "BlackJack" becomes text 250. Wording that isn't listed is shown as the
// resource has it, except that an invitation's leading dollar sign is dropped: "$500" becomes
// "500".
std::string descriptionOf(std::string_view group, const std::string& inFile) {
    for (const Description& known : descriptions) {
        if (known.group == group && known.inFile == inFile) return localized(known.text);
    }
    return group == "invitemission" && inFile.starts_with('$') ? inFile.substr(1) : inFile;
}

void readMissions(const pugi::xml_node& group, std::vector<SMissionInfo>& missions) {
    const std::string_view id = group.attribute("id").value();
    for (const pugi::xml_node& item : group.children("item")) {
        // The reference holds only until the next emplace_back, which may move the list, so each
        // item is filled completely within its own turn.
        SMissionInfo& mission = missions.emplace_back();
        if (id == "invitemission") {
            mission.strType = item.attribute("type").value();
        } else {
            // The type is a number here but a text for invitations, which have no rewards by
            // level. An attribute that is missing reads as 0, or as an empty text.
            mission.iType = item.attribute("type").as_int();
            mission.strlevel10 = item.attribute("level10").value();
            mission.strlevel30 = item.attribute("level30").value();
            mission.strlevel31 = item.attribute("level31").value();
        }
        mission.iLevel = item.attribute("level").as_int();
        mission.iLevelofDifficulty = item.attribute("levelofDifficulty").as_int();
        mission.iMissionNum = item.attribute("missionNum").as_int();
        mission.strTodayBonus = item.attribute("bonus").value();
        mission.strDescript = descriptionOf(id, item.attribute("descript").value());
        mission.strIconType = item.attribute("icontype").value();
    }
}

void setWeeklyBonus(const pugi::xml_node& group, std::vector<SWeeklyInfo>& bonuses) {
    for (const pugi::xml_node& item : group.children("item")) {
        SWeeklyInfo& bonus = bonuses.emplace_back();
        bonus.iLevel = item.attribute("Level").as_int();
        bonus.strTempimg = item.attribute("tempimg").value();
        // The days are handed over in order, and a missing one as an empty text, so PushReward is
        // called seven times for each row.
        for (const char* day : {"day1", "day2", "day3", "day4", "day5", "day6", "day7"}) {
            bonus.PushReward(item.attribute(day).value());
        }
    }
}

// Four of the seven seasons have the special group; during the others the ordinary one is used.
std::string_view weeklyBonusGroup() {
    using Season = CPromotionManager;
    for (const unsigned season : {Season::HALLOWEEN, Season::THANKSGIVING, Season::CHRISTMAS, Season::EASTERDAY}) {
        if (CPromotionManager::GetInstance().GetStatus(season)) return "weeklybonus_e";
    }
    return "weeklybonus";
}

// The pointer leads into the given list and is good only as long as that list isn't changed. Among
// equal types the first one counts.
const SMissionInfo* missionOfType(const std::vector<SMissionInfo>& missions, int type) {
    const auto found = std::ranges::find(missions, type, &SMissionInfo::iType);
    return found == missions.end() ? nullptr : &*found;
}

}  // namespace

MissionTables::MissionTables() {
    const XmlPtr file = CAssetManager::getInstance().getXml("missiontabledata");
    if (!file) return;
    // Groups with the same id add to the same list, and an unknown id is passed over.
    for (const pugi::xml_node& group : file->document_element().children("group")) {
        const std::string_view id = group.attribute("id").value();
        if (id == "todaymission") readMissions(group, gs_vTodayMissionTable());
        if (id == "weeklymission") readMissions(group, gs_vWeeklyMissionTable());
        if (id == "invitemission") readMissions(group, gs_vInviteMissionTable());
        // The season counts at the moment of reading; one that starts later doesn't change the
        // list.
        if (id == weeklyBonusGroup()) setWeeklyBonus(group, gs_vWeeklyBonusTable());
    }
}

// Built at the first call and shared from then on. The transparent comparison lets a string_view
// be looked up without making a string of it.
const std::map<std::string, MissionTables::BonusTicket, std::less<>>& MissionTables::gs_oHashWeeklyBonusTicketData() {
    static const std::map<std::string, BonusTicket, std::less<>> tickets = {
        {"LasVegasRTTicket", {1385, "JOV_Popup_Ticket_City_LasVegas"}},
        {"SydneyRTTicket", {1386, "JOV_Popup_Ticket_City_Sydney"}},
        {"MacauRTTicket", {1387, "JOV_Popup_Ticket_City_Macau"}},
        {"RioMT50Ticket", {1388, "JOV_Popup_Ticket_City_Rio"}},
        {"TokyoMT50Ticket", {1389, "JOV_Popup_Ticket_City_Tokyo"}},
        {"CapeTownMT50Ticket", {1390, "JOV_Popup_Ticket_City_CapeTown"}},
    };
    return tickets;
}

const SMissionInfo* MissionTables::getTodayMissionInfo(int type) const {
    return missionOfType(gs_vTodayMissionTable(), type);
}

const SMissionInfo* MissionTables::getWeeklyMissionInfo(int type) const {
    return missionOfType(gs_vWeeklyMissionTable(), type);
}

}  // namespace marovell
