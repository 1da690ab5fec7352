#include "dialogs/profile/ProfilePictures.h"

#include "core/CCurrencyFormatter.h"
#include "core/records/SAvataInfo.h"
#include "dialogs/profile/ProfileFacts.h"
#include "display/Container.h"
#include "display/Image.h"
#include "platform/Letters.h"
#include "resources/loading/CAssetManager.h"
#include "startup/social/CFBAPI.h"

namespace marovell {

void showPlayerIn(Container& holder, double side, const ProfileFacts& player, int avatar) {
    holder.removeAll();
    const auto picture =
        CFBAPI::getInstance()->getPicSquareByAccountSite(nullptr, player.fbid, player.accountSite, side, side, avatar);
    if (picture) holder.add(picture);
}

void showAvatarIn(Container& holder, double side, int avatar) {
    holder.removeAll();
    const TexturePtr texture = CAssetManager::getInstance().getTexture(avatar == 0 ? "BlackJack_User_Avatar_Facebook"
                                                                                   : "avata" + std::to_string(avatar));
    if (!texture) return;
    const auto picture = std::make_shared<Image>(texture);
    picture->width(side);
    picture->height(side);
    holder.add(picture);
}

std::string avatarPriceText(const SAvataInfo& avatar) {
    return inSmallLetters(CCurrencyFormatter::getInstance().MoneyEllipsis(avatar.nRealMoney));
}

}  // namespace marovell
