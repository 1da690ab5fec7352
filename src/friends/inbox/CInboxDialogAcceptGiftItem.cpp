#include "friends/inbox/CInboxDialogAcceptGiftItem.h"

#include <map>

#include "base/TextParts.h"
#include "core/CCurrencyFormatter.h"
#include "friends/FriendActions.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/text/LocalizedText.h"
#include "session/topics/GiftRequests.h"
#include "startup/social/CFBAPI.h"
#include "startup/social/PlayerPictures.h"

namespace marovell {
namespace {

constexpr double senderSize = 84;
constexpr Color chipsColour = 0xFFEA00, ticketColour = 0x00D8FF;
constexpr int giftText = 294, buddyRequestText = 1460;

const std::map<int, std::string> badgesOfLeagues = {{1, "League_Badge_Rookie"}, {2, "League_Badge_Gambler"},
                                                    {3, "League_Badge_Master"}, {4, "League_Badge_Champ"},
                                                    {5, "League_Badge_Star"},   {6, "League_Badge_Legend"}};
const std::map<int, std::string> cupsOfRanks = {{1, "avata24"},  {2, "avata25"},  {3, "avata26"},
                                                {10, "avata23"}, {50, "avata27"}, {100, "avata22"}};
const std::map<std::string, int> textsOfRanks = {
    {"Congratulations! You’re 1st player!", 286},    {"Congratulations! You’re 2nd player!", 287},
    {"Congratulations! You’re 3rd player!", 288},    {"Congratulations! You're Top 10 player!", 289},
    {"Congratulations! You're Top 50 player!", 290}, {"Congratulations! You're Top 100 player!", 291}};

// The ids of the layout that a message shows, beside its sender.
struct MessageLook {
    std::string text = {};
    Color colour = chipsColour;
    std::vector<std::string_view> parts = {};
};

std::shared_ptr<Node> emblem(const std::map<int, std::string>& regions, int key) {
    const auto region = regions.find(key);
    if (region == regions.end()) return nullptr;
    return PlayerPictures::showBuiltIn(region->second, {senderSize, senderSize});
}

std::shared_ptr<Node> senderOf(const SMessageInfo& message) {
    if (isLeaguePrize(message)) return emblem(badgesOfLeagues, int(message.m_iLeagueType));
    if (message.m_iTop100Rank > 0) return emblem(cupsOfRanks, message.m_iTop100Rank);
    constexpr int socialSite = 1, guestSite = 3;
    const std::string& id = message.m_strSendFBID;
    return CFBAPI::getInstance()->getPicSquareByAccountSite(nullptr, id, id.empty() ? guestSite : socialSite,
                                                            senderSize, senderSize, message.m_iAvataid);
}

MessageLook lookOfGift(const SMessageInfo& gift) {
    if (gift.m_iState != CInboxDialogAcceptGiftItem::SENDGIFT_NORMALSTATE) return {};
    const bool wasReturned = CInboxManager::getInstance().getInboxSentSendGiftId(gift.m_strSendFBID);
    std::string text = withFirstReplaced(gift.m_strMessage, "$");
    for (const char* words : {"\nSent you 3K free gift", "Sent you 3K free gift"}) {
        text = withFirstReplaced(text, words, localized(giftText));
    }
    return {text, chipsColour, {"chipsIcon", wasReturned ? "accept" : "sendBack"}};
}

MessageLook lookOfCoin(const SMessageInfo& coin) {
    const std::string amount = CCurrencyFormatter::getInstance().formatNumberByString(coin.m_sendMoney);
    return {GiftRequests::giftWords(coin.m_strSendName, amount), chipsColour, {"chipsIcon", "accept"}};
}

MessageLook lookOfNotice(const SMessageInfo& notice) {
    const auto known = notice.m_iTop100Rank > 0 ? textsOfRanks.find(notice.m_strMessage) : textsOfRanks.end();
    const std::string text =
        known == textsOfRanks.end() ? withFirstReplaced(notice.m_strMessage, "$") : localized(known->second);
    if (notice.m_iRewardType == CInboxManager::REWARD_TICKET) return {text, ticketColour, {"ticketIcon", "accept"}};
    const bool isAvatar = notice.m_iRewardType == CInboxManager::REWARD_AVATAR;
    return {text, chipsColour, {isAvatar ? "friendIcon" : "chipsIcon", "accept"}};
}

MessageLook lookOf(SMessageInfo& message) {
    switch (resolveType(message)) {
        case MessageType::gift:
            return lookOfGift(message);
        case MessageType::coin:
            return lookOfCoin(message);
        case MessageType::notice:
            return lookOfNotice(message);
        case MessageType::buddyRequest:
            return {localized(buddyRequestText), white, {"friendIcon", "yes", "no"}};
        default:
            return {};
    }
}

}  // namespace

CInboxDialogAcceptGiftItem::CInboxDialogAcceptGiftItem() {
    add(m_view);
    for (const char* id : {"accept", "sendBack"}) m_view->get<Button>(id).clickSound(false);
    m_view->onTap("accept", [this] { accept(); });
    m_view->onTap("sendBack", [this] { answer(RETURN_GIFT); });
    m_view->onTap("yes", [this] { answer(FRIEND_YES); });
    m_view->onTap("no", [this] { answer(FRIEND_NO); });
}

void CInboxDialogAcceptGiftItem::refresh(const InboxMessage& info) {
    m_oInfo = info;
    replacePicture(m_view->get<Container>("sender"), senderOf(*info));
    const MessageLook look = lookOf(*info);
    m_view->write("message", look.text);
    m_view->get<TextField>("message").color(look.colour);
    for (const std::string_view id : {"chipsIcon", "friendIcon", "ticketIcon", "accept", "sendBack", "yes", "no"}) {
        m_view->show(id, std::ranges::count(look.parts, id) > 0);
    }
}

void CInboxDialogAcceptGiftItem::accept() {
    World::current().platform().sound.playEffect("inbox_accept");
    const int type = m_oInfo->m_iType;
    answer(type == MessageType::notice ? ACCEPT_NOTICE : type == MessageType::coin ? ACCEPT_COIN : ACCEPT_GIFT);
}

void CInboxDialogAcceptGiftItem::answer(std::string_view eventType) {
    m_oInfo->m_strEventType = eventType;
    m_oCallBack(m_oInfo);
}

}  // namespace marovell
