/*
 * Looks a paid product up by its id and passes what it holds on to the areas that keep it: chips
 * to the wallets, tickets to the belongings, a spin to the wheels. Avatars aren't in the
 * catalogue: they cost chips, are known by the pattern of their ids, and must be owned before they
 * can be worn.
 */
#include "service/economy/Bots.h"
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

// After the cents come the chips and then the tickets for Las Vegas, Sydney and Macau: 99, 0, 1,
// 0, 0 is no chips and one Las Vegas ticket. Keep each kind sorted by price, as products()
// promises it.
constexpr Product catalogue[] = {
    {"p_chips_99", Product::chipPack, 99, 250_K},
    {"p_chips_199", Product::chipPack, 199, 600_K},
    {"p_chips_499", Product::chipPack, 499, 1'800_K},
    {"p_chips_999", Product::chipPack, 999, 4_M},
    {"p_chips_1999", Product::chipPack, 1999, 10_M},
    {"p_chips_4999", Product::chipPack, 4999, 30_M},
    {"p_chips_9999", Product::chipPack, 9999, 75_M},
    {"p_offer_899", Product::offer, 899, 7_M},
    {"p_offer_2499", Product::offer, 2499, 25_M},
    {"p_offer_8499", Product::offer, 8499, 120_M},
    {"p_ticket_round_las", Product::ticket, 99, 0, 1, 0, 0},
    {"p_ticket_round_syd", Product::ticket, 299, 0, 0, 1, 0},
    {"p_ticket_round_mac", Product::ticket, 2999, 0, 0, 0, 1},
    {"p_mega_wheel", Product::spin, 199},
    {"p_firstbuy_499", Product::greetingPackage, 499, 3_M, 3, 1, 0},
    {"p_pack_limit_499_e", Product::seasonalPackage, 499, 4_M, 2, 1, 0},
    {"p_pack_limit_1499_e", Product::seasonalPackage, 1499, 20_M, 4, 3, 0},
    {"p_pack_limit_2499_e", Product::seasonalPackage, 2499, 150_M, 0, 3, 2},
};

// The whole text has to match, so p_avatar_default_01 is no avatar.
bool isAvatar(const std::string& productId) {
    for (int number = 1; number <= Bot::avatars; ++number) {
        if (productId == "p_avatar_default_" + std::to_string(number)) return true;
    }
    return false;
}

}  // namespace

std::span<const Product> Shop::products() {
    return catalogue;
}

void Shop::deliver(std::int64_t uid, std::string_view productId) {
    const auto product = std::ranges::find(catalogue, productId, &Product::id);
    if (product == std::end(catalogue)) throw Refused(Refusal::unknownProduct);

    // A dialog adds the chips of all others.
    if (product->kind == Product::chipPack) {
        m_economy.wallets.pay(uid, product->money, PayCode::FACEBOOK_BUYCOINS_PAYCODE);
    } else if (product->money > 0) {
        m_economy.wallets.book(uid, product->money, PayCode::FACEBOOK_BUYCOINS_PAYCODE);
    }
    // p_firstbuy_499 gives three tickets for Las Vegas and one for Sydney; its count of 0 for
    // Macau is passed over.
    for (const auto& [ticket, count] :
         {std::pair(Item::lasVegasTicket, product->lasVegasTickets),
          std::pair(Item::sydneyTicket, product->sydneyTickets), std::pair(Item::macauTicket, product->macauTickets)}) {
        if (count > 0) m_economy.belongings.give(uid, ticket, count);
    }
    if (product->kind == Product::spin) m_economy.wheels.sellSpin(uid);
    if (product->kind == Product::greetingPackage) m_economy.claims.first(uid, once::greetingPackage);
}

void Shop::sellAvatar(std::int64_t uid, const std::string& productId) {
    if (!isAvatar(productId)) throw Refused(Refusal::unknownProduct);
    const std::string item = Item::ofProduct(productId);
    if (m_economy.belongings.left(uid, item) > 0) return;
    // The price goes in as a negative amount, and the avatar is given after it is paid, so a
    // refusal leaves him without one.
    if (!m_economy.wallets.pay(uid, -avatarPrice, PayCode::DEALER_BUY_PAYCODE)) throw Refused(Refusal::tooFewChips);
    m_economy.belongings.give(uid, item);
}

bool Shop::wear(std::int64_t uid, const std::string& productId) {
    const bool owns =
        productId.empty() || (isAvatar(productId) && m_economy.belongings.left(uid, Item::ofProduct(productId)) > 0);
    if (owns) m_economy.players.chooseAvatar(uid, productId);
    return owns;
}

}  // namespace marovell::economy
