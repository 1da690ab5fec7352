/*
 * Talks to the practice service over simulated connections, as players' clients do, and compares
 * what comes back with the service's own books. A test mostly opens an account, signs a client in,
 * then either asks for an answer or stirs the economy directly and hears the push that follows.
 * Asking and hearing forget the message kept before and take the next of the wanted class, so a
 * push has to be heard before another wait lets it pass. Noting a class instead gathers its
 * messages for later. Simulated time moves while a client waits or a test advances the loop, so
 * effects without an answer need an explicit advance.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "GLSServer/GMS_ServerListEx_Ans.h"
#include "GLSServer/GMS_ServerListEx_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Res.h"
#include "VOZ/Common/AliveCheck_Req.h"
#include "VOZ/Common/AliveCheck_Res.h"
#include "VOZ/Common/BanishUser_Ntf.h"
#include "VOZ/Common/GetUTCTime_Req.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/Common/Ping_Ntf.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Res.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Res.h"
#include "VOZ/GDS/Tessaro/SetWebAccessTime_Dlv.h"
#include "VOZ/UserManager/GetItemInfoList_Req.h"
#include "VOZ/UserManager/GetItemInfoList_Res.h"
#include "VOZ/UserManager/OnUpdateSBKeyInfo_Noti.h"
#include "VOZ/UserManager/OnUpdateUserLevelExp_Noti.h"
#include "VOZ/UserManager/OnUptateUserPot_Noti.h"
#include "service/Served.h"

namespace marovell {
namespace {

using namespace GLSServer;
using namespace VOZ::Auth;
using namespace VOZ::Common;
using namespace VOZ::GDS::Tessaro;
using namespace VOZ::UserManager;
using testing::HasSubstr;

// What a sign-in yields when the connection or one of the answers does not come. It differs from
// 0, which is an answer without an error.
constexpr std::optional<int> noAnswer = std::nullopt;

// The balance a fresh account starts with; expected sums are written relative to it.
constexpr Money firstMoney = economy::Economy::firstMoney;

using MessagesTest = Served;

TEST_F(MessagesTest, LeadsAPlayerFromTheServerListToHisRecords) {
    const Account account = open();
    ASSERT_TRUE(m_ann.connect(m_service->serverList().port()));
    GMS_ServerListEx_Req wanted;
    wanted.nMaxServer = 1;
    wanted.nKind = 1501;
    const auto list = m_ann.ask<GMS_ServerListEx_Ans>(wanted);
    ASSERT_EQ(list->sv_list.size(), 1);
    // The port in the list is the one that signing in connects to, so a client can get from the
    // list to the platform without knowing more.
    EXPECT_EQ(list->sv_list[0].nPort, m_service->platform().port());
    EXPECT_EQ(list->sv_list[0].nKind, 1501);

    EXPECT_EQ(signIn(m_ann, account), 0);
    // Nothing answers this message. The empty log at the end shows that it was not skipped as
    // unknown, since skipping leaves a line there.
    m_ann.connector->Send(SetWebAccessTime_Dlv());
    const auto master = m_ann.ask<GetGameUserMaster_Res>(GetGameUserMaster_Req());
    EXPECT_EQ(master->gameUserMaster.userId.userKey.uid, account.uid);
    EXPECT_EQ(master->gameUserMaster.userId.accountSite, 2);
    EXPECT_FALSE(master->gameUserMaster.userId.name.empty());

    GetGameUserAssetInfo_Req wantsAssets;
    // A number other than the default, so that finding it in the answer proves that it was copied
    // from the request.
    wantsAssets.seqKey = 9;
    const auto assets = m_ann.ask<GetGameUserAssetInfo_Res>(wantsAssets);
    EXPECT_EQ(assets->seqKey, 9);
    EXPECT_EQ(assets->errorCode, 0);
    EXPECT_GT(assets->gameUserAssetInfo.totalMoney, 0);
    EXPECT_EQ(assets->gameUserAssetInfo.level, 1);
    EXPECT_GT(assets->gameUserAssetInfo.maxLevelExp, assets->gameUserAssetInfo.exp);
    EXPECT_EQ(m_log, "");
}

TEST_F(MessagesTest, BelievesOnlyWhatATokenProves) {
    const Account ann = open(), bob = open();
    const std::string token = tokenFor(ann);
    // Three proofs that must fail: an invented token, the account's own token in place of the one
    // from tokenFor, and a genuine token with another player's uid. Comparing with 0 for
    // inequality also passes when no answer comes at all.
    EXPECT_NE(m_ann.signIn(*m_service, ann.uid, "guessed"), 0);
    EXPECT_NE(m_ann.signIn(*m_service, ann.uid, ann.token), 0);
    EXPECT_NE(m_ann.signIn(*m_service, bob.uid, token), 0);
    // Connected but not signed in: the request still gets an answer, and that answer carries an
    // error.
    ASSERT_TRUE(m_ann.connect(m_service->platform().port()));
    EXPECT_NE(m_ann.ask<GetGameUserAssetInfo_Res>(GetGameUserAssetInfo_Req())->errorCode, 0);
    EXPECT_EQ(m_ann.signIn(*m_service, ann.uid, token), 0);

    ASSERT_EQ(signIn(m_bob, bob), 0);
    GetGameUserAssetInfo_Req asksForBob;
    asksForBob.userKey.uid = bob.uid;
    // Makes the two balances differ. Without it the last check could not tell whether Ann was
    // shown her own money or Bob's.
    economy().wallets.pay(bob.uid, 500, "CF1121000003");
    EXPECT_EQ(money(m_bob), firstMoney + 500);
    // The request names Bob but travels over Ann's connection, and the player proven on the
    // connection decides whose assets are shown.
    EXPECT_EQ(m_ann.ask<GetGameUserAssetInfo_Res>(asksForBob)->gameUserAssetInfo.totalMoney, firstMoney);
}

TEST_F(MessagesTest, BanishesTheOlderSessionOfAPlayer) {
    const Account account = open();
    ASSERT_EQ(signIn(m_ann, account), 0);
    const std::string token = tokenFor(account);
    // Keeps the type of the banishment. It is registered before the second sign-in, because that
    // is what sends the notice.
    struct Model : Owner {
        void onBanished(const BanishUser_Ntf& banishment) { banishType = banishment.banishType; }
        int banishType = 0;
    } model;
    m_ann.connector->AddDispatcherFuncEx(model, &Model::onBanished);
    ASSERT_EQ(m_bob.signIn(*m_service, account.uid, token), 0);
    // Bob's sign-in returns as soon as his answer is there; the extra second lets the notice and
    // the closing reach Ann.
    m_world.loop.advance(1s);
    EXPECT_EQ(model.banishType, 1);
    EXPECT_TRUE(m_ann.closed);
    EXPECT_EQ(money(m_bob), firstMoney);

    // A payment after the banishment shows that pushes go to the session that took over.
    economy().wallets.pay(account.uid, -1, "CF1121000003");
    EXPECT_TRUE(m_bob.hear<OnUptateUserPot_Noti>());
}

TEST_F(MessagesTest, TellsPlayersWhatHappensToTheirBelongings) {
    const Account account = open();
    ASSERT_EQ(signIn(m_ann, account), 0);

    // Each change is heard before the next is made, because a later wait for another class would
    // let this push go by unseen.
    economy().wallets.pay(account.uid, 700, "CF1121000010");
    const auto paid = m_ann.hear<OnUptateUserPot_Noti>()->notiInfo;
    EXPECT_EQ(paid.addTotalPotMoney, 700);
    EXPECT_EQ(paid.totPotMoney, firstMoney + 700);
    ASSERT_EQ(paid.infoList.smallInfoList.size(), 1);
    EXPECT_EQ(paid.infoList.smallInfoList[0].addMoney, 700);
    EXPECT_EQ(paid.infoList.smallInfoList[0].payCode, "CF1121000010");

    // From level 1, 350 points lead two levels up to level 3, which spans 300 to 600.
    economy().levels.gain(account.uid, 350);
    const auto learnt = m_ann.hear<OnUpdateUserLevelExp_Noti>()->notiInfo.info;
    EXPECT_EQ(learnt.level, 3);
    EXPECT_EQ(learnt.addLevel, 2);
    EXPECT_EQ(learnt.minLevelExp, 300);
    EXPECT_EQ(learnt.maxLevelExp, 600);

    economy().belongings.giveKey(account.uid);
    EXPECT_EQ(m_ann.hear<OnUpdateSBKeyInfo_Noti>()->notiInfo.result.currentCnt, 1);
}

TEST_F(MessagesTest, NobodyPaysMoreThanHeHas) {
    const Account account = open();
    ASSERT_EQ(signIn(m_ann, account), 0);
    // Amounts are signed, a negative one taking chips away; the result tells whether the payment
    // was booked.
    const auto pay = [&](Money amount) { return economy().wallets.pay(account.uid, amount, "CF3111000015"); };
    EXPECT_FALSE(pay(-firstMoney - 1));
    // The largest amount cannot be added to a balance above zero without overflowing, so it has to
    // be refused before the sum is formed.
    EXPECT_FALSE(pay(std::numeric_limits<Money>::max()));
    // Taking exactly what is there is allowed and leaves zero, after which even one chip is too
    // much.
    EXPECT_TRUE(pay(-firstMoney));
    EXPECT_FALSE(pay(-1));
    // The first money counts as a payment too: firstMoney and -firstMoney add up to 0, and the
    // three refused payments left no trace in the sum.
    EXPECT_EQ(economy().wallets.sumOfPayments(account.uid), 0);
}

TEST_F(MessagesTest, KeepsPlayersFromOneRunToTheNext) {
    const Account account = open();
    const std::string token = tokenFor(account);
    ASSERT_EQ(m_ann.signIn(*m_service, account.uid, token), 0);
    economy().wallets.pay(account.uid, 300, "CF1121000010");
    // Ends the first run; the second that follows gives the client time to notice that its
    // connection is closed.
    m_service->dispose();
    m_world.loop.advance(1s);
    EXPECT_TRUE(m_ann.closed);

    // The new run starts while m_service still holds the old one, which is why that was disposed
    // of before. The token comes from the first run and must be accepted by the second.
    m_service = start();
    ASSERT_EQ(m_ann.signIn(*m_service, account.uid, token), 0);
    EXPECT_EQ(money(m_ann), firstMoney + 300);
}

TEST_F(MessagesTest, AConnectionLostHalfwayLeavesNothingBehind) {
    const Account account = open();
    const std::string token = tokenFor(account);
    ASSERT_TRUE(m_ann.connect(m_service->platform().port()));
    Auth_Req proof;
    proof.uid = account.uid;
    proof.accessToken = token;
    m_ann.connector->Send(proof);
    // Cuts the line right after sending, with no turn of the loop in between, so the proof is
    // still under way.
    m_ann.world.network.cut();
    m_world.loop.advance(1s);
    EXPECT_TRUE(m_ann.closed);
    EXPECT_TRUE(m_service->platform().sessions().empty());

    // The cut ends the existing connection but does not prevent a new one, and the token is still
    // good for it.
    EXPECT_EQ(m_ann.signIn(*m_service, account.uid, token), 0);
    EXPECT_EQ(money(m_ann), firstMoney);
}

TEST_F(MessagesTest, SkipsWhatItDoesNotKnowAndEndsOnlyAMalformedConnection) {
    const Account account = open();
    ASSERT_EQ(signIn(m_ann, account), 0);
    for (int time = 0; time < 3; ++time) m_ann.connector->Send(Ping_Ntf());
    // Asking for the money makes the client wait until the service has worked through the three
    // messages sent before it, so the log can be read next.
    EXPECT_EQ(money(m_ann), firstMoney);
    // Three unknown messages of one class leave a single line.
    EXPECT_EQ(m_log, "skipped VOZ::Common::Ping_Ntf\n");

    m_log.clear();
    // The sockets below are used directly and not through the client, so its world has to be made
    // the current one here.
    const WorldScope scope(m_bob.world);
    // Gets its full size first, because the header is written into the string's own storage. The
    // header announces a body of one byte, and the "?" added below supplies it: complete by its
    // length, but too little for the fields of an Auth_Req.
    std::string cutShort(PacketHeader::packet_header_len, 0);
    PacketHeader{.bodylength = 1, .msgid = Auth_Req::msgid}.WriteStream(
        {reinterpret_cast<std::uint8_t*>(cutShort.data()), cutShort.size()});
    // The length is given because the literal contains zero bytes, at the first of which a string
    // made from the bare pointer would end.
    const std::string tooLong("KIV\x82\0\x01\0\x01\0\0\0\0", 12);
    for (const std::string& data : {std::string("GET / HTTP/1.1\r\n\r\n"), tooLong, cutShort + "?"}) {
        Socket socket;
        bool closed = false;
        socket.onClosed = {m_bob, [&] { closed = true; }};
        socket.onConnected = {m_bob, [&] { socket.write(bytesOf(data)); }};
        socket.connect("service", m_service->platform().port());
        m_world.loop.advance(1s);
        EXPECT_TRUE(closed) << m_log;
        // Takes the log and empties it in one step, so that each round is judged by its own line.
        EXPECT_THAT(std::exchange(m_log, {}), HasSubstr("malformed"));
    }
    // Ann was connected all along; the malformed connections beside hers did not disturb her
    // session.
    EXPECT_EQ(money(m_ann), firstMoney);
}

TEST_F(MessagesTest, PlaysScenesOnChosenMessages) {
    const Account account = open();
    // The scene is set before signing in, so that it is in force for the messages of the sign-in
    // itself.
    const auto signInWith = [&](const std::string& scene) {
        m_service->play(scene);
        return signIn(m_ann, account);
    };
    EXPECT_EQ(signInWith("Auth_Req:refused"), 1);
    EXPECT_EQ(signInWith("Auth_Req:error"), 500);
    EXPECT_EQ(signInWith("connected"), 786695);
    // The session request comes before the proof; with its answer missing the sign-in gives up
    // there and has no error code to tell.
    EXPECT_EQ(signInWith("InitSession_Req:lost"), noAnswer);
    EXPECT_TRUE(m_ann.closed);

    // Scenes reach the server list as well, which is a connection of its own beside the
    // platform's.
    m_service->play("GMS_ServerListEx_Req:refused");
    ASSERT_TRUE(m_ann.connect(m_service->serverList().port()));
    EXPECT_EQ(m_ann.ask<GMS_ServerListEx_Ans>(GMS_ServerListEx_Req())->nLastError, 1);

    std::string errors;
    // A malformed answer neither arrives nor closes the connection, so the error reported to the
    // loop is the sign of it that can be checked.
    m_world.loop.onError = [&](std::string_view error) { errors += error; };
    EXPECT_EQ(signInWith("Auth_Req:malformed"), noAnswer);
    EXPECT_FALSE(m_ann.closed);
    EXPECT_NE(errors, "");

    EXPECT_EQ(signInWith("normal"), 0);
    m_service->play("GetGameUserAssetInfo_Req:slow");
    // The held answer comes later than money is ready to wait, which then gives -1. It is merely
    // late, and hearing with more patience still receives it.
    EXPECT_EQ(money(m_ann), -1);
    EXPECT_TRUE(m_ann.hear<GetGameUserAssetInfo_Res>(5s));
}

TEST_F(MessagesTest, LetsNoMessageOvertakeOneThatASceneHoldsBack) {
    ASSERT_EQ(signIn(m_ann, open()), 0);
    // Both classes go into the same list, so their order of arrival can be compared.
    m_ann.note(GetGameUserAssetInfo_Res());
    m_ann.note(GetUTCTime_Res());
    m_service->play("GetGameUserAssetInfo_Req:slow");
    // Turns that take time let the held answer fall due in the same turn in which a newer request
    // arrives, the case in which the order could be reversed.
    m_world.loop.turnTakes = 100ms;
    m_ann.connector->Send(GetGameUserAssetInfo_Req());
    m_world.loop.advance(50ms);
    // Sixty steps of 100ms make 6s, which outlasts the delay of the scene.
    for (int i = 0; i < 60; ++i) {
        m_ann.connector->Send(GetUTCTime_Req());
        m_world.loop.advance(100ms);  // one of these turns has both its time and a newer message
    }
    // Sixty times and one asset answer. That answer was asked for first and must come first,
    // however long it was held back.
    ASSERT_EQ(m_ann.noted.size(), 61);
    EXPECT_EQ(m_ann.notesOf<GetGameUserAssetInfo_Res>().size(), 1);
    EXPECT_EQ(m_ann.noted.front()->GetMessageID(), GetGameUserAssetInfo_Res().GetMessageID());
}

TEST_F(MessagesTest, BooksARequestWhoseAnswerIsLostButNoneThatIsUnheard) {
    const Account account = open();
    // The account is shared by both rounds, so the one that books nothing has to come first. An
    // unheard request leaves the balance alone; a lost answer leaves the 20_K booked.
    for (const auto& [scene, money] : {std::pair("unheard", firstMoney), {"lost", firstMoney + 20_K}}) {
        ASSERT_EQ(signIn(m_ann, account), 0);
        m_service->play(std::string("GetSpecialBonusPrizeInfo_Req:") + scene);
        EXPECT_FALSE(m_ann.ask<GetSpecialBonusPrizeInfo_Res>(GetSpecialBonusPrizeInfo_Req()));
        EXPECT_TRUE(m_ann.closed);
        // Read from the wallets, since the connection is closed by now.
        EXPECT_EQ(economy().wallets.money(account.uid), money) << scene;
    }
}

TEST_F(MessagesTest, ProbesClientsAndLeavesSilentOnes) {
    ASSERT_EQ(signIn(m_ann, open()), 0);
    ASSERT_EQ(signIn(m_bob, open()), 0);
    // Answers each probe by returning its tick. Ann gets one of these and Bob does not, which is
    // the whole difference between them.
    struct Echo : Owner {
        explicit Echo(CommonConnector& client) : connector(client) {
            connector.AddDispatcherFuncEx(*this, &Echo::onAliveCheck);
        }
        void onAliveCheck(const AliveCheck_Req& probe) {
            AliveCheck_Res echo;
            echo.tick = probe.tick;
            connector.Send(echo);
        }
        CommonConnector& connector;
    } echo(*m_ann.connector);

    // 40ms on the way out and 40ms back make the 80 that the service reports.
    m_ann.world.network.weather().delay = 40ms;
    EXPECT_EQ(m_ann.hear<Ping_Ntf>(30s)->ping, 80);
    m_world.loop.advance(10min);
    EXPECT_FALSE(m_ann.closed);
    EXPECT_TRUE(m_bob.closed);
}

TEST_F(MessagesTest, PlayersWearOnlyTheAvatarsThatTheyOwn) {
    const Account account = open();
    ASSERT_EQ(signIn(m_ann, account), 0);
    economy().belongings.give(account.uid, "i_avatar_default_7");
    const auto items = m_ann.ask<GetItemInfoList_Res>(GetItemInfoList_Req());
    ASSERT_EQ(items->result.itemInfoList.size(), 1);
    EXPECT_EQ(items->result.itemInfoList[0].itemId, "i_avatar_default_7");
    EXPECT_EQ(items->result.itemInfoList[0].curCnt, 1);

    // Chooses an avatar, then reads the entry back. The answer must name what is really worn, also
    // after a refusal, and be free of errors exactly when that is what was chosen.
    const auto choose = [&](const std::string& avatar) {
        SetUserConfigEntry_Req choice;
        choice.value = avatar;
        const auto answer = m_ann.ask<SetUserConfigEntry_Res>(choice);
        const std::string worn = m_ann.ask<GetUserConfigEntry_Res>(GetUserConfigEntry_Req())->result.value;
        EXPECT_EQ(answer->value, worn);
        EXPECT_EQ(answer->errorCode == 0, worn == avatar);
        return worn;
    };
    EXPECT_EQ(choose("p_avatar_default_7"), "p_avatar_default_7");
    // The item for 8 was never given, so the choice is refused and 7 stays on.
    EXPECT_EQ(choose("p_avatar_default_8"), "p_avatar_default_7");
    EXPECT_EQ(choose(""), "");
}

TEST_F(MessagesTest, ShowsPlayersToEachOther) {
    // Bob is opened with a social id, and his name comes from that person. His account site is 1,
    // where an account opened without such an id has 2.
    const Account ann = open(), bob = open(people().front().id);
    ASSERT_EQ(signIn(m_ann, ann), 0);
    ASSERT_EQ(signIn(m_bob, bob), 0);
    GetUserProfileInfo_Req request;
    request.seqKey = 12;
    request.targetUserKey.uid = bob.uid;
    const auto profile = m_ann.ask<GetUserProfileInfo_Res>(request);
    EXPECT_EQ(profile->seqKey, 12);
    const auto& userId = profile->profile.gameUserEx.basicGameInfo.userId;
    EXPECT_EQ(userId.userKey.uid, bob.uid);
    EXPECT_EQ(userId.name, people().front().name);
    EXPECT_EQ(userId.accountSite, 1);
    EXPECT_EQ(profile->profile.gameUserEx.gameUserInfoExs.gameUserInfoExList.at(0).gameId, "BLACKJACK");

    // No account has this uid; the answer comes all the same, with an error.
    request.targetUserKey.uid = 12345;
    EXPECT_NE(m_ann.ask<GetUserProfileInfo_Res>(request)->errorCode, 0);
}

TEST_F(MessagesTest, GivesTheTimeAndATokenForTheGameServer) {
    const Account account = open();
    ASSERT_EQ(signIn(m_ann, account), 0);
    // Sets the start so that start plus time already elapsed gives 1'500'000'000 seconds, which is
    // 14 July 2017, 02:40:00 UTC.
    m_world.loop.startDate = 1'500'000'000s - m_world.loop.now();
    const auto time = m_ann.ask<GetUTCTime_Res>(GetUTCTime_Req());
    EXPECT_EQ(time->currentUTCTimeTick, 1'500'000'000);
    const Time& date = time->currentUTCTime;
    // The extra parentheses keep the commas in the braces from being read as separate macro
    // arguments.
    EXPECT_THAT((std::vector{date.year, date.month, date.day, date.hour, date.mininute, date.second}),
                testing::ElementsAre(2017, 7, 14, 2, 40, 0));

    // The token handed out on the platform must lead the game side back to the same player, whose
    // uid it knows as text.
    const std::string token = m_ann.ask<GetHurnAccessToken_Res>(GetHurnAccessToken_Req())->accessToken;
    EXPECT_EQ(m_service->gameSessions().holder(token), std::to_string(account.uid));
}

}  // namespace
}  // namespace marovell
