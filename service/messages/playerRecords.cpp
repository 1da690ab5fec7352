/*
 * Answers what a client asks about its own player and about others: name and mail, chips and
 * level, and the statistics of play. getStatistics and getProfile both build on profileOf, which
 * joins the stored profile and career with the chips shown at a table. getAssets does more than
 * read: it also settles what the economy owes the player, in an order that decides what the answer
 * shows.
 */
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Res.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "service/game/GameServer.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"
#include "service/store/People.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace Hurn::UserManager;

// A request for assets with this key comes after a table, and it alone makes getAssets pay the
// bonus owed for levels.
constexpr std::uint32_t readAfterTable = 10;  // the request's key

// Pairs the code of a channel with the field that holds its wins. The record has one field for
// each channel instead of a list, so a channel without a row here has its wins counted nowhere in
// the answer.
const std::pair<int, std::int32_t GameUserInfoEx::*> winsByChannel[] = {
    {1000, &GameUserInfoEx::RTMWinCnt1000},     {2000, &GameUserInfoEx::RTMWinCnt2000},
    {2002, &GameUserInfoEx::RTMWinCnt2002},     {3000, &GameUserInfoEx::RTMWinCnt3000},
    {3002, &GameUserInfoEx::RTMWinCnt3002},     {4000, &GameUserInfoEx::RTMWinCnt4000},
    {4002, &GameUserInfoEx::RTMWinCnt4002},     {100000, &GameUserInfoEx::RTMWinCnt100000},
    {200000, &GameUserInfoEx::RTMWinCnt200000}, {300000, &GameUserInfoEx::RTMWinCnt300000},
};

// Most figures are copied from the career as they are. The total of rounds won and the wins by
// channel are worked out by the career when asked.
GameUserInfoEx statisticsOf(std::int64_t uid, const economy::Career& career) {
    GameUserInfoEx info;
    info.uid = uid;
    info.gameId = "BLACKJACK";
    info.gameCount = career.deals;
    info.winCount = career.handsWon;
    info.maxWinStreak = career.longestStreak;
    info.numberOfMade = career.blackjacks;
    info.DealerBlackjack = career.dealerBlackjacks;
    info.doubleDownWinCount = career.doublesWon;
    info.splitWinCount = career.splitsWon;
    info.roundTMWinCount = career.roundsWon();
    info.LeagueWon = career.leaguesWon;
    info.Top100Cnt1000 = career.weeksInTop100;
    // Each row names a field by a pointer to member, so info.*field writes the wins of channel
    // 1000 into RTMWinCnt1000, and so on.
    for (const auto& [channel, field] : winsByChannel) info.*field = career.winsIn(channel);
    return info;
}

// A bot's chips are those that his seat shows, while he has one.
GameUserEx profileOf(PracticeService& service, const UserKey& target) {
    economy::Economy& economy = service.economy();
    economy::Profile profile = economy.profiles.get(target.uid.bits());
    // If the directory knows no chips for this uid, the stored money stays. Only this local
    // profile changes, not the stored one.
    profile.money = service.game().directory().chipsOf(profile.uid).value_or(profile.money);
    // The highest sum must never be below the present one. With 500 stored, a highest of 800 and
    // 1200 at the seat, both become 1200; with 600 at the seat the highest stays 800.
    profile.mostMoney = std::max(profile.mostMoney, profile.money);
    GameUserEx user;
    user.userKey.uid = profile.uid;
    user.basicGameInfo.userId = userIdOf(profile);
    user.gameUserAssetInfo = assetsOf(profile);
    user.gameUserInfoExs.highestCoin = profile.mostMoney;
    user.gameUserInfoExs.gameUserInfoExList.push_back(statisticsOf(profile.uid, economy.profiles.career(profile.uid)));
    return user;
}

GetGameUserMaster_Res getMaster(PracticeService& service, std::int64_t uid, const GetGameUserMaster_Req&) {
    GetGameUserMaster_Res answer;
    answer.gameUserMaster.userId = userIdOf(service.economy().profiles.get(uid));
    answer.gameUserMaster.firstname = answer.gameUserMaster.userId.name;
    // Only a player whose fbid belongs to a known person has a mail address; for others the field
    // keeps its default.
    if (const Person* person = findPerson(answer.gameUserMaster.userId.fbid)) {
        answer.gameUserMaster.email = person->email();
    }
    return answer;
}

// After a table a popup adds the bonus that is owed for a level to this answer, which must not have it yet.
GetGameUserAssetInfo_Res getAssets(PracticeService& service, std::int64_t uid,
                                   const GetGameUserAssetInfo_Req& request) {
    economy::Economy& economy = service.economy();
    service.game().forgetStack(uid);
    GetGameUserAssetInfo_Res answer;
    // The rescue comes before the assets are read, so that whatever it gives is already in the
    // answer.
    economy.rescue(uid);
    answer.gameUserAssetInfo = assetsOf(economy::Profile::of(economy.players.get(uid)));
    // Paid after the assets were copied into the answer, so this bonus first shows in the next
    // one. Moving this line up would make the client count it twice.
    if (request.seqKey == readAfterTable) economy.levels.payOwed(uid);
    return answer;
}

// The uid of the asker plays no part: the target of the request decides whose statistics are
// shown, and the key is echoed so that the client can tell them apart.
GetGameUserInfoEx_Res getStatistics(PracticeService& service, std::int64_t, const GetGameUserInfoEx_Req& request) {
    GetGameUserInfoEx_Res answer;
    answer.targetUserKey = request.targetUserKey;
    answer.gameUserEx = profileOf(service, request.targetUserKey);
    return answer;
}

GetUserProfileInfo_Res getProfile(PracticeService& service, std::int64_t uid, const GetUserProfileInfo_Req& request) {
    GetUserProfileInfo_Res answer;
    answer.targetUserKey = request.targetUserKey;
    answer.profile.gameUserEx = profileOf(service, request.targetUserKey);
    Int64& chips = answer.profile.gameUserEx.gameUserAssetInfo.totalMoney;
    chips = chips.bits() + service.game().stackOf(uid);
    return answer;
}

}  // namespace

// What a client shows of its player and of others.
Handlers playerRecords() {
    return {getMaster, getAssets, getStatistics, getProfile};
}

}  // namespace marovell
