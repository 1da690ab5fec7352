#pragma once

#include <deque>
#include <set>
#include <string>
#include <vector>

#include "core/WaitingAnimation.h"
#include "resources/loading/CGameDataLoading.h"

namespace marovell {

// Brings the groups that are not there from the start: those of popups, and before a game those of its table. It loads
// what isn't there yet, with the waiting animation, then calls back, and gives the memory back when the player leaves.
// One request waits for the other.
class CGameResourceManager : public Owner {
public:
    static CGameResourceManager& GetInstance() { return World::current().single<CGameResourceManager>(); }

    void LoadGroup(const std::string& group, Task callback);

    // What a table of this game and channel needs. An unknown game or the channel 0 is ignored, and so is a second call
    // before the first one has ended. When files are missing, the player is told instead of called back: a table can't
    // be shown without its pictures.
    void LoadInGame(std::string_view gameId, int channelCode, Task callback);

    static int tableOf(int channelCode);  // the number of the felt that a channel's tables have

    // A web build keeps its groups, unless it is forced to remove them.
    void RemoveGroup(const std::string& group, bool force = false);

    void RemoveLoading();  // what is no longer seen once a game has begun
    void RemoveOutGame();  // popups
    void RemoveInGame();   // tables

private:
    friend class World;
    CGameResourceManager() = default;

    struct Request {
        std::vector<std::string> groups;  // the last one is loaded first
        Task callback;
        bool isInGame = false;
        bool missesFiles = false;
    };

    void add(Request request);
    void run();
    void loadNext();
    void onGroup();
    void finish();
    void removeGroups(std::initializer_list<std::string_view> groups);

    CGameDataLoading m_loader;
    std::deque<Request> m_requests;
    WaitingAnimation::Hold m_waiting;
    bool m_busy = false;            // with the first request
    std::string m_loading;          // the group that is on its way
    std::set<std::string> m_begun;  // the groups of the first request that need not be loaded any more
};

}  // namespace marovell
