/*
 * Serves requests for groups one after another and holds a waiting animation meanwhile. A request
 * lists its groups; loadNext() starts one, onGroup() hears of its end and goes on, and finish()
 * calls back and lets run() take the next request. m_busy keeps a second request from starting in
 * between. The other half gives back the groups of screens that are left.
 */
#include "resources/loading/CGameResourceManager.h"

#include <algorithm>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "platform/Loop.h"
#include "resources/loading/CFileListManager.h"
#include "resources/loading/CZipManager.h"

namespace marovell {

namespace {

constexpr int spinAndGoTable = 100000;

struct Background {
    std::string_view gameId, group;
};
constexpr Background backgrounds[] = {
    {SDefine::GAMEID_BLACKJACK, "bgfreebet"},
    {SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT, "bgrtm"},
    {SDefine::GAMEID_BLACKJACK_SPINGO, "bgspin"},
};

// Channels whose tables look like those of another code; free-bet channels have their own.
struct TableLook {
    int channelCode, table;
};
constexpr TableLook tableLooks[] = {
    {1000, 100},
    {1001, 100},
    {1002, 100},
    {10000, 100},
    {2000, 200},
    {2002, 200},
    {20000, 200},
    {3000, 300},
    {3002, 300},
    {30000, 300},
    {4000, 400},
    {4002, 400},
    {40000, 400},
    {5000, 500},
    {5002, 500},
    {50000, 500},
    {6000, 600},
    {6002, 600},
    {60000, 600},
    {100000, spinAndGoTable},
    {200000, spinAndGoTable},
    {300000, spinAndGoTable},
};

// loadNext() goes from the back, so the background is loaded last. For a round tournament on
// channel 2002 the list is "bgrtm", "table200", "tournament", "edge200", "tablenormaledge"; on
// 20000, a multiple of 1000, "edge200" is left out.
std::vector<std::string> groupsOf(std::string_view gameId, std::string_view background, int channelCode) {
    const std::string table = std::to_string(CGameResourceManager::tableOf(channelCode));
    std::vector<std::string> groups = {std::string(background), "table" + table};
    if (gameId != SDefine::GAMEID_BLACKJACK) groups.emplace_back("tournament");
    if (gameId == SDefine::GAMEID_BLACKJACK_SPINGO) {
        groups.insert(groups.end(), {"edge100000", "spinandgoingame"});
        return groups;
    }
    if (gameId != SDefine::GAMEID_BLACKJACK && channelCode % 1000 != 0) groups.push_back("edge" + table);
    groups.emplace_back("tablenormaledge");
    return groups;
}

}  // namespace

// A code that isn't listed is its own table: 2002 gives 200, 2001 stays 2001.
int CGameResourceManager::tableOf(int channelCode) {
    const auto* look = std::ranges::find(tableLooks, channelCode, &TableLook::channelCode);
    return look == std::end(tableLooks) ? channelCode : look->table;
}

void CGameResourceManager::LoadGroup(const std::string& group, Task callback) {
    // The loader counts a group as there from the moment it starts, so the one in m_loading has to
    // be queued, or its callback would come before its files.
    if (group.empty() || (m_loader.IsExsitGroup(group) && group != m_loading)) return callback();
    add({.groups = {group}, .callback = std::move(callback)});
}

void CGameResourceManager::LoadInGame(std::string_view gameId, int channelCode, Task callback) {
    // One request for a table at a time, waiting ones included. A request that is turned away,
    // here or for an unknown game or channel 0, gets no callback.
    if (std::ranges::count(m_requests, true, &Request::isInGame)) return SDefine::s_trace("Recourece manager is busy");
    const auto* background = std::ranges::find(backgrounds, gameId, &Background::gameId);
    if (background == std::end(backgrounds) || channelCode == 0) return;
    add({.groups = groupsOf(gameId, background->group, channelCode),
         .callback = std::move(callback),
         .isInGame = true});
}

void CGameResourceManager::add(Request request) {
    m_requests.push_back(std::move(request));
    run();
}

void CGameResourceManager::run() {
    if (m_busy || m_requests.empty()) return;
    m_busy = true;
    m_waiting = WaitingAnimation::hold();
    loadNext();
}

void CGameResourceManager::loadNext() {
    const std::vector<std::string>& groups = m_requests.front().groups;
    for (auto group = groups.rbegin(); group != groups.rend(); ++group) {
        // The walk starts afresh after each group, so one that RemoveGroup() dropped in between is
        // found missing and loaded again.
        if (!m_begun.insert(*group).second || m_loader.IsExsitGroup(*group)) continue;
        m_loading = *group;
        return m_loader.StartGroupLoad(m_loading, {*this, [this] { onGroup(); }});
    }
    finish();
}

// Once the player has been told of missing files, he need not hear it again for each group.
void CGameResourceManager::onGroup() {
    m_requests.front().missesFiles = m_loader.missesFiles();
    m_loader.missesFiles() ? finish() : loadNext();
}

void CGameResourceManager::finish() {
    // Cleared before the callback; otherwise a LoadGroup() in it for the group just loaded would
    // be queued instead of answered at once.
    m_loading.clear();
    m_begun.clear();
    // Taken off the list first, so that the callback may ask for a table. m_busy is still set, so
    // what it asks for waits for run() below.
    const Request request = std::move(m_requests.front());
    m_requests.pop_front();
    if (!request.isInGame) m_waiting.reset();
    // With files missing, the callback of a table is left out, while other requests get theirs
    // regardless. The animation lasts through the callback of a table, but ends before that of
    // others.
    if (!request.isInGame || !request.missesFiles) World::current().loop().guard([&] { request.callback(); });
    m_waiting.reset();
    m_busy = false;
    run();
}

void CGameResourceManager::RemoveGroup(const std::string& group, bool force) {
    if (CGlobalInfo::getInstance().gs_bWeb() && !force) return;
    m_begun.erase(group);  // a request that waits for it brings it again
    // This also makes the loaders forget the group, through the signal at its end.
    CFileListManager::getInstance().removeResource(group);
    CZipManager::getInstance().DeleteGroupXML(group);
}

void CGameResourceManager::removeGroups(std::initializer_list<std::string_view> groups) {
    for (const std::string_view group : groups) RemoveGroup(std::string(group));
}

void CGameResourceManager::RemoveLoading() {
    removeGroups({"bgfreebet", "bgrtm", "bgspin", "top100popup", "promotionevent"});
    // Forced, so that it goes on the web too, where the groups above stay.
    RemoveGroup("dailybonus", true);
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_DESTROY_TOP100);
}

void CGameResourceManager::RemoveOutGame() {
    removeGroups({"tutorialpopup", "dailybonus", "weeklybonus", "top100popup", "promotionevent"});
}

void CGameResourceManager::RemoveInGame() {
    // The background isn't among these; RemoveLoading() gives it back.
    removeGroups({"table100", "table200", "table300", "table400", "table500", "table600", "table100000",
                  "tablenormaledge", "edge100", "edge200", "edge300", "edge400", "edge500", "edge600", "edge100000",
                  "spinandgoingame", "tournament"});
}

}  // namespace marovell
