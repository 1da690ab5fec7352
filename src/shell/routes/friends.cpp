// Friends and the inbox.

#include "shell/routes/Route.h"
#include "state/CFriendListManager.h"
#include "state/CInboxManager.h"

namespace marovell {
namespace {

void forgetFriends() {
    CInboxManager::getInstance().clearGifts();
    CFriendListManager::getInstance().disopse();
}

}  // namespace

Routes friendsRoutes() {
    return {
        {SFacadeMessage::TESSARO_INIT, [] { CFriendListManager::getInstance(); }},  // it listens to the social network
        {ShellMessage::SIGNING_OUT, forgetFriends},
    };
}

}  // namespace marovell
