/*
 * Puts a player's picture or a built-in avatar into a holder as a square, and writes an avatar's
 * price in short form.
 */
#include "dialogs/profile/ProfilePictures.h"

#include "core/CCurrencyFormatter.h"
#include "core/records/SAvataInfo.h"
#include "dialogs/profile/ProfileFacts.h"
#include "display/Container.h"
#include "platform/Letters.h"
#include "startup/social/CFBAPI.h"
#include "startup/social/PlayerPictures.h"

namespace marovell {

void showPlayerIn(Container& holder, double side, const ProfileFacts& player, int avatar) {
    // Emptied first, or the pictures would pile up each time the profile is refreshed.
    holder.removeAll();
    holder.add(
        CFBAPI::getInstance()->getPicSquareByAccountSite(nullptr, player.fbid, player.accountSite, side, side, avatar));
}

void showAvatarIn(Container& holder, double side, int avatar) {
    // Avatar 7 has the texture "avata7"; 0 has no number in its name.
    const std::string texture = avatar == 0 ? "BlackJack_User_Avatar_Facebook" : "avata" + std::to_string(avatar);
    holder.removeAll();
    holder.add(PlayerPictures::showBuiltIn(texture, {side, side}));
}

std::string avatarPriceText(const SAvataInfo& avatar) {
    return inSmallLetters(CCurrencyFormatter::getInstance().MoneyEllipsis(avatar.nRealMoney));
}

}  // namespace marovell
