#include "friends/dialog/CMyFriendList.h"

#include "core/CCurrencyFormatter.h"
#include "core/SDefine.h"
#include "startup/social/CFBAPI.h"

namespace marovell {
namespace {

struct Whereabouts {
    std::string_view gameId;
    std::string_view word;
    Color colour;
    double joinAlpha;
};

// The last one stands for all other places.
constexpr Whereabouts whereabouts[] = {
    {SDefine::GAMEID_BLACKJACK, "FreeBet", 0xFAA8FF, 0.3},
    {SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT, "Round", 0x00D8FF, 0.3},
    {{}, "Lobby", 0xFFFFFF, 1},
};

}  // namespace

void CMyFriendList::refresh(const Friend& buddy) {
    constexpr double pictureSize = 74;
    m_view->show("online", buddy->m_bOnLine);
    m_view->show("offline", !buddy->m_bOnLine && buddy->m_bOffLine);
    m_view->show("buddy", !buddy->m_bOnLine && !buddy->m_bOffLine);
    m_view->show("socialBadge", buddy->m_bFacebookFriend);
    const auto& person = buddy->m_oFBUserInfo;
    m_view->show("join", person.has_value());
    if (!person) return;
    showWhereabouts(buddy->m_strCurrentGameID);
    m_view->write("name", person->gs_strName);
    setUserMoney(buddy->m_llTotalMoney.toString());
    replacePicture(m_view->get<Container>("photo"),
                   CFBAPI::getInstance()->getFaceBookPicSquare(&*person, person->gs_strUID, pictureSize, pictureSize));
}

void CMyFriendList::setUserMoney(std::string_view amount) {
    m_view->write("money", amount.empty() ? "0" : CCurrencyFormatter::getInstance().formatCurrencyByString(amount));
}

void CMyFriendList::showWhereabouts(std::string_view gameId) {
    const Whereabouts& place =
        *std::ranges::find(std::begin(whereabouts), std::end(whereabouts) - 1, gameId, &Whereabouts::gameId);
    m_view->write("state", place.word);
    m_view->get("join").alpha(place.joinAlpha);
    for (const char* id : {"name", "money", "state"}) m_view->get<TextField>(id).color(place.colour);
}

}  // namespace marovell
