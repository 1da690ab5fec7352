/*
 * Exercises what players give one another and what the house gives them for it: gifts and
 * invitations over the social network, coins between buddies, letters and links. Requests go
 * through economy.appRequests first, and the key that comes back is then handed to economy.gifts,
 * to be accepted by the recipient or noted for the sender. Most limits are counted by calendar day
 * or week, so the tests start at Thursday noon and use pass to cross midnight, Monday or an
 * expiry. The sums expected build on the 100K that a new player holds.
 */
#include "service/economy/Bots.h"
#include "service/economy/Economic.h"
#include "service/economy/Situations.h"

namespace marovell {
namespace {

using economy::Gifts;
using economy::Letter;
using economy::Links;
using testing::ElementsAre;
using testing::IsEmpty;

class FriendsTest : public Economic {
protected:
    // A request from Fay, as the social network carries it; tells its key.
    std::string send(Gifts::Kind kind, const std::vector<std::string>& to) {
        return std::to_string(
            economy.appRequests.send({0, people()[0].id, "", Gifts::dataOf(kind), economy.days.now()}, to));
    }
    // The names count down to 1, so two lists share their names: strangers(7) lies wholly within
    // strangers(8).
    static std::vector<std::string> strangers(int count) {
        std::vector<std::string> ids;
        while (count > 0) ids.push_back("stranger " + std::to_string(count--));
        return ids;
    }
    std::pair<std::int64_t, std::int64_t> step() {
        const auto mission = economy.invitations.mission(fay);
        return {mission.val1, mission.val2};
    }

    const std::string oleThere = people()[1].id;
};

TEST_F(FriendsTest, AGiftPaysItsRecipientWithinAWeekAndTwoADayAtMost) {
    // A recipient's key is the request's number, an underscore and his id in the network.
    const auto gift = [&] { return send(Gifts::gift, {oleThere}) + "_" + oleThere; };
    const auto accept = [&](const std::string& key) { return economy.gifts.accept(ole, key); };
    const std::string old = gift();
    // A key is worth nothing to another player, nor if its request was an invitation or went to
    // somebody else; all of these are told as unknown.
    EXPECT_EQ(economy.gifts.accept(ann, old), Gifts::Outcome::unknown);
    EXPECT_EQ(accept(send(Gifts::invitation, {oleThere}) + "_" + oleThere), Gifts::Outcome::unknown);
    EXPECT_EQ(accept(send(Gifts::gift, {people()[2].id}) + "_" + oleThere), Gifts::Outcome::unknown);
    EXPECT_EQ(accept(gift()), Gifts::Outcome::paid);
    EXPECT_EQ(accept(gift()), Gifts::Outcome::paid);
    EXPECT_EQ(accept(gift()), Gifts::Outcome::taken);
    pass(7 * 24h);
    EXPECT_EQ(accept(old), Gifts::Outcome::unknown);
    EXPECT_EQ(accept(gift()), Gifts::Outcome::paid);
    // Three gifts of 3K were paid on top of 100K: two on the first day and one a week later.
    // Sending pays Fay nothing.
    EXPECT_EQ(money(ole), 109_K);
    EXPECT_EQ(money(fay), 100_K);
}

TEST_F(FriendsTest, FriendsWithoutAnAccountSendAGiftNowAndThen) {
    const std::string fayThere = people()[0].id;
    economy.promotions.start(fay);
    EXPECT_THAT(economy.appRequests.waitingFor(fayThere), IsEmpty());
    for (int day = 0; day < 6; ++day) pass(24h);
    const auto gifts = economy.appRequests.waitingFor(fayThere);
    // The number is left to chance, so just a range is checked.
    EXPECT_THAT(gifts.size(), testing::AllOf(testing::Gt(3), testing::Lt(30)));
    for (const AppRequest& gift : gifts) {
        EXPECT_NE(gift.sender, oleThere);
        // At least four gifts are paid here on one day, so gifts from different friends don't
        // share the limit of two that a single sender's gifts meet.
        EXPECT_EQ(economy.gifts.accept(fay, gift.keyFor(fayThere)), Gifts::Outcome::paid);
    }

    economy::Situations::stage(economy, ole, "gifts-200");
    for (const AppRequest& gift : economy.appRequests.waitingFor(oleThere)) {
        economy.gifts.accept(ole, gift.keyFor(oleThere));
    }
    // 200 gifts of 3K make the 600K above the first 100K.
    EXPECT_EQ(money(ole), 700_K);
}

TEST_F(FriendsTest, OnlyWhatTheNetworkCarriedCountsAsSent) {
    const std::string key = send(Gifts::gift, {oleThere});
    // Neither another player's request nor a number that Fay never got from the network may be
    // noted.
    economy.gifts.noteSent(ole, key);
    economy.gifts.noteSent(fay, "77");
    EXPECT_THAT(economy.gifts.giftedToday(ole), IsEmpty());
    economy.gifts.noteSent(fay, key);
    EXPECT_THAT(economy.gifts.giftedToday(fay), ElementsAre(oleThere));
    // Twelve hours from noon reach midnight: today's list starts empty, while the time of the last
    // sending is kept.
    pass(12h);
    EXPECT_THAT(economy.gifts.giftedToday(fay), IsEmpty());
    EXPECT_EQ(economy.gifts.lastSent(fay, Gifts::gift, oleThere), economy.days.now() - 12 * 3600);
}

TEST_F(FriendsTest, InvitationsClimbTheWeeksSteps) {
    economy.gifts.noteSent(fay, send(Gifts::invitation, strangers(7)));
    economy.gifts.noteSent(fay, send(Gifts::invitation, strangers(8)));
    // A friend counts once a day, so the 7 and 8 names make eight: the first step takes five, and
    // three are left for the second.
    EXPECT_THAT(step(), testing::Pair(2, 3));
    EXPECT_EQ(money(fay), 150_K);
    pass(24h);
    economy.gifts.noteSent(fay, send(Gifts::invitation, strangers(167)));
    EXPECT_THAT(step(), testing::Pair(5, 0));
    EXPECT_EQ(money(fay), 400_K);
    EXPECT_EQ(tickets(fay), 1);
    // From Friday to Monday, where a new week begins again at the first step.
    pass(3 * 24h);
    EXPECT_THAT(step(), testing::Pair(1, 0));

    pass(-48h);  // the clock goes back, and makes nobody wait the longer for it
    economy.gifts.noteSent(fay, send(Gifts::invitation, strangers(1)));
    economy.gifts.noteSent(fay, send(Gifts::invitation, strangers(1)));
    // Back on Saturday the new week's step is kept, and the same stranger invited twice counts
    // once.
    EXPECT_THAT(step(), testing::Pair(1, 1));
}

TEST_F(FriendsTest, BuddiesSendCoinsOnceADayWhichWaitAWeek) {
    EXPECT_THROW(economy.buddies.tag(ann, ann), Refused);
    economy.buddies.tag(ann, fay);
    // Coins need a tag from both sides; Ann's alone isn't enough.
    EXPECT_THROW(economy.buddies.sendCoins(ann, fay), Refused);
    economy.buddies.tag(fay, ann);
    const Letter first = economy.buddies.sendCoins(ann, fay);
    EXPECT_THROW(economy.buddies.sendCoins(ann, fay), Refused);
    pass(24h);
    const Letter second = economy.buddies.sendCoins(ann, fay);
    // The first letter is now seven days old and gone, the second is six days old and can still be
    // taken, though by nobody but Fay.
    pass(6 * 24h);
    EXPECT_FALSE(economy.inbox.take(fay, Letter::coins, first.number));
    EXPECT_FALSE(economy.inbox.take(ole, Letter::coins, second.number));
    EXPECT_TRUE(economy.inbox.take(fay, Letter::coins, second.number));
    EXPECT_EQ(money(fay), 103_K);

    economy.buddies.untag(fay, ann);
    // Ann has not untagged Fay, yet she is gone from Fay's list: one side's untag ends it for
    // both.
    EXPECT_THAT(economy.buddies.whoTagged(fay), IsEmpty());
}

TEST_F(FriendsTest, NobodyLivesOnTheCoinsOfHisOwnGuests) {
    // Every call opens a fresh guest, so the limit of one sending a day to the same buddy can't be
    // what refuses the twenty-first.
    const auto sendFromGuest = [this] {
        const std::int64_t guest = arrive();
        economy.buddies.tag(guest, ann);
        economy.buddies.tag(ann, guest);
        economy.buddies.sendCoins(guest, ann);
    };
    for (int guest = 0; guest < 20; ++guest) sendFromGuest();
    EXPECT_THROW(sendFromGuest(), Refused);
    EXPECT_EQ(economy.inbox.letters(ann).size(), 20U);
    pass(12h);
    EXPECT_NO_THROW(sendFromGuest());
}

TEST_F(FriendsTest, TheHouseWritesInTheLanguageInWhichHeReads) {
    economy.inbox.hearFromTheHouse(ann, 3);
    for (const auto& [language, greeting] :
         {std::pair{"fr", "Bonne chance"}, {"en", "Good luck"}, {"xx", "Good luck"}}) {
        // The letter was written before the language changes, so its text has to be made when it
        // is read; an unknown language falls back to English.
        economy.players.setLanguage(ann, language);
        EXPECT_THAT(economy.inbox.letters(ann).back().text, testing::HasSubstr(greeting)) << language;
    }
}

TEST_F(FriendsTest, BotsWithWhomHeHasSatAskAndAnswerHisCoins) {
    economy.promotions.start(ann);
    const std::int64_t bot = economy::Bot::firstUid + 7;
    for (int day = 0; day < 10; ++day, pass(24h)) {
        // Another bot sits with her each day, ten in all, of which three may be waiting for an
        // answer.
        for (int hand = 0; hand < 60; ++hand) economy.reports.handSettled(ann, {.channel = 100, .bots = {bot + day}});
    }
    ASSERT_EQ(economy.buddies.whoTagged(ann).size(), 3) << "more would only pile up";
    const std::int64_t buddy = economy.buddies.whoTagged(ann).front();
    economy.buddies.tag(ann, buddy);
    economy.buddies.sendCoins(ann, buddy);
    pass(24h);
    const auto letters = economy.inbox.letters(ann);
    EXPECT_EQ(std::ranges::count(letters, buddy, &Letter::from), 1);
}

TEST_F(FriendsTest, ALinkPaysOthersOnceAndFiveADay) {
    const std::string token = economy.links.make(fay);
    EXPECT_THAT(token, testing::MatchesRegex("[0-9]+"));
    EXPECT_EQ(economy.links.claim(ann, "1"), Links::unknown);
    EXPECT_EQ(economy.links.claim(fay, token), Links::own);
    EXPECT_EQ(economy.links.claim(ann, token), Links::paid);
    // With the link above these make five paid today, 50K in sum, and the next one is refused.
    for (int more = 0; more < 4; ++more) economy.links.claim(ann, economy.links.make(ole));
    EXPECT_EQ(economy.links.claim(ann, economy.links.make(ole)), Links::enoughToday);
    pass(8 * 24h);
    // An earlier claim is told before the expiry: the same old token is claimedBefore for Ann and
    // expired for Ole.
    EXPECT_EQ(economy.links.claim(ann, token), Links::claimedBefore);
    EXPECT_EQ(economy.links.claim(ole, token), Links::expired);
    EXPECT_EQ(money(ann), 150_K);

    const auto posts = economy.links.fanPosts();
    EXPECT_EQ(economy.links.claim(ole, posts.front().token), Links::paid);
    EXPECT_EQ(economy.links.claim(ole, posts.front().token), Links::claimedBefore);
    EXPECT_EQ(economy.links.claim(ole, posts.back().token), Links::expired);

    // The staged token 100 + n must give the outcome numbered n, so the order of the outcomes
    // matters here. Staging again has to wipe the earlier claims, or the second run would differ
    // from the first.
    for (int run = 0; run < 4; ++run) {
        economy::Situations::stage(economy, ann, "links");
        for (int state = 0; state <= 4; ++state) {
            EXPECT_EQ(economy.links.claim(ann, std::to_string(100 + state)), state);
        }
    }
}

}  // namespace

}  // namespace marovell
