/*
 * Edits the page of tables held in memory, and the users listed at each table. Table edits and
 * user edits go through the same search by id, and an id that isn't on the page changes nothing.
 */
#include "state/CTableListManager.h"

#include <algorithm>

#include "core/records/STableInfo.h"

namespace marovell {

void CTableListManager::initManager() {
    clearTableList();
    gs_iTotalTableCount(0);
    gs_iTableListStartRank(1);
}

void CTableListManager::addbackTableList(const Tables& tables) {
    m_aTableList.insert(m_aTableList.end(), tables.begin(), tables.end());
}

// The added tables keep their own order: B, C put before A gives B, C, A.
void CTableListManager::addfrontTableList(const Tables& tables) {
    m_aTableList.insert(m_aTableList.begin(), tables.begin(), tables.end());
}

// Gives end() for an unknown id, so callers must check before they use it.
CTableListManager::Tables::iterator CTableListManager::find(const BigInt& tableUid) {
    return std::ranges::find_if(m_aTableList, [&](const auto& table) { return table->m_llTUID == tableUid; });
}

bool CTableListManager::removeTable(const BigInt& tableUid) {
    const auto table = find(tableUid);
    if (table == m_aTableList.end()) return false;
    m_aTableList.erase(table);
    return true;
}

void CTableListManager::setTableUserInfo(const BigInt& tableUid, const STableUserInfo& user) {
    const auto table = find(tableUid);
    if (table == m_aTableList.end()) return;
    // A reference into the shared table record, so whoever else holds that table sees the change
    // too.
    auto& users = (*table)->m_arrUserList;
    const auto seated = std::ranges::find(users, user.m_strUserId, &STableUserInfo::m_strUserId);
    if (seated == users.end()) return users.push_back(user);
    *seated = user;
}

void CTableListManager::removeTableUserInfo(const BigInt& tableUid, std::string_view userId) {
    const auto table = find(tableUid);
    if (table == m_aTableList.end()) return;
    auto& users = (*table)->m_arrUserList;
    const auto seated = std::ranges::find(users, userId, &STableUserInfo::m_strUserId);
    if (seated != users.end()) users.erase(seated);
}

}  // namespace marovell
