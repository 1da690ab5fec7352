#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

struct InvitationStep {
    int friends;
    Money reward;  // a ticket in place of none
};

constexpr InvitationStep invitationSteps[Invitations::steps] = {{5, 50_K}, {20, 100_K}, {50, 150_K}, {100, 0}};

Tally invitedThisWeek(const Economy& economy, std::int64_t uid) {
    return economy.tallies(uid, "friends invited", economy.days.week(uid));
}

}  // namespace

Promotion Invitations::mission(std::int64_t uid) const {
    int done = 0;
    std::int64_t count = invitedThisWeek(m_economy, uid).get();
    while (done < steps && count >= invitationSteps[done].friends) count -= invitationSteps[done++].friends;
    return {"INVITE_BONUS", done + 1, count};
}

void Invitations::count(std::int64_t uid, int friends) {
    const Promotion before = mission(uid);
    invitedThisWeek(m_economy, uid).add(friends);
    const Promotion after = mission(uid);
    for (std::int64_t step = before.val1; step < after.val1; ++step) {
        if (const Money reward = invitationSteps[step - 1].reward) {
            m_economy.wallets.pay(uid, reward, PayCode::INVATE_FRIEND_REQUEST_PAYCODE);
        } else {
            m_economy.belongings.give(uid, Item::lasVegasTicket);
        }
    }
    m_economy.promotions.changed(uid, after);
}

void Invitations::bringOneShortOf(std::int64_t uid, int step) {
    int friends = 0;
    for (const InvitationStep& passed : std::span(invitationSteps).first(step)) friends += passed.friends;
    invitedThisWeek(m_economy, uid).set(friends - 1);
}

}  // namespace marovell::economy
