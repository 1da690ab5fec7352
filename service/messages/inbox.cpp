/*
 * Lists the letters that wait for a player and hands out what they hold. listLetters sorts them by
 * kind into separate lists, and the key that a row carries there, the letter's number or for a
 * league prize the uid of the game, is what the client sends back to take it. The take functions
 * for letters pass that key with the kind to economy.inbox.take and fill in the prize if it
 * returns something. Gifts take another path: takeGifts goes through a list of keys and lets
 * economy.gifts decide about each.
 */
#include "VOZ/GDS/Tessaro/AcceptCoin_Req.h"
#include "VOZ/GDS/Tessaro/AcceptCoin_Res.h"
#include "VOZ/GDS/Tessaro/AcceptGiftList_Req.h"
#include "VOZ/GDS/Tessaro/AcceptGiftList_Res.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Req.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Res.h"
#include "VOZ/GDS/Tessaro/AcceptUserInboxMessage_Req.h"
#include "VOZ/GDS/Tessaro/AcceptUserInboxMessage_Res.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Req.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {

namespace {

using namespace VOZ::GDS::Tessaro;
using economy::Gifts;
using economy::Letter;

// The error code in a single gift's result when Gifts::accept reports it as taken, which tells it
// apart from a key that is unknown.
constexpr int giftTaken = 787061;

GDS::Tessaro::UserInboxMessageInfo noticeOf(std::int64_t uid, const Letter& letter) {
    GDS::Tessaro::UserInboxMessageInfo info;
    info.messageUid = letter.number;
    info.senderUserId.name = "Marovell";
    info.receiverUid = uid;
    info.messageKey = letter.key;
    info.message = letter.text;
    info.expireDate = letter.date + Letter::keptFor;
    return info;
}

// In a league prize letter.from is the uid of the league game, and LeagueGame::of gets the tier
// from it. The client sends gameUid back to takeLeaguePrize, so this must stay the uid by which
// the inbox finds the letter.
GDS::Tessaro::InboxTournamentResultNoti leaguePrizeOf(const Letter& letter) {
    GDS::Tessaro::InboxTournamentResultNoti info;
    info.gameUid = letter.from;
    info.tournamentNo = economy::LeagueGame::of(letter.from).standing.tier;
    info.prizeMoney = letter.amount;
    info.rank = letter.rank;
    info.totPlayerCnt = economy::LeagueGame::size;
    return info;
}

GDS::Tessaro::SendCoinInfo coinsOf(const economy::Profile& sender, const Letter& letter) {
    GDS::Tessaro::SendCoinInfo info;
    info.sendCoinRequestKey = letter.number;
    info.senderUserId = userIdOf(sender);
    info.sendMoney = letter.amount;
    info.regDate = letter.date;
    return info;
}

GetCoinMessageList_Res listLetters(PracticeService& service, std::int64_t uid, const GetCoinMessageList_Req&) {
    economy::Economy& economy = service.economy();
    GetCoinMessageList_Res answer;
    auto& lists = answer.coinList;
    for (const Letter& letter : economy.inbox.letters(uid)) {
        if (letter.kind == Letter::notice) lists.userInboxMessageInfoList.push_back(noticeOf(uid, letter));
        if (letter.kind == Letter::leaguePrize) lists.tournamentNotiList.push_back(leaguePrizeOf(letter));
        if (letter.kind == Letter::coins) {
            // Here letter.from is the uid of the player who sent the coins, so his profile can be
            // looked up by it.
            lists.coinInfoList.push_back(coinsOf(economy.profiles.get(letter.from), letter));
        }
    }
    lists.myLastSendGiftFbidList = economy.gifts.giftedToday(uid);
    lists.currentDate = economy.days.now();
    return answer;
}

// A letter that is gone is answered without an error and with nothing in it, so that its row goes.

AcceptUserInboxMessage_Res takeNotice(PracticeService& service, std::int64_t uid,
                                      const AcceptUserInboxMessage_Req& request) {
    AcceptUserInboxMessage_Res answer;
    if (const auto taken = service.economy().inbox.take(uid, Letter::notice, request.messageUid.bits())) {
        // The list gets exactly one entry: the item that came with the letter, or else its chips
        // in the form of an item. With an amount of 500 and no item, that is an entry with a count
        // of 500.
        answer.result.info = noticeOf(uid, taken->letter);
        answer.result.itemResult.itemInfoList = {taken->item ? itemInfoOf(*taken->item)
                                                             : chipsAsItem(taken->letter.amount)};
    }
    // This stands after the branch because noticeOf replaces the whole of info, and outside it
    // because the client needs the key to find its row even when nothing was taken.
    answer.messageUid = answer.result.messageUid = answer.result.info.messageUid = request.messageUid;
    return answer;
}

AcceptSlotTournamentPrize_Res takeLeaguePrize(PracticeService& service, std::int64_t uid,
                                              const AcceptSlotTournamentPrize_Req& request) {
    AcceptSlotTournamentPrize_Res answer;
    answer.gameUid = request.gameUid;
    // The key is the uid of the game here, not the number of the letter. If take returns nothing,
    // prizeMoney keeps its default.
    if (const auto taken = service.economy().inbox.take(uid, Letter::leaguePrize, request.gameUid.bits())) {
        answer.result.prizeMoney = taken->letter.amount;
    }
    return answer;
}

AcceptCoin_Res takeCoins(PracticeService& service, std::int64_t uid, const AcceptCoin_Req& request) {
    AcceptCoin_Res answer;
    // The key is echoed in the answer and in its result before the letter is looked for, so both
    // are set whether or not there are coins to take.
    answer.sendCoinRequestKey = answer.result.sendCoinRequestKey = request.sendCoinRequestKey;
    if (const auto taken = service.economy().inbox.take(uid, Letter::coins, request.sendCoinRequestKey.bits())) {
        answer.result.sendMoney = taken->letter.amount;
    }
    return answer;
}

// Turns the outcome of one gift into its own result. Money is stated only if the gift was paid
// just now; the other two outcomes set an error code in this result and do not throw, so the rest
// of the list still gets its turn.
GDS::Tessaro::AcceptGiftResult takeGift(Gifts& gifts, std::int64_t uid, const std::string& key) {
    const Gifts::Outcome outcome = gifts.accept(uid, key);
    GDS::Tessaro::AcceptGiftResult result;
    result.fullRequestKey = key;
    result.giftType = Gifts::gift;
    if (outcome == Gifts::Outcome::paid) result.giftMoney = Gifts::value;
    if (outcome == Gifts::Outcome::taken) result.errorCode = giftTaken;
    if (outcome == Gifts::Outcome::unknown) result.errorCode = int(Refusal::unknownAccount);
    return result;
}

AcceptGiftList_Res takeGifts(PracticeService& service, std::int64_t uid, const AcceptGiftList_Req& request) {
    AcceptGiftList_Res answer;
    answer.userId.userKey.uid = uid;
    // Results come in the order of the keys, one for each, so a key that is named twice is put to
    // Gifts::accept twice.
    for (const std::string& key : request.fullRequestKeyList) {
        answer.resultList.resultList.push_back(takeGift(service.economy().gifts, uid, key));
    }
    return answer;
}

}  // namespace

// What waits in a player's inbox, and how he takes it.
Handlers inbox() {
    return {listLetters, takeNotice, takeLeaguePrize, takeCoins, takeGifts};
}

}  // namespace marovell
