#pragma once

#include <optional>

#include "VOZ/GDS/Tessaro/LeaderBoard/Forward.h"
#include "league/top100/STop100Entry.h"
#include "session/PlatformModel.h"

namespace marovell {

// Fetches one ranking, page by page, and collects what the pages hold.
class Top100Paging : public PlatformModel {
public:
    using Page = VOZ::GDS::Tessaro::LeaderBoard::GetLeaderBoardRankingInfo_Res;

    Top100Paging(const Top100Board& board, bool lastWeek);  // asks for the first page

    // Tells whether it was the last. A page of another ranking is dropped; an error counts as a page.
    bool take(const Page& page);

    std::vector<STop100Entry> rows;  // by rank, once all are there
    std::optional<STop100Entry> own;
    std::vector<std::pair<int, std::string>> prizes;  // a line from 1, and its text

private:
    void ask();

    const Top100Board m_board;
    const bool m_lastWeek;
};

}  // namespace marovell
