#pragma once

#include <array>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "base/CDebug.h"
#include "core/records/SCardInfo.h"

namespace marovell {

// What the whole game agrees on: ids, limits, colours, names of stages, and how the game server numbers cards.
struct SDefine {
    // clang-format off
    // What became of a bonus that was claimed by a link.
    static constexpr int
        PAGEEVENT_SUCCESS                = 1,
        PAGEEVENT_EXPIRED_FAIL           = 2,
        PAGEEVENT_ALREADY_FAIL           = 3,
        PAGEEVENT_NOLONGERAVAILABLE_FAIL = 4,
        PAGEEVENT_TOOMUCHCHIPS_FAIL      = 5;

    static constexpr int
        EVENT1CODE_EVENT = 1,
        EVENT2CODE_EVENT = 2,
        EVENT3CODE_EVENT = 3,
        EVENT4CODE_EVENT = 4,
        EVENT5CODE_EVENT = 5;

    // What a feed post is about, as the platform server knows it.
    static constexpr std::string_view
        FEED_LEVELUP          = "levelup",
        FEED_WELCOMEBONUS     = "welcomebonus",
        FEED_WELCOMEBACKBONUS = "welcomebackbonus",
        FEED_DAILYBONUS       = "dailybonus",
        FEED_WEEKLYBONUS      = "weeklybonus",
        FEED_WINROUND         = "winround",
        FEED_CONGRATULATIONS  = "congratulations",
        FEED_DAILYMISSION     = "dailymission",
        FEED_WEEKLYMISSION    = "weeklymission",
        FEED_LEVELUNLOCK      = "levelunlock",
        FEED_PENDANT          = "pendant",
        FEED_SPINANDGO_START  = "spingostart",
        FEED_SPINANDGO_WIN    = "spingowin",
        FEED_ROUND_START      = "roundstart",
        FEED_FACEBOOKSIGNIN   = "facebooksignin",
        FEED_LEAGUE_NEW_JOIN  = "leaguestart",
        FEED_LEAGUE_RESULT    = "eagueresult";

    static constexpr int
        FRIEND_TYPE_LIKE       = 1,
        FRIEND_TYPE_RECENTPLAY = 2,
        FRIEND_TYPE_RECOMMEND  = 3;

    // The farthest way in stage units that a finger may go in a tap on a list.
    static constexpr double MAX_DRAG_DIST = 50;

    // Milliseconds.
    static constexpr double
        ELAPSE_SEC  = 1000,
        ELAPSE_MIN  = 60000,
        ELAPSE_HOUR = 3600000,
        ELAPSE_DAY  = 86400000,
        ELAPSE_YEAR = 31536000000;

    // Languages, and the locale of each.
    static constexpr std::string_view
        LANG_ENG = "eng",
        LANG_KOR = "kor",
        LANG_IND = "ind",
        LANG_SPA = "spa",
        LANG_FRE = "fre",
        LANG_TAI = "tai",
        LANG_POR = "por",
        LANG_VIE = "vie",
        LANG_THA = "tha";

    static constexpr std::string_view
        LOCALE_ENG = "en_US",
        LOCALE_KOR = "ko_KR",
        LOCALE_IND = "id_ID",
        LOCALE_SPA = "es_ES",
        LOCALE_FRE = "fr_FR",
        LOCALE_TAI = "zh_TW",
        LOCALE_POR = "pt_PT",
        LOCALE_VIE = "vi_VN",
        LOCALE_THA = "th_TH";

    static constexpr std::string_view DEFAULT_DEVICEFONTNAME = "Tahoma";

    static constexpr std::uint32_t CHATINPUT_MAX = 200;

    // Where the player is: in no game, beside a table, at his seat, or on the way into a game.
    static constexpr std::uint32_t
        MY_STATE_NONGAME = 0,
        MY_STATE_STANDUP = 1,
        MY_STATE_SITDOWN = 2,
        MY_STATE_INGAME  = 3;

    // The connection to the platform server.
    static constexpr std::uint32_t
        MY_SOCKET_STATE_CONNECT    = 0,
        MY_SOCKET_STATE_DISCONNECT = 1;

    static constexpr std::uint32_t SOUND_BIGCHIP_COUNT = 9;

    // Games, and kinds of them.
    static constexpr std::string_view
        GAMEID_BLACKJACK                        = "BLACKJACK",
        GAMEID_BLACKJACK_ROUNDTOURNAMENT        = "BLACKJACK-ROUND",
        GAMEID_BLACKJACK_SPINGO                 = "BLACKJACK-SPIN",
        GAMEID_BLACKJACK_TUTORIAL               = "BLACKJACK_TUTORIAL",
        SUBGAMEID_BLACKJACK_ROUNDTOURNAMENT     = "BLACKJACK_ROUNDTOURNAMENT",
        SUBGAMEID_BLACKJACK_MEGAPRIZETOURNAMENT = "BLACKJACK_MEGAPRIZETOURNAMENT",
        SUBGAMEID_BLACKJACK_FREEBET             = "BLACKJACK_FREEBET";

    // Kinds of tables, each with an index and a colour.
    static constexpr std::string_view
        TABLEKIND_NOVICE  = "Novice",
        TABLEKIND_GAMBLER = "Gambler",
        TABLEKIND_MASTER  = "Master",
        TABLEKIND_CHAMP   = "Champ",
        TABLEKIND_STAR    = "Star",
        TABLEKIND_LEGEND  = "Legend";

    static constexpr int
        TABLE_COLOR_INDEX_NOVICE  = 1,
        TABLE_COLOR_INDEX_GAMBLER = 2,
        TABLE_COLOR_INDEX_MASTER  = 3,
        TABLE_COLOR_INDEX_CHAMP   = 4,
        TABLE_COLOR_INDEX_STAR    = 5,
        TABLE_COLOR_INDEX_LEGEND  = 6;

    static constexpr std::uint32_t
        TABLECOLOR_NOVICE  = 0xB2D04A,
        TABLECOLOR_GAMBLER = 0x6DBDE0,
        TABLECOLOR_MASTER  = 0xFF6D6B,
        TABLECOLOR_CHAMP   = 0xDA77FF,
        TABLECOLOR_STAR    = 0xCCCCCC,
        TABLECOLOR_LEGEND  = 0xECD056;

    // Steps of the sign-in, then the stages that the player sees.
    static constexpr std::string_view
        STAGE_GLS_CONNECT                     = "stage_gls_connect",
        STAGE_GMS_SERVERLISTEX_REQ_START      = "stage_GMS_ServerListEx_Req_Start",
        STAGE_GMS_SERVERLISTEX_REQ_FAIL       = "stage_GMS_ServerListEx_Req_Fail",
        STAGE_VOZ_CONNECT_START               = "stage_voz_connect_start",
        STAGE_INITSESSION_REQ_START           = "stage_InitSession_Req_Start",
        STAGE_INITSESSION_REQ_FAIL            = "stage_InitSession_Req_Fail",
        STAGE_AUTH_REQ_START                  = "stage_Auth_Req_Start",
        STAGE_AUTH_REQ_FAIL                   = "stage_Auth_Req_Fail",
        STAGE_GETGAMEUSERMASTER_REQ_START     = "stage_GetGameUserMaster_Req_Start",
        STAGE_GETGAMEUSERMASTER_REQ_FAIL      = "stage_GetGameUserMaster_Req_Fail",
        STAGE_GETGAMEUSERASSETINFO_REQ_START  = "stage_GetGameUserAssetInfo_Req_Start",
        STAGE_GETGAMEUSERASSETINFO_REQ_FAIL   = "stage_GetGameUserAssetInfo_Req_Fail",
        STAGE_FACEBOOK_INIT_START             = "stage_Facebook_Init_Start",
        STAGE_GETUSERIDFROMFBIDLIST_REQ_START = "stage_GetUserIdFromFBIdList_Req_Start",
        STAGE_GETUSERIDFROMFBIDLIST_REQ_FAIL  = "stage_GetUserIdFromFBIdList_Req_fail",
        STAGE_GETFRIENDGAMEINFO_REQ_START     = "stage_GetFriendGameInfo_Req_Start",
        STAGE_GETFRIENDGAMEINFO_REQ_FAIL      = "stage_GetFriendGameInfo_Req_Fail",
        STAGE_GETCHANNELINFOLISTALL_REQ_START = "stage_GetChannelInfoListAll_Req_Start",
        STAGE_GETCHANNELINFOLISTALL_REQ_FAIL  = "stage_GetChannelInfoListAll_Req_Fail",
        STAGE_GETUTCTIME_REQ_START            = "stage_GetUTCTime_Req_Start",
        STAGE_GETUTCTIME_REQ_FAIL             = "stage__GetUTCTime_Req_Fail",
        STAGE_FIRSTLOADINGPAGE_CLOSE_SUCCESS  = "stage_FirstLoadingPage_Close_Success",
        STAGE_LOGIN                           = "stage_login",
        STAGE_LOADING                         = "stage_loading",
        STAGE_HOME                            = "stage_home",
        STAGE_BETWEEN_HOME_AND_GAME           = "stage_between_home_and_game",
        STAGE_GAME                            = "stage_game";

    static constexpr int CHAT_MAXCOUNT = 30;

    // Pictures of cards in stage units: a full card, and a small one.
    static constexpr std::uint32_t
        BLACKJACK_CARDSIZE_NORMALW = 90,
        BLACKJACK_CARDSIZE_NORMALH = 126,
        BLACKJACK_CARDSIZE_SPLITW  = 38,
        BLACKJACK_CARDSIZE_SPLITH  = 50;

    // Cards.
    static constexpr std::uint32_t
        NONE_RANK         = 999,
        KIND_SPADE        = 1,
        KIND_DIAMOND      = 2,
        KIND_HEART        = 3,
        KIND_CLOVER       = 4,
        KIND_MAXCOUNT     = 4,
        CARDALLCOUNT      = 52,
        NO_A              = 1,
        NO_2              = 2,
        NO_3              = 3,
        NO_4              = 4,
        NO_5              = 5,
        NO_6              = 6,
        NO_7              = 7,
        NO_8              = 8,
        NO_9              = 9,
        NO_10             = 10,
        NO_J              = 11,
        NO_Q              = 12,
        NO_K              = 13,
        CARDTYPE_MAXCOUNT = 13;

    // Poker hands, the best first.
    static constexpr std::uint32_t
        ROYAL_STRAIGHT_FLUSH = 10,
        BACK_STRAIGHT_FLUSH  = 20,
        STRAIGHT_FLUSH       = 30,
        FOUR_CARD            = 40,
        FULL_HOUSE           = 50,
        FLUSH                = 60,
        MOUNTAIN             = 70,
        BACK_STRAIGHT        = 80,
        STRAIGHT             = 90,
        TRIPLE               = 100,
        TWO_PAIR             = 110,
        ONE_PAIR             = 120,
        NO_PAIR              = 130;

    // The platform server's answer to an account that is signed in elsewhere.
    static constexpr std::uint32_t ERROR_CODE_DUPLICATE_CONNECT = 786695;

    static constexpr std::string_view
        DIALOG_TYPE_EVENTSF_SUCCESS_FROM_FANPAGE             = "DIALOG_TYPE_EVENTSF_SUCCESS_FROM_FANPAGE",
        DIALOG_TYPE_EVENTSF_SUCCESS_FROM_FEED                = "DIALOG_TYPE_EVENTSF_SUCCESS_FROM_FEED",
        DIALOG_TYPE_EVENTSF_SUCCESS_FROM_MAUDAU              = "DIALOG_TYPE_EVENTSF_SUCCESS_FROM_MAUDAU",
        DIALOG_TYPE_EVENTSF_FAIL_BY_ALREADY_GET              = "DIALOG_TYPE_EVENTSF_FAIL_BY_ALREADY_GET",
        DIALOG_TYPE_EVENTSF_FAIL_BY_TIME_TERMINATE           = "DIALOG_TYPE_EVENTSF_FAIL_BY_TIME_TERMINATE",
        DIALOG_TYPE_EVENTSF_FAIL_BY_LIMIT_MAX_RECEIVE_PLAYER = "DIALOG_TYPE_EVENTSF_FAIL_BY_LIMIT_MAX_RECEIVE_PLAYER",
        DIALOG_TYPE_EVENTSF_FAIL_BY_OTHER_ERROR              = "DIALOG_TYPE_EVENTSF_FAIL_BY_OTHER_ERROR",
        DIALOG_TYPE_EVENTSF_FANBONUS                         = "DIALOG_TYPE_EVENTSF_FANBONUS",
        DIALOG_TYPE_TOURNAMENT_OPEN_NORMAL                   = "DIALOG_TYPE_TOURNAMENT_OPEN_NORMAL",
        DIALOG_TYPE_TOURNAMENT_OPEN_HISTORY                  = "DIALOG_TYPE_TOURNAMENT_OPEN_HISTORY";

    // Betting at a tournament table.
    static constexpr std::string_view
        TOURNAMENT_BETTINGSTATE_INITBETTING = "initbetting",
        TOURNAMENT_BETTINGSTATE_BETTING     = "betting";

    // Where the player's wish to share is kept: one wish for all tournaments.
    static constexpr std::string_view
        FEED_COOKIE_SPIN_START = "feed_rtm_all",
        FEED_COOKIE_SPIN_WIN   = "feed_rtm_all",
        FEED_COOKIE_RTM_START  = "feed_rtm_all",
        FEED_COOKIE_RTM_WIN    = "feed_rtm_all";

    // Colours of the seats: seat 1 has the first one.
    static constexpr std::array<std::uint32_t, 10> ASEAT_COLOR_NUM = {
        0xD2D2D2, 0xE0545F, 0x00B7D3, 0xFFD836, 0xA1D70B, 0xC076E6, 0x71A3FF, 0xFF9628, 0xF071C0, 0x50CEB4};
    static constexpr std::array<std::string_view, 10> ASEAT_COLOR_STR = {
        "0xD2D2D2", "0xE0545F", "0x00B7D3", "0xFFD836", "0xA1D70B",
        "0xC076E6", "0x71A3FF", "0xFF9628", "0xF071C0", "0x50CEB4"};
    // clang-format on

    // Cards 1 to 52 are the deck, from the ace of spades to the king of clubs; further ids begin it again.
    static SCardInfo GetCardInfo(std::uint32_t cardId);

    // The colour of a kind of table, and its index; 0 for any other name.
    static std::uint32_t TABLECOLOR(std::string_view kind);
    static int GetChannelNameToTableColorIndex(std::string_view channelName);

    // Writes values as one line to the developer's console, which is not the log. A release build is silent, and so are
    // simulated players.
    static inline bool s_bTraced = true;
    template <class... Values>
    static void s_trace(const Values&... values) {
        writeLine({logText(values)...});
    }

private:
    static void writeLine(std::initializer_list<std::string> values);
};

}  // namespace marovell
