#pragma once

#include <string_view>

namespace marovell {

// Names of the lobby's notifications, and the ways in which its list of tables was refreshed.
struct SLobbyState {
    // clang-format off
    static constexpr std::string_view
        LOBBY_INIT                       = "lobby_init",
        LOBBY_GAMECHANGE                 = "lobby_gamechange",
        LOBBY_ENTERGAME                  = "lobby_entergame",
        LOBBY_CHANGE_TABLELIST           = "lobby_change_tablelist",
        LOBBY_CHANGE_CHANNEL             = "lobby_change_channel",
        LOBBY_INIT_LOBBY_BY_GAMEID       = "lobby_init_lobby_by_gameid",
        LOBBY_MOVE_PREV_ONE_TABLELIST    = "lobby_move_prev_one_tablelist",
        LOBBY_MOVE_NEXT_ONE_TABLELIST    = "lobby_move_next_one_tablelist",
        LOBBY_REFRESH_TABLELIST          = "lobby_refresh_tablelist",
        LOBBY_SET_CHANNELLIST_ITEM       = "lobby_set_channellist_item",
        LOBBY_SET_SUBCHANNELINFO         = "lobby_set_subchannelinfo",
        LOBBY_GAMESERVERCONNECT_COMPLETE = "lobby_gameserverconnect_complete",
        LOBBY_GAMEDATALOADING_CLEAR      = "lobby_gamedataloading_clear",
        LOBBY_VIEW_HIDE                  = "lobby_view_hide",
        LOBBY_VIEW_SHOW                  = "lobby_view_show",
        LOBBY_REFRESH_JECKPOTMONEY       = "lobby_refresh_jeckpotmoney",
        LOBBY_GAMESERVER_CHECKING        = "lobby_gameserver_checking",
        LOBBY_PLAYNOW_NETWORK_SUCCESS    = "lobby_playnow_network_success",
        LOBBY_PLAYNOW_NETWORK_FAIL       = "lobby_playnow_network_fail";
    // clang-format on
};

}  // namespace marovell
