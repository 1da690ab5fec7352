/*
 * Turns the platform server's record of a player into the plain values that a profile shows. The
 * constructor does all of it once: the initialisers take identity, chips and level, then the body
 * looks for the blackjack record and derives statistics, wins and pendants from it. bestPendant
 * only reads the pendants worked out there.
 */
#include "dialogs/profile/ProfileFacts.h"

#include <algorithm>

#include "Hurn/UserManager/GameUserEx.h"
#include "core/CCollectionManager.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/CUtilFunctions.h"
#include "state/CChannelListManager.h"
#include "state/PlayerFacts.h"

namespace marovell {
namespace {

using Hurn::UserManager::GameUserAssetInfo;
using Hurn::UserManager::GameUserInfoEx;

// To a player at a tournament the server tells everybody's chips with the starting stack of that table.
BigInt moneyOf(const GameUserAssetInfo& assets) {
    const BigInt total(assets.totalMoney.gs_strNumber());
    const auto* const channel = CChannelListManager::getPreset(CChannelListManager::getInstance().gs_iNowChannelCode());
    // The stack comes off only at a tournament whose channel is known: a total of 12,000 with a
    // starting stack of 10,000 leaves 2,000.
    return CGlobalInfo::getInstance().gs_bRoundTournament() && channel ? total - channel->startMoney : total;
}

std::vector<ProfileFacts::Statistic> statisticsOf(const GameUserInfoEx& game, const GameUserAssetInfo& assets) {
    const auto count = [](std::int64_t number) {
        return CCurrencyFormatter::group(std::to_string(std::max<std::int64_t>(number, 0)));
    };
    // The first of the three counts under 304 is widened before the sum, so that both additions
    // run in 64 bits. Negative counts are shown as 0.
    return {
        {299, count(game.winCount)},
        {304, count(std::int64_t{game.RTMWinCnt100000} + game.RTMWinCnt200000 + game.RTMWinCnt300000)},
        {300, count(game.roundTMWinCount)},
        {306, count(game.LeagueWon)},
        {305, count(game.Top100Cnt1000)},
        {307, count(game.maxWinStreak)},
        {308, count(game.numberOfMade)},
        {303, count(game.DealerBlackjack)},
        {301, count(game.doubleDownWinCount)},
        {302, count(game.splitWinCount)},
        {309, CCurrencyFormatter::getInstance().NumberEllipsisByString(assets.maxTotalMoney.toString())},
    };
}

}  // namespace

ProfileFacts::ProfileFacts(const Hurn::UserManager::GameUserEx& player)
    : uid(player.basicGameInfo.userId.userKey.uid.toString()),
      fbid(player.basicGameInfo.userId.fbid),
      accountSite(player.basicGameInfo.userId.accountSite),
      firstName(CUtilFunctions::GetParseName(player.basicGameInfo.userId.name)),
      money(moneyOf(player.gameUserAssetInfo)),
      level(player.gameUserAssetInfo.level),
      percent(levelPercent(player.gameUserAssetInfo.exp.toString(), player.gameUserAssetInfo.minLevelExp.toString(),
                           player.gameUserAssetInfo.maxLevelExp.toString())) {
    const auto& games = player.gameUserInfoExs.gameUserInfoExList;
    const auto game = std::ranges::find(games, "BLACKJACK", &GameUserInfoEx::gameId);
    if (game == games.end()) {
        // Empty records give the same list of labels, so the profile has a value for each of them.
        // The player's own assets are not used here, wins stays empty and each pendant count stays
        // 0.
        statistics = statisticsOf({}, {});
        return;
    }
    statistics = statisticsOf(*game, player.gameUserAssetInfo);
    // The order of the cities matters, because bestPendant uses one index for both pendants and
    // gs_arrChannelList.
    wins = ByCity{game->RTMWinCnt1000, game->RTMWinCnt2002, game->RTMWinCnt3002, game->RTMWinCnt4002};
    std::ranges::transform(*wins, pendants.begin(),
                           [](int count) { return CCollectionManager::getPendantNum(count).iCount; });
}

std::string ProfileFacts::bestPendant() const {
    // Walks from the last city to the first, testing the index before lowering it, so the unsigned
    // number can't wrap inside the loop. Pendants of {2, 0, 1, 0} pass over index 3 and give the
    // picture of index 2.
    for (std::size_t city = pendants.size(); city-- > 0;) {
        if (pendants[city] == 0) continue;
        return CCollectionManager::getPendantImgName(CCollectionManager::TYPE_INPROFILEIMG,
                                                     CCollectionManager::gs_arrChannelList[city]);
    }
    return {};
}

}  // namespace marovell
