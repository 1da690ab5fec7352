#pragma once

#include <cstdint>

namespace marovell {

// The keys that requests to the platform server carry and their answers repeat, so that a handler knows who asked.
struct SDefineSeqKey {
    // clang-format off
    static constexpr std::uint32_t
        SEQKEY_ENTER_TABLE                                        = 1,
        SEQKEY_SHOW_TABLEINFO                                     = 2,
        SEQKEY_MOVE_PREV_ONE_TABLELIST                            = 3,
        SEQKEY_MOVE_NEXT_ONE_TABLELIST                            = 4,
        SEQKEY_REFRESH_TABLELIST                                  = 5,
        SEQKEY_CHANGE_CHANNELLIST                                 = 6,
        SEQKEY_GET_CHANNELINFO_FOR_ENTER_LOBBY                    = 8,
        SEQKEY_GET_MY_ASSET_INFO_IN_LOGIN                         = 9,
        SEQKEY_GET_MY_ASSET_INFO_FOR_REFRESH_MYINFO               = 10,
        SEQKEY_GET_TABLEINFO_IN_MYROOM                            = 100,
        SEQKEY_GET_PRIVATE_ROOM_INFO_FOR_SHOWDIALOG               = 101,
        SEQKEY_GET_PRIVATE_ROOM_INFO_FOR_REFRESHDIALOG            = 102,
        SEQKEY_GET_REVERSETAGGEDLIST_FOR_LIKE_WINDOW              = 103,
        SEQKEY_GET_DEALER_INVENTORY_FOR_ADDTABLE                  = 104,
        SEQKEY_GET_DEALER_INVENTORY_FOR_CHANGESET                 = 105,
        SEQKEY_PURCHASE_DEALER_FOR_ADDTABLE                       = 106,
        SEQKEY_PURCHASE_DEALER_FOR_CHANGESET                      = 107,
        SEQKEY_GET_TABLEINFO_FOR_INVITEEVENT                      = 108,
        SEQKEY_SENDMSG_IN_STARDOM                                 = 10000,
        SEQKEY_GET_PRIVATE_ROOM_INFOLIST_FOR_SHOWDIALOG           = 10001,
        SEQKEY_SHOW_STARDOM_IN_TABLE                              = 10003,
        SEQKEY_GET_PRIVATE_ROOM_INFOLIST_FOR_REFRESH_FRIENDS      = 20001,
        SEQKEY_GET_PRIVATE_ROOM_INFOLIST_FOR_REFRESH_LIKE         = 20002,
        SEQKEY_GET_PRIVATE_ROOM_INFOLIST_FOR_REFRESH_RECENTPLAY   = 20003,
        SEQKEY_GET_PRIVATE_ROOM_INFOLIST_FOR_REFRESH_RECOMMEND    = 20004,
        SEQKEY_ACCEPT_MESSAGE_IN_INBOX                            = 21000,
        SEQKEY_ACCEPT_AND_SENDGIFT_MESSAGE_IN_INBOX               = 21001,
        SEQKEY_ACCEPT_AND_SENDGIFTALL_MESSAGE_IN_INBOX            = 21002,
        SEQKEY_ONLYACCEPT_MESSAGE_IN_INBOX                        = 21003,
        SEQKEY_SENDGIFTBACK_MESSAGE_IN_INBOX                      = 21004,
        SEQKEY_ACCEPT_AND_SHARE_MESSAGE_IN_INBOX                  = 21005,
        SEQKEY_ACCEPTONLY_SHARE_MESSAGE_IN_INBOX                  = 21006,
        SEQKEY_ACCEPTSENDCOIN_SHARE_MESSAGE_IN_INBOX              = 21007,
        SEQKEY_ACCEPTSSECRETBOX_SHARE_MESSAGE_IN_INBOX            = 21008,
        SEQKEY_GET_FANPAGE_LIKE_INFO_FOR_ENTER_TESSARO            = 21020,
        SEQKEY_GET_FANPAGE_LIKE_INFO_FOR_CLICK_LIKE_BANNER        = 21021,
        SEQKEY_ACCEPT_AND_SENDGIFT_FREESPIN_COIN_MESSAGE_IN_INBOX = 21022,
        SEQKEY_ACCEPT_ONLY_FREESPIN_COIN_MESSAGE_IN_INBOX         = 21023;
    // clang-format on
};

}  // namespace marovell
