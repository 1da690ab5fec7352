/*
 * Collects one ranking from the server in pages of 20. The constructor asks for the first page,
 * and take adds each page that fits and asks for the following one, so a single request is open at
 * a time. take returns true once the ranking is complete and sorted.
 */
#include "league/top100/Top100Paging.h"

#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Req.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Res.h"
#include "core/CGlobalInfo.h"

namespace marovell {
namespace {

constexpr int rowsOfPage = 20, thisWeekRequest = 1, lastWeekRequest = 2;

}  // namespace

Top100Paging::Top100Paging(const Top100Board& board, bool lastWeek) : m_board(board), m_lastWeek(lastWeek) {
    ask();
}

void Top100Paging::ask() {
    auto request = ownRequest<VOZ::GDS::Tessaro::LeaderBoard::GetLeaderBoardRankingInfo_Req>();
    request.category = "WEEKLY";
    request.type = m_board.key;
    request.requestType = m_lastWeek ? lastWeekRequest : thisWeekRequest;
    // Ranks count from 1, so with 20 rows gathered the following page starts at 21.
    request.startRankIndex = int(rows.size()) + 1;
    request.getCnt = rowsOfPage;
    send(request);
}

bool Top100Paging::take(const Page& page) {
    // A page without a type is accepted as one of this board.
    if (!page.type.empty() && page.type != m_board.key) return false;
    const auto& info = page.rankerInfo;
    if (!own) {
        const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
        own = {m_board,
               info.myRank.bits(),
               ownUid().toString(),
               player.gs_strFbid,
               player.gs_strServerName,
               info.score.toString(),
               info.maxTotalMoney.toString(),
               info.pendant,
               true};
    }
    // Taken from the first page that brings some, so later pages don't add them twice.
    if (prizes.empty()) {
        for (const auto& prize : page.promotionInfoList.infoList) {
            prizes.emplace_back(prize.val1, Top100Board::prizeText(prize));
        }
    }
    for (const auto& row : info.userRankList.infoList) {
        rows.push_back({m_board, row.ranking.bits(), row.uid.toString(), row.fbId, row.userName, row.score.toString(),
                        row.maxTotalMoney.toString(), row.pendant});
    }
    // A page of any other size than 20 is the last. If there are exactly 40 rows, a third, empty
    // page ends it; at 100 rows no further one is asked for.
    const bool isLast = info.userRankList.infoList.size() != rowsOfPage || rows.size() >= STop100Entry::LAST_RANK;
    // Rows of equal rank keep the order in which they came.
    if (isLast) std::ranges::stable_sort(rows, {}, &STop100Entry::rank);
    if (!isLast) ask();
    return isLast;
}

}  // namespace marovell
