/*
 * Shows a player his past and present daily leagues, the live ranking of one league game, and a
 * page of a weekly board. listLeagues and showBoard answer directly, while rankLeague returns
 * nothing and sends its ranking as a push through the platform server. Names, levels and records
 * of the listed players are looked up in the profiles by the uid of each ranked entry. Ranks count
 * from 1 throughout, and 0 stands for no rank.
 */
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Req.h"
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Res.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Req.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Res.h"
#include "VOZ/GDS/Tessaro/OnUpdateSlotTournamentUserRank_Noti.h"
#include "VOZ/GDS/Tessaro/SlotTournamentRefreshGameUserRank_Delivery.h"
#include "service/economy/Bots.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace VOZ::GDS::Tessaro::LeaderBoard;
using economy::Board;
using economy::Ranked;

constexpr int leagueInPlay = 1, leagueOver = 2;
// The requestType that asks for the week before; any other value gets the current week.
constexpr int askForLastWeek = 2;
constexpr int rowsOnPage = 20;

GDS::Tessaro::SlotTournamentUserGameHist historyOf(std::int64_t uid, const economy::LeagueDay& day) {
    const economy::Standing& standing = day.game.standing;
    GDS::Tessaro::SlotTournamentUserGameHist line;
    line.gameInfo.gameUid = line.gameUserInfo.gameUid = day.game.uid();
    // Tier 2 and step 3 give "tier2-3".
    line.gameInfo.modeName = "tier" + std::to_string(standing.tier) + "-" + std::to_string(standing.step);
    // A day has no rank until its game is over, so rank 0 is what marks it as still in play.
    line.gameInfo.state = day.rank == 0 ? leagueInPlay : leagueOver;
    // The game knows its day as a number; multiplied by the seconds in a day it becomes a time in
    // seconds.
    line.gameInfo.startDate = day.game.day * economy::secondsInDay;
    line.gameInfo.credits = standing.rules().pool;
    line.gameUserInfo.uid = uid;
    line.gameUserInfo.rank = day.rank;
    line.gameUserInfo.score = day.points;
    line.gameUserInfo.prizeMoney = day.prize;
    return line;
}

GetSlotTournamentUserGameHistList_Res listLeagues(PracticeService& service, std::int64_t uid,
                                                  const GetSlotTournamentUserGameHistList_Req& request) {
    GetSlotTournamentUserGameHistList_Res answer;
    answer.startIndex = request.startIndex;
    answer.getCnt = request.getCnt;
    // The whole history goes out. startIndex and getCnt are handed back as they came and select
    // nothing.
    for (const auto& day : service.economy().league.history(uid)) answer.result.infoList.push_back(historyOf(uid, day));
    return answer;
}

void rankLeague(PracticeService& service, std::int64_t uid,
                const SlotTournamentRefreshGameUserRank_Delivery& delivery) {
    const economy::Ranking ranking = service.economy().league.ranking(uid, delivery.gameUid.bits());
    OnUpdateSlotTournamentUserRank_Noti push;
    push.uid = uid;
    push.gameUid = delivery.gameUid;
    for (const Ranked& ranked : ranking.rows()) {
        auto& row = push.highRankList.emplace_back();
        row.userId = userIdOf(service.economy().profiles.get(ranked.uid));
        // The counter of players serves as the rank too. It goes up before it is copied, so three
        // rows get the ranks 1, 2 and 3, and the count ends at 3. Rows with equal scores still get
        // different ranks.
        row.rank = ++push.currentPlayerCnt;
        row.score = ranked.score;
    }
    service.platform().tell(uid, push);
}

// The rank is handed in because it follows from the place in the ranking. Level and pendant are
// derived: the level from the experience, the pendant from the career by the rule of this board.
GDS::Tessaro::LeaderBoard::RankerInfo rankerOf(const economy::Profiles& profiles, const Board& board,
                                               const Ranked& ranked, int rank) {
    const economy::Profile profile = profiles.get(ranked.uid);
    GDS::Tessaro::LeaderBoard::RankerInfo info;
    info.uid = ranked.uid;
    info.score = ranked.score;
    info.ranking = rank;
    info.level = Level::at(profile.experience).number;
    info.maxTotalMoney = profile.mostMoney;
    info.pendant = board.winsOf(profiles.career(ranked.uid));
    info.fbId = profile.socialId;
    info.userName = profile.name;
    return info;
}

GDS::Tessaro::PromotionInfoList prizesOf(const Board& board) {
    GDS::Tessaro::PromotionInfoList prizes;
    for (const std::int64_t prize : board.prizes) {
        auto& info = prizes.infoList.emplace_back();
        // The size is read after the new entry was added, so the first prize gets place 1.
        info.val1 = std::int32_t(prizes.infoList.size());
        if (board.ticket.empty()) {
            info.bonusMoney = prize;
        } else {
            // The first character of the ticket gives way to a "p" and the prize follows as a
            // number: a ticket "xabc" with prize 5 gives "pabc_5". The check above matters, as
            // substr(1) throws on an empty string.
            info.strVal = "p" + std::string(board.ticket.substr(1)) + "_" + std::to_string(prize);
        }
    }
    return prizes;
}

GetLeaderBoardRankingInfo_Res showBoard(PracticeService& service, std::int64_t uid,
                                        const GetLeaderBoardRankingInfo_Req& request) {
    const economy::Economy& economy = service.economy();
    const Board* const board = Board::named(request.type);
    if (!board) throw Refused(Refusal::notAllowed);
    // The week is counted for this player, and last week is simply one less.
    const economy::Week week = economy.days.week(uid) - (request.requestType == askForLastWeek ? 1 : 0);
    const economy::Ranking ranking = economy.top100.ranking(uid, *board, week);
    // At most Board::size places count as listed, and fewer if fewer players are ranked. The
    // total, the own rank and the page all keep to this limit.
    const int listed = std::min(int(ranking.rows().size()), Board::size);

    GetLeaderBoardRankingInfo_Res answer;
    answer.category = request.category;
    answer.type = request.type;
    answer.promotionInfoList = prizesOf(*board);
    auto& own = answer.rankerInfo;
    own.score = economy.top100.scoreOf(uid, *board, week);
    own.totUserCnt = listed;
    // A player beyond the listed places is told rank 0, though his score above is still his real
    // one.
    own.myRank = ranking.rankOf(uid) <= listed ? ranking.rankOf(uid) : 0;
    own.maxTotalMoney = economy.players.get(uid).mostMoney;
    own.pendant = board->winsOf(economy.statistics.of(uid));
    // A start of 0 or less is taken as 1, which also keeps the index rank - 1 below from going
    // negative.
    const int first = std::max(request.startRankIndex, 1);
    // Stops at the end of the list or after a full page, whichever comes first. With 45 listed, a
    // start at 1 gives ranks 1 to 20 and a start at 41 gives 41 to 45; a start at 46 gives an
    // empty page.
    for (int rank = first; rank <= listed && rank - first < rowsOnPage; ++rank) {
        own.userRankList.infoList.push_back(rankerOf(economy.profiles, *board, ranking.rows()[rank - 1], rank));
    }
    return answer;
}

}  // namespace

// The daily league and the weekly top 100.
Handlers rankings() {
    return {listLeagues, rankLeague, showBoard};
}

}  // namespace marovell
