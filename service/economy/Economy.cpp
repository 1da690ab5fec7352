/*
 * Joins the areas at the moments that concern several of them: sign-in, a new day and going broke.
 * arrive() does its steps in one transaction, and catchUp() and rescue() belong in one as well.
 */
#include "service/economy/Economy.h"

#include "service/economy/NoticeText.h"

namespace marovell::economy {
namespace {

constexpr Money smallestBet = 5_K;
constexpr Money rescueMoney = 50_K;

}  // namespace

void Economy::enter(std::int64_t uid) {
    if (players.add(uid)) wallets.book(uid, firstMoney, PayCode::WECOME_PAYCODE);
}

void Economy::arrive(std::int64_t uid) {
    store.transaction([&] {
        enter(uid);
        catchUp(uid);
        tutorial.beginAnew(uid);
        guests.comeBack(uid);
        levels.payOwed(uid);
        missions.collectAll(uid);
    });
}

void Economy::catchUp(std::int64_t uid) {
    // begin() has to come first, because it moves the day that the other areas read. A player
    // without his welcome gets no surprises yet.
    if (days.begin(uid)) {
        top100.closeWeeks(uid);
        if (claims.made(uid, once::welcome)) {
            gifts.surprise(uid);
            buddies.surprise(uid);
            inbox.hearFromTheHouse(uid);
        }
    }
    league.renew(uid);
}

Money Economy::missingToRescue(std::int64_t uid) const {
    const Money money = wallets.money(uid);
    // The stake helps to decide whether he is broke but doesn't lessen the help: 1K in hand and 2K
    // at stake bring 49K.
    return money + openStakes.chips(uid) < smallestBet ? rescueMoney - money : 0;
}

void Economy::rescue(std::int64_t uid) {
    if (const Money missing = missingToRescue(uid)) {
        wallets.pay(uid, missing, PayCode::ADMINRECOVERMONEY_PAYCODE);
        notices.add(uid, noticeText::rescue(rescueMoney));
    }
}

}  // namespace marovell::economy
