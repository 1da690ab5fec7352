#pragma once

#include <string>

namespace marovell {

class Container;
struct ProfileFacts;
struct SAvataInfo;

// Each of these takes the place of what the holder had.
void showPlayerIn(Container& holder, double side, const ProfileFacts& player, int avatar);
void showAvatarIn(Container& holder, double side, int avatar);  // 0 stands for the social network's picture

std::string avatarPriceText(const SAvataInfo& avatar);  // "10k"

}  // namespace marovell
