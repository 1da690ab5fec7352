#pragma once

#include "state/CFriendListManager.h"

namespace marovell {

class Container;
class Node;

// What the dialogs and the strip have in common when they show a friend or act on him.

using Friend = CFriendListManager::Friend;
using Friends = CFriendListManager::Friends;

// Empty for a record without a person.
const SFBUserInfo& personOf(const SFriendInfo& someone);
bool isThePlayer(const SFriendInfo& someone);

// Both by the server's clock. A gift may also go again as soon as the device's date has changed.
bool isDayOver(int since);
bool mayGetGift(const SFriendInfo& someone);

// His picture from its own address, if it has one, else that of an account of this site.
std::shared_ptr<Node> pictureOf(const SFriendInfo& someone, int accountSite, double size);
void replacePicture(Container& holder, const std::shared_ptr<Node>& picture);  // by another one, or by none

void sendToFriend(const Friend& someone, int kind);  // an invitation or a gift
void showProfileOf(const SFriendInfo& someone);

}  // namespace marovell
