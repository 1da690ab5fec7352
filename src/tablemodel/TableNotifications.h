#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "tablemodel/records/SBettingInfo.h"
#include "tablemodel/records/SBettingResult.h"
#include "tablemodel/records/SDealCard.h"
#include "tablemodel/records/SEliminationInfo.h"
#include "tablemodel/records/SGameResult.h"
#include "tablemodel/records/SInitBettingAns.h"
#include "tablemodel/records/SInitBettingResult.h"
#include "tablemodel/records/SInsuranceInfo.h"
#include "tablemodel/records/SInsuranceResult.h"
#include "tablemodel/records/SIntermediateResult.h"
#include "tablemodel/records/SPlayerInfo.h"

namespace marovell {

// The answer to anybody's wish for a seat.
struct SSitDownAns {
    int result = 0;
    std::string id;
    std::uint32_t seatid = 0;
    BigInt buyinmoney = {};  // with which he sits down
};

struct SStandUp {
    std::string id;
    std::uint32_t seatid = 0;  // the one he has left
    std::string name;
};

// Only the error code is filled for a player whom the room doesn't know.
struct SRoomExit {
    std::string id = {};
    std::uint32_t roomid = 0;
    std::uint32_t seatid = 0;
    std::string name = {};
    int errorcode = 0;
};

struct SUserChat {
    std::string id;
    std::uint32_t seatid = 0;
    std::string name;
    std::string msg;
};

// A bet for which the seat has no slot.
struct SBettingAnsFail {
    std::uint32_t betseatid = 0;
    bool mainbet = false;  // else it was the pair bet
};

struct SReInitBettingAns {
    int result = 0;
    std::string strBetPlayerId = {};
    std::uint32_t uiBetPlayerSeatId = 0;
    std::vector<SInitBettingAns> list = {};
};

// A player has pressed Deal, or taken that back.
struct SInitBettingCompleteAns {
    int result = 0;
    bool breadystate = false;
    std::string playerid;
};

// A decision. Only the error code is filled when it was refused.
struct SBettingInfoAns {
    int errorcode = 0;
    std::uint32_t betseatid = 0;
    std::uint32_t handsid = 0;  // of a split, the new hand
    std::vector<SBettingResult> data = {};
    std::uint32_t gauge = 0;
    std::string mainbetplayerid = {};
    std::uint32_t changeCarde = 0;  // the card that a special change takes out
};

struct SSpinAndGoPrize {
    BigInt value;
    std::string code;  // the pay code of a ticket
};

// The name of a notification, which knows the type of its body.
template <class Record = void>
struct TableNote : std::string_view {
    using Body = Record;
    constexpr explicit TableNote(std::string_view name) : std::string_view(name) {}
};

// All that the table's screen is told. A step comes out of the packet queue, and the next one waits until the screen
// has shown it and calls CallQueue; everything else comes when it happens.
struct TableNotifications {
    // The room.
    static constexpr TableNote<> BLACKJACK_GAME_INIT{"blackjack_game_init"};
    static constexpr TableNote<> BLACKJACK_ROOMINFONOTI{"blackjack_roominfonoti"};
    static constexpr TableNote<std::shared_ptr<SPlayerInfo>> BLACKJACK_SITDOWN{"blackjack_sitdown"};
    static constexpr TableNote<> BLACKJACK_SITDOWN_MYFAIL{"blackjack_sitdown_myfail"};
    static constexpr TableNote<SStandUp> BLACKJACK_STANDUP{"blackjack_standup"};
    static constexpr TableNote<SRoomExit> BLACKJACK_ROOMEXIT{"blackjack_roomexit"};
    static constexpr TableNote<> MAINTOGAME_EXITROOMFAIL{"maintogame_exitroomfail"};
    static constexpr TableNote<SUserChat> BLACKJACK_USERCHAT{"blackjack_userchat"};
    static constexpr TableNote<BigInt> BLACKJACK_NOTENOUGHDEPOSIT_NOTI{"blackjack_notenoughdeposit_noti"};
    static constexpr TableNote<> MAINTOGAME_GAMESERVERNOTI{"maintogame_gameservernoti"};
    static constexpr TableNote<> MAINTOGAME_CHANGETABLE{"maintogame_changetable"};
    static constexpr TableNote<> BLACKJACK_TABLECLEAR{"blackjack_tableclear"};

    // A game up to its deal. The order tells the seat whose bet is due.
    static constexpr TableNote<> BLACKJACK_SHUFFLECARDSSTATENOTI{"blackjack_shufflecardsstatenoti"};
    static constexpr TableNote<> BLACKJACK_STARTGAMENOTI{"blackjack_startgamenoti"};
    static constexpr TableNote<std::uint32_t> BLACKJACK_INITBETTINGORDER_NOTI{"blackjack_initbettingorder_noti"};
    static constexpr TableNote<SInitBettingAns> BLACKJACK_BETTINGANS{"blackjack_bettingans"};
    static constexpr TableNote<SBettingAnsFail> BLACKJACK_BETTINGANS_FAIL{"blackjack_bettingans_fail"};
    static constexpr TableNote<SReInitBettingAns> BLACKJACK_REINITBETTING_ANS{"blackjack_reinitbetting_ans"};
    static constexpr TableNote<SInitBettingCompleteAns> BLACKJACK_INITBETTINGCOMPLETE_ANS{
        "blackjack_initbettingcomplete_ans"};
    static constexpr TableNote<std::vector<SInitBettingResult>> BLACKJACK_INITBETTINGRESULT{
        "blackjack_initbettingresult"};
    static constexpr TableNote<SDealCard> BLACKJACK_DEALCARDNOTI{"blackjack_dealcardnoti"};

    // Its steps. Blackjacks are paid on the seats below the one that is told.
    static constexpr TableNote<std::vector<SIntermediateResult>> BLACKJACK_PAIRBETRESULTNOTI{
        "blackjack_pairbetresultnoti"};
    static constexpr TableNote<std::vector<SInsuranceInfo>> BLACKJACK_SELECTINSURANCENOTI{
        "blackjack_selectinsurancenoti"};
    static constexpr TableNote<std::uint32_t> BLACKJACK_BLACKJACK21{"blackjack_blackjack21"};
    static constexpr TableNote<SBettingInfo> BLACKJACK_BETTINGINFONOTI{"blackjack_bettinginfonoti"};
    static constexpr TableNote<SCardsInfo> BLACKJACK_DEALCARDTOPLAYERNOTI{"blackjack_dealcardtoplayernoti"};
    static constexpr TableNote<SCardsInfo> BLACKJACK_OPENDEALERCARD{"blackjack_opendealercard"};
    static constexpr TableNote<SCardsInfo> BLACKJACK_DEALCARDTODEALERNOTI{"blackjack_dealcardtodealernoti"};
    static constexpr TableNote<> BLACKJACK_ENDGAMENOTI{"blackjack_endgamenoti"};

    // What happens between the steps, and after them.
    static constexpr TableNote<SInsuranceResult> BLACKJACK_SELECTINSURANCEANS{"blackjack_selectinsuranceans"};
    static constexpr TableNote<SBettingInfoAns> BLACKJACK_BETTINGINFOANS{"blackjack_bettinginfoans"};
    static constexpr TableNote<> BLACKJACK_ENDGAMENOTI_MYEXIT{"blackjack_endgamenoti_myexit"};
    static constexpr TableNote<> BLACKJACK_ENDGAMENOTI_MYSTANDUP{"blackjack_endgamenoti_mystandup"};
    static constexpr TableNote<> BLACKJACK_ENDGAMENOTI_ANOTHERSTANDUP{"blackjack_endgamenoti_anotherstandup"};
    static constexpr TableNote<std::vector<SGameResult>> BLACKJACK_GAMERESULTNOTI{"blackjack_gameresultnoti"};

    // Tournaments.
    static constexpr TableNote<> BLACKJACK_ROUNDTOURNAMENT_SITDECISION{"blackjack_roundtournament_sitdecision"};
    static constexpr TableNote<SSpinAndGoPrize> BLACKJACK_SPINANDGO_PRIZEINFONOTI{"blackjack_spinandgo_prizeinfonoti"};
    static constexpr TableNote<SEliminationInfo> BLACKJACK_ELIMINATION_NOTI{"blackjack_elimination_noti"};
    static constexpr TableNote<> BLACKJACK_ROUNDTOURNAMENT_NOTI{"blackjack_roundtournament_noti"};

    // From the rest of the game. The last may bring a Task, for the button of the window that it opens.
    static constexpr TableNote<> LEVELUP_REFRESH{"levelpu_refresh"};
    static constexpr TableNote<> MISSION_REFRESH{"mission_refresh"};
    static constexpr TableNote<BigInt> MAINTOGAME_VOZ_UPDATEMONEY{"maintogame_voz_updatemoney"};
    static constexpr TableNote<std::string> MAINTOGAME_FULLSCREENCHANGE{"maintogame_fullscreenchange"};
    static constexpr TableNote<std::string> LEAGUE_VIEW_CHANGE{"league_view_change"};
    static constexpr TableNote<> SYSTEM_APP_ACTIVATED{"system_app_activated"};
    static constexpr TableNote<> SYSTEM_APP_DEACTIVATED{"system_app_deactivated"};
    static constexpr TableNote<> SYSTEM_APP_INGAME_DISCONNECTED{"system_app_ingame_disconnected"};

    // Nobody here sends these.
    // clang-format off
    static constexpr std::string_view
        BLACKJACK_SYSTEMMESSAGE  = "blackjack_systemmessage",
        BLACKJACK_INIT           = "blackjack_init",
        BLACKJACK_CHANGEROOMINFO = "blackjack_changeroominfo",
        BLACKJACK_ADDUSER        = "blackjack_adduser",
        BLACKJACK_BETTINGRESULT  = "blackjack_bettingresult",
        BLACKJACK_JACKPOTNOTI    = "blackjack_jackpotnoti";
    // clang-format on

    // The type of the GAMECOMMON_CHANGEMSG that follows each snapshot of the room.
    static constexpr std::string_view GAMEINTOOK_ROOMINFORECEIVED = "gameintook_roominforeceived";
};

}  // namespace marovell
