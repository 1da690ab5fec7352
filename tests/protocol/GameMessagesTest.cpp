/*
 * Compares game and platform messages with the exact bytes that their servers use, written as hex.
 * A message is its fields in order, big-endian here, then a byte that counts the optional fields,
 * then each of those behind a two-byte key. Other tests check that passwords stay out of the JSON
 * text, and that a message which extends another can be read as the shorter one. Expected values
 * are grouped by field and lose their spaces before the comparison.
 */
#include <gmock/gmock.h>

#include "Blackjack/Room/DealCard_Noti.h"
#include "Blackjack/Room/EndGame_Noti.h"
#include "Blackjack/Room/InitBetting_Ans.h"
#include "Blackjack/Room/RoomInfo_Noti.h"
#include "Blackjack/Room/StartGame_Noti.h"
#include "FBCommon/Channel/JoinTable_Req.h"
#include "FBCommon/Room/EndGame_Noti.h"
#include "FBCommon/Room/JoinedPlayerInfo_Noti.h"
#include "GDS/Tessaro/PromotionInfo.h"
#include "GDS/Tessaro/SBDailyBoxInfo.h"
#include "GDS/Tessaro/SpecialBonusInfo.h"
#include "GDS/Tessaro/TodayMission/UserInfo.h"
#include "GDS/Tessaro/UserTutorialInfos.h"
#include "Service/Lobby/Login_Req.h"
#include "Service/Room/ChangeRoomInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GiveGiftToUser_Dlv.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Res.h"
#include "VOZ/HostManager/GetTable_Req.h"
#include "protocol/Samples.h"

namespace marovell {
namespace {

using testing::EndsWith;
using testing::HasSubstr;

std::string hexOf(const IKivMsg& message) {
    std::string text;
    for (const std::uint8_t byte : save(message)) {
        // The high half of the byte comes first, so 42 becomes "2A".
        text += {"0123456789ABCDEF"[byte >> 4], "0123456789ABCDEF"[byte & 15]};
    }
    return text;
}

std::string unspaced(std::string text) {
    std::erase(text, ' ');
    return text;
}

TEST(GameMessages, AreTheBytesThatTheGameServerKnows) {
    Service::Lobby::Login_Req login;
    login.dClientVersion = 1;
    login.ePlayerType = 2;
    // 3FF0000000000000 is the double 1.0, and the last 00 says that no optional fields follow.
    EXPECT_EQ(hexOf(login), unspaced("00000000 00000000 00000000 3FF0000000000000 00000002 00000000 00000000 00"));

    FBCommon::Channel::JoinTable_Req join;
    join.strPlayerId = "7";
    join.strGameId = "BLACKJACK";
    join.llTableId = 42;
    // A text is its length in four bytes and then its characters, without an end mark. So "7"
    // becomes 00000001 37.
    EXPECT_EQ(hexOf(join), unspaced("00000001 37 00000009 424C41434B4A41434B 000000000000002A 00"));

    Blackjack::Room::CardsInfo_ hand;
    hand.nSeatId = 3;
    hand.nHandsId = 1;
    hand.lstHandRanking = {15};
    hand.lstCardId = {6, 22};
    // A list is the number of its elements and then the elements. Here {6, 22} gives 00000002
    // 00000006 00000016.
    EXPECT_EQ(hexOf(hand), unspaced("00000003 00000001 00000001 0000000F 00000002 00000006 00000016 00"));

    Blackjack::Room::InitBetting_Ans bet;
    bet.strPlayerId = "abc";
    bet.nBettingSeatId = 2;
    bet.nBettingButton = 132;
    bet.llBetMoney = bet.llTotalBetMoney = 100;
    EXPECT_EQ(hexOf(bet), unspaced("00000000 00000003616263 00000002 00000084 0000000000000064 0000000000000064"
                                   "0000000000000000 0000000000000000 00"));

    FBCommon::Room::GamePlayerInfo_ player;
    player.nUserTableCount = 1;
    player.nStarLevel = 2;
    // Only the end is compared: two optional fields, each with its key and a four-byte number.
    EXPECT_THAT(hexOf(player), EndsWith(unspaced("02 EF42 00000001 3BAA 00000002")));
}

TEST(GameMessages, AreTheBytesThatThePlatformServerKnows) {
    VOZ::HostManager::GetTable_Req lookUp;
    lookUp.needGameServerInfo = true;
    EXPECT_THAT(hexOf(lookUp), EndsWith("01435001"));
    // Texts, lists and objects among the optional fields have their size in bytes between key and
    // value. An empty one still takes 4 bytes for its zero count.
    EXPECT_THAT(hexOf(VOZ::HostManager::GetChannelInfoListAll2_Res()),
                EndsWith(unspaced("03 08CC 00000004 00000000 903C 00000004 00000000 685C 00000004 00000000")));

    VOZ::GDS::Tessaro::GetTaggedList_Req tags;
    tags.userKey.uid = 12345;
    tags.taggedType = 1;
    // The nested userKey brings its own count and its own optional field, an empty text under
    // F1A4. The final 00 is the count of the outer message.
    EXPECT_EQ(hexOf(tags), unspaced("00000000 0000000000003039 01 F1A4 00000004 00000000 00000001 00"));
    EXPECT_THAT(hexOf(VOZ::GDS::Tessaro::GiveGiftToUser_Dlv()), EndsWith(unspaced("01 7EB4 00000004 00000000")));
    EXPECT_THAT(hexOf(GDS::Tessaro::PromotionInfo()), EndsWith(unspaced("01 ADC4 00000004 00000000")));

    GDS::Tessaro::SpecialBonusInfo bonus;
    bonus.isVIP = true;
    EXPECT_THAT(hexOf(bonus), EndsWith("0151E001"));
    GDS::Tessaro::SBDailyBoxInfo box;
    box.rewardBoxCnt = 3;
    EXPECT_THAT(hexOf(box), EndsWith("01214200000003"));

    GDS::Tessaro::UserTutorialInfos tutorials;
    tutorials.userTutorialInfoList.emplace_back().key = "TT_BLACKJACK";
    tutorials.userTutorialInfoList.back().status = 1;
    // The first of the two last zeros ends the list's element, the second ends the message.
    EXPECT_EQ(hexOf(tutorials), unspaced("00000001 0000000C 54545F424C41434B4A41434B 00000001 00 00"));

    GDS::Tessaro::TodayMission::UserInfo mission;
    mission.canSkip = true;
    mission.uid = 5;
    mission.missionKey = 4;
    mission.roundCount = 1;
    // 1'000'000 is 0xF4240 and takes four bytes, unlike the uid and the mission key with eight.
    mission.rewardMoney = 1'000'000;
    EXPECT_EQ(hexOf(mission), unspaced("01 00000000 0000000000000005 0000000000000004 00000001 000F4240 00"));
}

TEST(GameMessages, HidePasswordsAndTheirLength) {
    Service::Room::ChangeRoomInfo_Req lock;
    lock.strPlayerId = "1234";
    lock.strRoomPwd = "5678";
    // Four letters give eight stars, so the text doesn't tell how long the password is.
    EXPECT_EQ(lock.toJsonString(),
              R"({"strPlayerId":"1234","strGameId":"","nRoomId":0,"strRoomTitle":"","strRoomPwd":"********"})");

    Service::Lobby::Login_Req login;
    // Even an empty password shows as eight stars, so one can't see whether there was any.
    for (const char* token : {"", "a game server's token"}) {
        login.strPlayerPwd = token;
        EXPECT_THAT(login.toJsonString(), HasSubstr(R"("strPlayerPwd":"********","dClientVersion":0,)"));
    }
}

TEST(GameMessages, AreReadAsEachOfTheirLowerLayers) {
    // Each pair names the longer message first and then the one whose fields it begins with. The
    // pairs hold references, so the class objects aren't copied.
    const std::pair<const MessageClass&, const MessageClass&> layers[] = {
        {Blackjack::Room::RoomInfo_Noti::s_class, FBCommon::Room::RoomInfo_Noti::s_class},
        {Blackjack::Room::RoomInfo_Noti::s_class, Poker::Room::RoomInfo_Noti::s_class},
        {Blackjack::Room::RoomInfo_Noti::s_class, Service::Room::RoomInfo_Noti::s_class},
        {Blackjack::Room::StartGame_Noti::s_class, Service::Room::StartGame_Noti::s_class},
        {Blackjack::Room::EndGame_Noti::s_class, Service::Room::EndGame_Noti::s_class},
        {FBCommon::Room::EndGame_Noti::s_class, Poker::Room::EndGame_Noti::s_class},
        {FBCommon::Room::EndGame_Noti::s_class, Service::Room::EndGame_Noti::s_class},
        {FBCommon::Room::JoinedPlayerInfo_Noti::s_class, Service::Room::JoinedPlayerInfo_Noti::s_class},
    };
    for (const auto& [upperClass, lowerClass] : layers) {
        const auto upper = filled(upperClass), lower = lowerClass.create();
        ByteStream bytes;
        // Without the optional part the fields of the upper message simply go on where the lower
        // one ends. The lower one stops there and leaves the rest unread.
        upper->SaveWithoutOptional(bytes);
        EXPECT_TRUE(lower->LoadWithoutOptional(bytes)) << lowerClass.msgname;
        std::string lowerFields = lower->toJsonString();
        // Turns the closing brace into a comma, so {"a":1} becomes {"a":1, and can be the
        // beginning of a longer object. This needs an upper message with at least one more field.
        lowerFields.back() = ',';
        EXPECT_THAT(upper->toJsonString(), testing::StartsWith(lowerFields));
    }
    // The table above pairs this class with the one of Service only. This keeps anybody from
    // deriving it from the one of Poker.
    static_assert(!std::derived_from<Blackjack::Room::EndGame_Noti, Poker::Room::EndGame_Noti>);
}

}  // namespace
}  // namespace marovell
