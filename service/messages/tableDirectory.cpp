/*
 * Lists channels and tables, recommends a table, looks one up and creates new ones. Most requests
 * run through the same steps: tablesFor takes the listed tables from the directory and drops those
 * that do not suit, then pageOfTables cuts out a page or firstOfTables picks the front one.
 * tableInfoOf describes a table the same way for lists, lookups and new tables. Nothing is kept
 * here between requests; the tables belong to the game server's directory, and having none to
 * offer is told by throwing Refused.
 */
#include "VOZ/GDS/Tessaro/GetAllChannelRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetAllChannelRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetFriendChannelRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetFriendChannelRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetMoreTable_Req.h"
#include "VOZ/GDS/Tessaro/GetMoreTable_Res.h"
#include "VOZ/GDS/Tessaro/GetRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByFriendList_Req.h"
#include "VOZ/GDS/Tessaro/GetTableListByFriendList_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByRanking_Req.h"
#include "VOZ/GDS/Tessaro/GetTableListByRanking_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByRecommendChannel_Req.h"
#include "VOZ/GDS/Tessaro/GetTableListByRecommendChannel_Res.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Req.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Res.h"
#include "VOZ/HostManager/GetTableList_Req.h"
#include "VOZ/HostManager/GetTableList_Res.h"
#include "VOZ/HostManager/GetTable_Req.h"
#include "VOZ/HostManager/GetTable_Res.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/game/GameServer.h"
#include "service/messages/Areas.h"
#include "service/store/Accounts.h"
#include "service/tables/Table.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace VOZ::HostManager;
using Hurn::HostManager::TableInfo;
using Tables = std::vector<const tables::Table*>;

// A template because cash and tournament channels go into lists with different element types that
// share these field names.
template <class Info>
void describeChannel(Info& info, const tables::Channel& channel) {
    info.channelCode = channel.code;
    info.channelName = channel.name;
    info.Bet.Min = channel.bet.least;
    info.Bet.Max = channel.bet.most;
    info.PairBet.Min = channel.pairBet.least;
    info.PairBet.Max = channel.pairBet.most;
    info.RecommendDeposit.Min = channel.recommendedFrom;
    info.RecommendDeposit.Max = -1;  // no limit
}

GetChannelInfoListAll2_Res listChannels(PracticeService&, std::int64_t, const GetChannelInfoListAll2_Req&) {
    GetChannelInfoListAll2_Res answer;
    auto& cash = answer.BlackjackChannelList;
    for (const tables::Channel& channel : tables::channels()) {
        if (channel.tournament()) {
            describeChannel(answer.blackjackRoundChannelList.emplace_back(), channel);
        } else {
            // A cash channel is recommended up to just below the start of the next one, which is
            // known only when that one comes. Starts of 0, 5000 and 20000 give upper limits of
            // 4999, 19999 and -1. This relies on channels() giving cash channels in rising order;
            // tournament channels in between do no harm.
            if (!cash.empty()) cash.back().RecommendDeposit.Max = channel.recommendedFrom - 1;
            describeChannel(cash.emplace_back(), channel);
        }
    }
    return answer;
}

// A client counts the free places by them. So whoever keeps none is only among them where one is left.
tables::Room::Guests personsToList(const tables::Room& room) {
    // Those who hold a place are listed in any case, even if they fill the table.
    tables::Room::Guests listed = room.holders();
    for (const auto& person : room.persons()) {
        const bool isListed = std::ranges::count(listed, person) > 0;
        // One place short of full is the limit for the others. With 5 seats, 2 holders and 4 more
        // persons, two of the four are added, and the client still sees one free place.
        if (!isListed && std::ssize(listed) < room.channel.seats - 1) listed.push_back(person);
    }
    return listed;
}

TableInfo tableInfoOf(const tables::Table& table) {
    const tables::Room& room = table.room();
    TableInfo info;
    info.tuid = room.id;
    // The number shown is the id cut to 32 bits. Only tuid carries the whole id, and lookUpTable
    // searches by that.
    info.tableNo = static_cast<std::int32_t>(room.id);
    info.tableOwnerUid = table.maker();
    info.gameId = room.channel.gameId();
    info.channelCode = room.channel.code;
    info.channelName = room.channel.name;
    info.maxPlayerCount = room.channel.seats;
    for (const auto& person : personsToList(room)) {
        auto& user = info.userList.userlist.emplace_back();
        user.accountUid = person->uid();
        user.userId = person->id();
        user.fbId = person->profile.socialId;
        user.accountSite = accountSite(person->profile.socialId);
        user.tableMoney = room.playingMoney(*person);
        user.position = person->seat;
    }
    return info;
}

// Those that he could join and that have a person already, who is somebody else.
Tables tablesFor(PracticeService& service, std::int64_t uid, const std::function<bool(const tables::Room&)>& wanted) {
    // The vector is a copy, so erasing from it leaves the directory alone, and the order of the
    // directory is kept. Its pointers own nothing and are used up within the same request.
    Tables found = service.game().directory().listed();
    std::erase_if(found, [&](const tables::Table* table) {
        // A table goes if it is not wanted, if nobody is there, or if the asker himself is at it.
        return !wanted(table->room()) || table->room().persons().empty() || table->room().find(uid);
    });
    return found;
}

Tables tablesOfChannel(PracticeService& service, std::int64_t uid, int code) {
    return tablesFor(service, uid, [=](const tables::Room& room) { return room.channel.code == code; });
}

// Takes any request with a gameId and a targetUserKeyList, as a list and a recommendation both
// need it. One of the named players at the table is enough, and an empty list of keys finds
// nothing.
Tables tablesOfFriends(PracticeService& service, std::int64_t uid, const auto& request) {
    return tablesFor(service, uid, [&](const tables::Room& room) {
        const auto isThere = [&](const auto& key) { return room.find(key.uid.bits()) != nullptr; };
        return room.channel.gameId() == request.gameId &&
               std::ranges::any_of(request.targetUserKeyList.userKeys, isThere);
    });
}

// The first table has rank 1.
template <class Answer>
Answer pageOfTables(const Tables& all, const auto& request, std::int64_t firstRank) {
    // The most tables in one answer, however many the client asks for.
    constexpr int longestPage = 50;
    Answer answer;
    answer.gameId = request.gameId;
    answer.getCnt = request.getCnt;
    // Counts all tables that were found, not those on the page, so that the client knows how far
    // it can go on.
    answer.totTableCnt = static_cast<std::int32_t>(all.size());
    const std::int64_t first = std::max<std::int64_t>(firstRank - 1, 0);
    // The page ends after the wanted number or at the last table. With 120 tables, rank 101 and a
    // getCnt of 80, first is 100 and end is 120, which gives 20 tables. A start beyond the end or
    // a negative getCnt gives an empty page.
    const std::int64_t end = std::min<std::int64_t>(first + std::min(request.getCnt, longestPage), std::ssize(all));
    for (std::int64_t index = first; index < end; ++index) {
        answer.tableList.tableList.push_back(tableInfoOf(*all[index]));
    }
    // Decided when compiling: an answer without this field skips the line, and its request then
    // needs no startRankIndex either. listTables depends on that and sets its startRank itself.
    if constexpr (requires { answer.startRankIndex; }) answer.startRankIndex = request.startRankIndex;
    return answer;
}

// Takes the front table, so the caller's order decides which one is recommended. The check must
// come first, as front() on an empty vector is undefined.
template <class Answer>
Answer firstOfTables(const Tables& all) {
    if (all.empty()) throw Refused(Refusal::noTable);
    Answer answer;
    answer.tableUid = all.front()->room().id;
    return answer;
}

GetTableList_Res listTables(PracticeService& service, std::int64_t uid, const GetTableList_Req& request) {
    auto answer =
        pageOfTables<GetTableList_Res>(tablesOfChannel(service, uid, request.channelCode), request, request.startRank);
    answer.channelCode = request.channelCode;
    answer.startRank = request.startRank;
    return answer;
}

GetTable_Res lookUpTable(PracticeService& service, std::int64_t, const GetTable_Req& request) {
    // Comes before the search, so during maintenance the client hears that the server is closed
    // and not that the table is missing.
    if (service.game().underMaintenance()) throw Refused(Refusal::gameServerClosed);
    const auto table = service.game().directory().lookUp(request.tuid.bits());
    if (!table) throw Refused(Refusal::noTable);
    GetTable_Res answer;
    answer.info = tableInfoOf(*table);
    answer.needGameServerInfo = request.needGameServerInfo;
    // The address is the loopback one, so the client must run on the same machine as the game
    // server. The port is asked of the running server.
    if (request.needGameServerInfo) {
        answer.info.gameServerIP = "127.0.0.1";
        answer.info.gameServerPort = service.game().port();
    }
    return answer;
}

// The request supplies channel and name; the rest is ours.
GetMoreTable_Res createTable(PracticeService& service, std::int64_t uid, const GetMoreTable_Req& request) {
    constexpr std::size_t mostUnvisited = 8;
    const TableInfo& wanted = request.tableInfo.tableInfo;
    const tables::Channel* const channel = tables::findChannel(wanted.channelCode);
    if (!channel) throw Refused(Refusal::noTable);
    // Keeps one player from filling the directory with tables that nobody visits: with eight of
    // them unvisited, the ninth is refused. Both refusals come before anything is changed.
    if (service.game().directory().unvisitedOf(uid) >= mostUnvisited) throw Refused(Refusal::notAllowed);
    // The tutorial is told of the player before his table exists, so that it is ready for him when
    // the table is made.
    if (channel->kind == tables::Channel::tutorial) service.economy().tutorial.ask(uid);
    GetMoreTable_Res answer;
    answer.result.tableInfo = tableInfoOf(*service.game().directory().create(*channel, uid, wanted.tableName));
    return answer;
}

GetRecommendedTableInfo_Res recommendInChannel(PracticeService& service, std::int64_t uid,
                                               const GetRecommendedTableInfo_Req& request) {
    return firstOfTables<GetRecommendedTableInfo_Res>(tablesOfChannel(service, uid, request.channelCode));
}

// One of the named channel if there is any, else of a lower one.
GetAllChannelRecommendedTableInfo_Res recommendInGame(PracticeService& service, std::int64_t uid,
                                                      const GetAllChannelRecommendedTableInfo_Req& request) {
    // Keeps the tables of the game whose channel code is not above the recommended one.
    Tables found = tablesFor(service, uid, [&](const tables::Room& room) {
        return room.channel.gameId() == request.gameId && room.channel.code <= request.recommendChannelCode;
    });
    // The highest code comes first, and firstOfTables takes that one. If 3000 is recommended and
    // tables exist in 1000 and 2002, the one in 2002 is chosen. The sort is not stable, so within
    // one channel the choice is open.
    std::ranges::sort(found, std::greater(), [](const tables::Table* table) { return table->room().channel.code; });
    return firstOfTables<GetAllChannelRecommendedTableInfo_Res>(found);
}

// Among several tables with friends the first in the directory's order is taken, not the one with
// the most friends.
GetFriendChannelRecommendedTableInfo_Res recommendWithFriends(PracticeService& service, std::int64_t uid,
                                                              const GetFriendChannelRecommendedTableInfo_Req& request) {
    return firstOfTables<GetFriendChannelRecommendedTableInfo_Res>(tablesOfFriends(service, uid, request));
}

GetTableListByRecommendChannel_Res pageOfRecommended(PracticeService& service, std::int64_t uid,
                                                     const GetTableListByRecommendChannel_Req& request) {
    const Tables all = tablesOfChannel(service, uid, request.recommendChannelCode);
    auto answer = pageOfTables<GetTableListByRecommendChannel_Res>(all, request, request.startRankIndex);
    answer.recommendChannelCode = request.recommendChannelCode;
    return answer;
}

GetTableListByRanking_Res pageOfChannel(PracticeService& service, std::int64_t uid,
                                        const GetTableListByRanking_Req& request) {
    const Tables all = tablesOfChannel(service, uid, request.channelCode);
    auto answer = pageOfTables<GetTableListByRanking_Res>(all, request, request.startRankIndex);
    // Apart from the channel code these fields are only echoed: type, requestType and the user
    // keys neither filter nor order the tables.
    answer.channelCode = request.channelCode;
    answer.type = request.type;
    answer.targetUserKeyList = request.targetUserKeyList;
    answer.requestType = request.requestType;
    return answer;
}

GetTableListByFriendList_Res pageWithFriends(PracticeService& service, std::int64_t uid,
                                             const GetTableListByFriendList_Req& request) {
    // The total in this answer counts just the tables where one of the named players is, since the
    // filter runs before the page is cut.
    auto answer = pageOfTables<GetTableListByFriendList_Res>(tablesOfFriends(service, uid, request), request,
                                                             request.startRankIndex);
    answer.targetUserKeyList = request.targetUserKeyList;
    return answer;
}

}  // namespace

// How a client finds a table, or has one made.
Handlers tableDirectory() {
    return {listChannels,    listTables,           lookUpTable,       createTable,   recommendInChannel,
            recommendInGame, recommendWithFriends, pageOfRecommended, pageOfChannel, pageWithFriends};
}

}  // namespace marovell
