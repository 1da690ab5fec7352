/*
 * Checks that every notice is a JSON array of five texts, each with at most two lines of at most
 * 50 letters. The notices are built with a very large amount, or with zero, to reach their longest
 * and their alternative wordings.
 */
#include "service/economy/NoticeText.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include "base/TextParts.h"
#include "base/Utf8.h"
#include "support/PackedWorld.h"

namespace marovell::economy {
namespace {

TEST(NoticeTexts, HaveTwoLinesThatTheBannerShowsWhole) {
    const PackedWorld world;
    constexpr int longestLine = 50;
    constexpr Money rich = chips(9'999'999'999);
    using namespace noticeText;
    for (const std::string& notice :
         {rescue(50_K), handPlayedOn(rich, 0), handPlayedOn(rich, rich), handPlayedOn(0, rich), tournamentPlayedOn(0),
          tournamentPlayedOn(rich), chipsBack(rich), ticketBack(), seatLost(), guestChips(rich)}) {
        const auto texts = nlohmann::json::parse(notice);
        EXPECT_EQ(texts.size(), 5) << notice;
        for (const std::string text : texts) {
            const auto lines = partsOf(text, "\n");
            EXPECT_LE(lines.size(), 2) << text;
            for (const auto& line : lines) {
                int letters = 0;
                // nextLetter moves the position on by a whole letter, so an accented one counts
                // once though it takes several bytes.
                for (std::size_t at = 0; at < line.size(); ++letters) nextLetter(line, at);
                EXPECT_LE(letters, longestLine) << line;
            }
        }
    }
}

}  // namespace
}  // namespace marovell::economy
