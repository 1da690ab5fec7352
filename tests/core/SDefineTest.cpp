/*
 * Checks the constants and small lookups that the rest of the program shares: card ids, table
 * colours, message names and sequence keys. Cards are worked out from their id, colours are found
 * by the exact name of a channel, and the other values are compared with literals so that an
 * accidental change shows up here.
 */
#include "core/SDefine.h"

#include <gtest/gtest.h>

#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "core/SFileURLDefine.h"

namespace marovell {
namespace {

TEST(SDefineTest, ReadsCards) {
    // Each suit has 13 ids, so 37 = 2 * 13 + 11 is the jack of the third suit. Ids repeat after
    // 52: 53 reads as 1, while 0 and 104 read as 52, the last king.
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
        // Undoes the reading, which proves that no two ids of a deck share a card. It works only
        // up to 52, since higher ids start over.
        EXPECT_EQ(13 * (read.gs_uiKind - 1) + read.gs_uiNumber, id);
    }
}

TEST(SDefineTest, KnowsTheKindsOfTablesByTheirExactNames) {
    EXPECT_EQ(SDefine::GetChannelNameToTableColorIndex("Legend"), SDefine::TABLE_COLOR_INDEX_LEGEND);
    EXPECT_EQ(SDefine::TABLECOLOR("Legend"), SDefine::TABLECOLOR_LEGEND);
    // Names are matched with their case, and an unknown one gives 0 in both lookups.
    EXPECT_EQ(SDefine::GetChannelNameToTableColorIndex("novice"), 0);
    EXPECT_EQ(SDefine::TABLECOLOR("novice"), 0u);
}

// Servers, stored files and receivers know them so, however wrong they look.
TEST(SDefineTest, KeepsOddValuesAsTheyAre) {
    // The right side is written out on purpose. The exception is the exit message, which has the
    // same value as the one for changing games, so a receiver cannot tell the two apart.
    const std::pair<std::string_view, std::string_view> values[] = {
        {SDefine::FEED_LEAGUE_RESULT, "eagueresult"},
        {SDefine::STAGE_GETUTCTIME_REQ_FAIL, "stage__GetUTCTime_Req_Fail"},
        {SDefine::STAGE_GETUSERIDFROMFBIDLIST_REQ_FAIL, "stage_GetUserIdFromFBIdList_Req_fail"},
        {SFacadeMessage::GAMECOMMON_EXTERNEXITGAME, SFacadeMessage::GAMECOMMON_EXTERNCHANGEGAME},
        {SFacadeMessage::LOBBY_GOTO_HOME, "Lobby_goto_home"},
        {SFacadeMessage::MAIN_REFRESH_MYMONEY, "main_refresh_myMoney"},
        {SFacadeMessage::MAIN_SEND_LINK_MSG, "main_send_feed_msg"},
        {SFacadeMessage::DIALOG_DESTROY_LEAGUE, "dialog_destory_league"},
        {SFacadeMessage::DIALOG_SHOW_WEEKLYBONUS, "dialog_show_weeklybouns"},
        {SFileURLDefine::TUTORIAL_HOMELOBBY_PACK, "Tutorial_homelobby"},
        {SFileURLDefine::FAMERANKING_PACK, "framerank_pack"},
    };
    for (const auto& [constant, value] : values) EXPECT_EQ(constant, value);
    // These keys are pinned as numbers, so inserting or reordering entries must not shift them.
    EXPECT_EQ(SDefineSeqKey::SEQKEY_GET_MY_ASSET_INFO_IN_LOGIN, 9u);
    EXPECT_EQ(SDefineSeqKey::SEQKEY_ACCEPT_ONLY_FREESPIN_COIN_MESSAGE_IN_INBOX, 21023u);
}

}  // namespace
}  // namespace marovell
