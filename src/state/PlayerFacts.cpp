#include "state/PlayerFacts.h"

#include "core/CGlobalInfo.h"
#include "state/KeyParts.h"

namespace marovell {

int playerLevel() {
    return numberOrZero(CGlobalInfo::getInstance().gs_oMyInfo().gs_strLevel);
}

void whenAccountChanges(Task forget) {
    CGlobalInfo::getInstance().gs_oMobileAppInfo().accountChanged.add(std::move(forget));
}

}  // namespace marovell
