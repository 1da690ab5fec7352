#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "base/BigInt.h"
#include "core/Property.h"
#include "platform/World.h"

namespace marovell {

struct STableInfo;
struct STableUserInfo;

// The table that the player is about to enter, and a page of the platform server's list of tables. Where two tables or
// users have the same id, the first one counts.
class CTableListManager {
public:
    using Tables = std::vector<std::shared_ptr<STableInfo>>;

    static CTableListManager& getInstance() { return World::current().single<CTableListManager>(); }

    Property<std::shared_ptr<STableInfo>> gs_oCurrentTableInfo;  // from its lookup until its game server is connected
    Property<int> gs_iSeatIndex;
    Property<bool> gs_bJoinBtnClicked;  // its lookup is under way

    const Tables& gs_aTableList() const { return m_aTableList; }
    Property<int> gs_iTotalTableCount;
    Property<int> gs_iTableListStartRank{1};

    // These forget the page, but not the table that is entered.
    void initManager();
    void dispose() { initManager(); }

    void replaceTableList(Tables tables) { m_aTableList = std::move(tables); }
    void clearTableList() { m_aTableList.clear(); }

    // Nobody here calls these.
    void addbackTableList(const Tables& tables);
    void addfrontTableList(const Tables& tables);
    bool removeTable(const BigInt& tableUid);
    // A user who sits there already keeps his place in the list.
    void setTableUserInfo(const BigInt& tableUid, const STableUserInfo& user);
    void removeTableUserInfo(const BigInt& tableUid, std::string_view userId);

private:
    friend class World;
    CTableListManager() = default;

    Tables::iterator find(const BigInt& tableUid);

    Tables m_aTableList;
};

}  // namespace marovell
