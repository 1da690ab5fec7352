#include "simulation/Troubles.h"

#include <algorithm>

namespace marovell {
namespace {

using enum Trouble;

// A part of an error's line, and what may bring it about.
struct Excuse {
    Trouble trouble;
    std::string_view part;
    Playground::Error::Kind kind = Playground::Error::logged;
};

constexpr Excuse excuses[] = {
    {none, ", cancelled"},         // a purchase, by the player
    {none, "StandUp_Ans failed"},  // the server has stood him up in the same moment

    {lostConnection, "CGlobalInfo:OnIOError"},
    {lostConnection, "CallbackAppVersionCheck PHP failed"},
    {lostConnection, "OnAuthInfoCallback fail"},
    {lostConnection, "패킷 전송 실패"},  // a message could not be sent
    {lostConnection, "sendPacket failed : Send answered false"},
    {lostConnection, "closeListener SocketBuffer"},
    {lostConnection, "gs_myUserinfo의 정보가 없습니다."},  // he has joined a table, and not heard yet who sits there
    {lostConnection, "sendNormalPay"},
    {lostConnection, "sendSpacialPay"},
    {lostConnection, "SendInappInfo"},
    {lostConnection, "CLogReportManager:OnIOError"},

    {failingService, "OnVersionInfoCallback"},
    {failingService, "OnJoinInfoCallback fail"},
    {failingService, "OnAuthInfoCallback fail"},
    {failingService, "CallbackAppVersionCheck PHP failed"},
    {failingService, " Error :"},  // and the answer's code
    {failingService, "SelectInsurance_Ans ERROR :"},
    {failingService, "패킷 로딩 실패"},  // a message could not be read
    {failingService, "패킷 로딩 실패", Playground::Error::raised},

    {brokenDisk, "the disk can't be written"},
    {brokenDisk, "There is no such account"},  // the device has kept half of it

    {failingService, "chips were missing since CF1122000039"},  // a purchase, whose answer was an error
    {failingService, "Error ShowMark"},  // he has stood up, and taken his cards along, before the server hears of it
    {unbookedReward, "chips were counted twice"},  // a popup has handed out what was never paid
    {sharedAccount, "chips were missing"},         // he had them on the other device

    {tunnel, "no bet for even money"},  // the answer has overtaken it

    // Only in a hand of which a suspended iPhone has missed a part. Who watches the rest of it sees decisions and
    // results without the bets and cards that they are about.
    {stoppedScreen, "can't be split off"},
    {stoppedScreen, "this hand has no shine"},
    {stoppedScreen, "no bet of "},
    {stoppedScreen, "has no chips at spot"},
    {stoppedScreen, "Error ShowMark"},
    {stoppedScreen, "Error ShowPairMark"},

    // He bets on a screen that has not followed the server, and so has no key.
    {stoppedScreen, "sendRebet() - 키값이"},
    {stoppedScreen, "현재 유저의 게임키는 없습니다"},
};

}  // namespace

void Troubles::forget() {
    m_all &= 1 << int(brokenDisk);
}

bool Troubles::explain(const Playground::Error& error) const {
    const bool isOfMissedHand = error.text.ends_with(inAMissedHand);
    return std::ranges::any_of(excuses, [&](const Excuse& excuse) {
        return has(excuse.trouble) && (excuse.trouble != stoppedScreen || isOfMissedHand) &&
               excuse.kind == error.kind && error.text.find(excuse.part) != std::string::npos;
    });
}

}  // namespace marovell
