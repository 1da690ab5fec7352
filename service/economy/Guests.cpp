#include "service/economy/Guests.h"

#include "service/economy/Economy.h"
#include "service/economy/NoticeText.h"

namespace marovell::economy {
namespace {

constexpr auto hasLeft = "has left as a guest";

}  // namespace

void Guests::leave(std::int64_t guest, std::int64_t uid) {
    const auto player = m_economy.players.find(guest);
    if (!player || player->money == 0 || !m_economy.claims.first(guest, hasLeft, uid)) return;
    m_economy.notices.keep(uid, noticeText::guestChips(player->money));
}

void Guests::comeBack(std::int64_t guest) {
    m_economy.claims.forget(guest, hasLeft);
}

}  // namespace marovell::economy
