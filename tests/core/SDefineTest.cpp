#include "core/SDefine.h"

#include <gtest/gtest.h>

namespace marovell {
namespace {

TEST(SDefineTest, ReadsCards) {
    const struct {
        std::uint32_t id, kind, number;
        std::string glyph, text;
    } cards[] = {
        {1, 1, 1, "♠", "A"},  {53, 1, 1, "♠", "A"},   {10, 1, 10, "♠", "10"}, {13, 1, 13, "♠", "K"},
        {14, 2, 1, "◇", "A"}, {37, 3, 11, "♥", "J"},  {51, 4, 12, "♣", "Q"},  {52, 4, 13, "♣", "K"},
        {0, 4, 13, "♣", "K"}, {104, 4, 13, "♣", "K"},
    };
    for (const auto& card : cards) {
        const SCardInfo read = SDefine::GetCardInfo(card.id);
        EXPECT_EQ(read.gs_uiKind, card.kind) << card.id;
        EXPECT_EQ(read.gs_uiNumber, card.number) << card.id;
        EXPECT_EQ(read.gs_strKind, card.glyph) << card.id;
        EXPECT_EQ(read.gs_strNumber, card.text) << card.id;
    }
    for (std::uint32_t id = 1; id <= SDefine::CARDALLCOUNT; ++id) {
        const SCardInfo read = SDefine::GetCardInfo(id);
        EXPECT_EQ(13 * (read.gs_uiKind - 1) + read.gs_uiNumber, id);
    }
}

TEST(SDefineTest, KnowsTheKindsOfTablesByTheirExactNames) {
    EXPECT_EQ(SDefine::GetChannelNameToTableColorIndex("Legend"), SDefine::TABLE_COLOR_INDEX_LEGEND);
    EXPECT_EQ(SDefine::TABLECOLOR("Legend"), SDefine::TABLECOLOR_LEGEND);
    EXPECT_EQ(SDefine::GetChannelNameToTableColorIndex("novice"), 0);
    EXPECT_EQ(SDefine::TABLECOLOR("novice"), 0u);
}

}  // namespace
}  // namespace marovell
