/*
 * Keeps a score for each player, board and week, and ranks it among bots whose scores are computed
 * anew at each look and not stored. score() adds winnings to the boards that count the channel,
 * and ranking() puts the stored rows beside the bots. Once a week is over, closeWeeks() marks the
 * player's rows as closed, takes his ranks from ranking() and posts the prizes.
 */
#include <cmath>

#include "service/economy/Bots.h"
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

// A board's place in this array goes into the seed of its bots, and so does the number of boards.
// Moving, adding or removing one therefore changes the bots' results, in past weeks too.
constexpr Board boards[] = {
    {"EARN_MONEY", 0, 150_B, 10_K, chips(500), {1_B, 500_M, 300_M, 100_K}, 100},
    {"WIN_100000", ChannelCode::firstSpinAndGo, 3_B, 200_K, 10_K, {300_M, 200_M, 100_M, 200_K}, 50},
    {"WIN_1000", 1000, 4'400_K, 220_K, 220_K, {5, 3, 2, 1}, 10, Item::lasVegasTicket},
    {"WIN_2002", 2002, 18_M, 1'200_K, 1'200_K, {5, 3, 2, 1}, 10, Item::lasVegasTicket},
    {"WIN_3002", 3002, 48_M, 4_M, 4_M, {5, 3, 2, 1}, 10, Item::sydneyTicket},
    {"WIN_4002", 4002, 1_B, 100_M, 100_M, {5, 3, 2, 1}, 10, Item::macauTicket},
};
constexpr int spreadOfChips = 5;  // in percent; wider than that, the order wouldn't hold

// What a letter says up to each of these ranks. The client has a picture and a translation for each.
constexpr std::pair<int, const char*> praises[] = {
    {1, "Congratulations! You’re 1st player!"},     {2, "Congratulations! You’re 2nd player!"},
    {3, "Congratulations! You’re 3rd player!"},     {10, "Congratulations! You're Top 10 player!"},
    {50, "Congratulations! You're Top 50 player!"}, {100, "Congratulations! You're Top 100 player!"}};

// The rank must be from 1 to 100. Rank 7 falls under the praise up to 10, so its key starts with
// top100_10, and it takes the fourth prize (min(7, 4) - 1 = 3). A city's key also gets the end of
// the item's name, from its last underscore.
Letter prizeLetter(const Board& board, int rank) {
    const auto& [lowest, praise] = *std::ranges::find_if(praises, [=](const auto& one) { return rank <= one.first; });
    std::string key = "top100_" + std::to_string(lowest);
    if (!board.ticket.empty()) key += "_ticket" + std::string(board.ticket.substr(board.ticket.rfind('_')));
    const std::int64_t prize = board.prizes[std::min<std::size_t>(rank, board.prizes.size()) - 1];
    return {Letter::notice, prize, std::string(board.ticket), key, praise};
}

// Gives the best places to the richest, who play for the most, or to who has won most tournaments of the board. In a
// city nobody has more prizes than wins. Neighbours don't look alike.
void placeByStrength(std::vector<Ranked>& bots, const Board& board) {
    struct Contestant {
        Bot bot;
        int wins;
    };
    std::vector<Contestant> left;
    for (const Ranked& ranked : bots) {
        const Bot bot = Bot::of(ranked.uid);
        left.push_back({bot, board.winsOf(bot.career())});
    }
    std::ranges::sort(left, std::greater(), [](const auto& one) { return std::pair(one.wins, one.bot.mostMoney); });
    int avatar = 0;
    for (Ranked& ranked : bots) {
        // Takes the strongest one left who has another avatar than the place above; if all that
        // are left look like that one, the strongest goes.
        auto next = std::ranges::find_if(left, [&](const auto& other) { return other.bot.avatar != avatar; });
        if (next == left.end()) next = left.begin();
        ranked.uid = next->bot.uid;
        // With 3 wins on WIN_1000 a bot gets at most 3 * 220_K = 660_K.
        if (!board.countsChips()) ranked.score = std::min(ranked.score, next->wins * board.unit);
        avatar = next->bot.avatar;
        left.erase(next);
    }
}

}  // namespace

std::span<const Board> Board::all() {
    return boards;
}

const Board* Board::named(std::string_view type) {
    const auto board = std::ranges::find(boards, type, &Board::type);
    return board == std::end(boards) ? nullptr : board;
}

bool Board::counts(ChannelCode played) const {
    if (played.play() == Play::cash) return channel == 0;
    return channel == (played.isSpinAndGo() ? ChannelCode::firstSpinAndGo : played.code);
}

int Board::winsOf(const Career& career) const {
    if (channel == 0) return 0;
    return ChannelCode{channel}.isSpinAndGo() ? career.spinsWon() : career.winsIn(channel);
}

bool Board::isFor(const Bot& bot) const {
    if (channel == 0) return true;
    return (countsChips() || bot.mostMoney >= unit) && winsOf(bot.career()) > 0;
}

// Chips lead from a beginner's wins to those of who plays at the dearest table all week, and each place is the same
// part above the next. In a city a few play all week, and most now and then: the tenth earns the geometric mean of the
// first and the hundredth.
double Board::botsEndScore(int rank) const {
    // Rank 1 has the part 0 and gets best, rank 100 the part 1 and gets last. On WIN_1000 the
    // tenth has 0.5 and gets about 984_K, the root of 4'400_K * 220_K; on the cash board each
    // place earns about 85 percent of the one above.
    const double part = countsChips() ? (rank - 1.0) / (size - 1) : std::log(rank) / std::log(size);
    return double(best) * std::pow(double(last) / double(best), part);
}

Top100::Top100(Economy& economy) : Area(economy) {
    economy.store.prepare("top 100", {{"create table board_score (uid integer, board text, week integer,"
                                       " score integer not null, closed integer not null default 0,"
                                       " primary key (uid, board, week))",
                                       "create index board_score_of_week on board_score (board, week)"}});
}

void Top100::score(std::int64_t uid, ChannelCode channel, Money amount) {
    const Week week = m_economy.days.week(uid);
    for (const Board& board : boards) {
        if (amount > 0 && board.counts(channel)) setScore(uid, board, week, scoreOf(uid, board, week) + amount);
    }
}

void Top100::setScore(std::int64_t uid, const Board& board, Week week, Money score) {
    // Replaces the whole row, and closed falls back to 0: a score set for a past week is closed
    // and paid afresh by closeWeeks().
    m_economy.store.run("replace into board_score (uid, board, week, score) values (?, ?, ?, ?)",
                        {uid, std::string(board.type), week, score});
}

Money Top100::scoreOf(std::int64_t uid, const Board& board, Week week) const {
    return m_economy.store.number("select score from board_score where uid = ? and board = ? and week = ?",
                                  {uid, std::string(board.type), week});
}

Ranking Top100::ranking(std::int64_t uid, const Board& board, Week week) const {
    if (m_economy.staging.emptyBoards) return {{}, {}};
    std::vector<Ranked> persons;
    for (const SqlRow& row : m_economy.store.run(
             "select uid, score from board_score where board = ? and week = ? order by score desc, uid limit ?",
             {std::string(board.type), week, Board::size})) {
        persons.push_back({row.integer("uid"), row.integer("score")});
    }
    // The seed differs for each week and board and is the same for every player: with six boards,
    // the third in week 10 gets 10 * 6 + 2 = 62. The board must be an element of the array itself,
    // since its place is found by subtracting addresses.
    const Rivals rivals{.seed = week * std::ssize(boards) + (&board - boards),
                        .count = Board::size,
                        .days = daysInWeek,
                        .endScore = [&](int rank) { return board.botsEndScore(rank); },
                        .spreadPercent = board.countsChips() ? spreadOfChips : 0,
                        .unit = board.unit,
                        .plays = [&](const Bot& bot) { return board.isFor(bot); }};
    // For the running week this is the time since it began; for the one before, seven days more.
    const Seconds played = (m_economy.days.week(uid) - week) * daysInWeek * secondsInDay + m_economy.days.intoWeek(uid);
    std::vector<Ranked> bots = rivals.after(played);
    placeByStrength(bots, board);
    std::erase_if(bots, [](const Ranked& bot) { return bot.score == 0; });
    return {persons, bots};
}

void Top100::closeWeeks(std::int64_t uid) {
    // Marks and reads the rows in one statement, so a closed row isn't found again; the running
    // week stays open.
    for (const SqlRow& row : m_economy.store.run(
             "update board_score set closed = 1 where uid = ? and week < ? and not closed returning board, week",
             {uid, m_economy.days.week(uid)})) {
        const Board& board = *Board::named(row.text("board"));
        const Week week = row.integer("week");
        const int rank = ranking(uid, board, week).rankOf(uid);
        if (rank == 0 || rank > Board::size) continue;
        if (rank <= board.lastPaidRank) m_economy.inbox.put(uid, prizeLetter(board, rank));
        // The claim is for the week and not for the board: places on two boards in one week count
        // once. A place too low for a prize counts as well.
        if (m_economy.claims.first(uid, "top 100", week)) m_economy.statistics.countWeekInTop100(uid);
    }
}

}  // namespace marovell::economy
