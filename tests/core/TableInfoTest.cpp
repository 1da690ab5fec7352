/*
 * Fills a table record from a server table, then copies, clears and edits it and reads the fields
 * back. One helper builds the two-seat server table that setData takes in. Calls are repeated on
 * purpose, because a user list that was appended to instead of replaced would grow past two.
 */
#include <gtest/gtest.h>

#include "core/records/STableInfo.h"

namespace marovell {
namespace {

Hurn::HostManager::TableInfo tableOfTwo() {
    Hurn::HostManager::TableInfo table;
    // This is 2^53 + 1, the first whole number a double cannot hold, so a detour through floating
    // point would change the last digit.
    table.tuid = "9007199254740993";
    table.tableNo = 7;
    table.channelName = "Novice";
    table.ranking = 4;
    table.rankInfo.fameRank = 3;
    table.gameServerIP = "10.0.0.1";
    table.gameServerPort = 7200;
    table.gameInfo.averageDealerWinRate = 48.7;
    table.userList.userlist.resize(2);
    table.userList.userlist[1].position = 5;
    table.userList.userlist[1].tableMoney = 1200;
    return table;
}

TEST(TableInfoTest, CopiesWhatTheServerTellsHoweverOften) {
    STableInfo table;
    const BigInt& id = table.m_llTUID;
    table.setData(tableOfTwo());
    table.setData(tableOfTwo());
    EXPECT_EQ(id, "9007199254740993");
    EXPECT_EQ(table.m_iTableId, 7);
    EXPECT_EQ(table.m_oRankInfo->fameRank, 3);
    // The fraction is cut, not rounded: 48.7 becomes 48.
    EXPECT_EQ(table.m_oGameInfo.m_iAverageDealerWinRate, 48);
    ASSERT_EQ(table.m_arrUserList.size(), 2u);
    EXPECT_EQ(table.m_arrUserList[1].m_llTableMoney, 1200);

    STableInfo copy;
    copy.copyData(table);
    copy.copyData(table);
    // Copying a record onto itself must keep its users; clearing the list before reading it would
    // lose them.
    copy.copyData(copy);
    EXPECT_EQ(copy.m_arrUserList.size(), 2u);
    EXPECT_EQ(copy.m_strGameServerIP, "10.0.0.1");
    // An empty record empties the list, yet the rank info keeps its 3.
    copy.copyData(STableInfo());
    EXPECT_EQ(copy.m_oRankInfo->fameRank, 3);
    EXPECT_TRUE(copy.m_arrUserList.empty());
}

TEST(TableInfoTest, ForgetsWhichTableItWas) {
    STableInfo table;
    table.setData(tableOfTwo());
    table.clear();
    EXPECT_EQ(table.m_llTUID, 0);
    EXPECT_EQ(table.m_strGameServerIP, "");
    EXPECT_EQ(table.m_iGameServerPort, 0);
    EXPECT_TRUE(table.m_arrUserList.empty());
    // The channel name and ranking outlive clear, unlike the id, address and users.
    EXPECT_EQ(table.m_strChannelName, "Novice");
    EXPECT_EQ(table.m_iRanking, 4);
}

TEST(TableInfoTest, RemovesTheFirstUserOfASeat) {
    STableInfo table;
    STableUserInfo user;
    for (const int seat : {1, 2, 2, 3}) {
        user.m_iPosition = seat;
        table.addUserInfo(user);
    }
    // Seat 2 is taken twice and loses one user; seat 4 matches nobody, so 1, 2, 2, 3 becomes
    // "123".
    for (const int seat : {2, 4}) {
        user.m_iPosition = seat;
        table.removeUserInfo(user);
    }
    std::string seats;
    for (const auto& left : table.m_arrUserList) seats += std::to_string(left.m_iPosition);
    EXPECT_EQ(seats, "123");
}

}  // namespace
}  // namespace marovell
