/*
 * Answers small questions about the signed-in player from the global state, and works out progress
 * within a level.
 */
#include "state/PlayerFacts.h"

#include <algorithm>

#include "base/TextParts.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "state/TutorialStatus.h"

namespace marovell {

int playerLevel() {
    return numberOrZero(CGlobalInfo::getInstance().gs_oMyInfo().gs_strLevel);
}

bool hasEntryAtStake() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    return global.gs_bRoundTournament() && !global.gs_bRoundLoadingDlgOpen() &&
           global.gs_oMyInfo().gs_uiMyState == SDefine::MY_STATE_SITDOWN &&
           tutorialStatus() != CTutorialInfoManager::TUTORIAL_STATUS_INGAME;
}

int levelPercent(const BigInt& experience, const BigInt& levelBegins, const BigInt& levelEnds) {
    const BigInt span = levelEnds - levelBegins;
    // Multiplying first keeps whole-number division from losing the fraction: 1500 between 1000
    // and 3000 is 500 * 100 / 2000 = 25. A level without span gives 0.
    return span.isZero() ? 0 : int(std::clamp(((experience - levelBegins) * 100 / span).toNumber(), 0.0, 100.0));
}

void whenAccountChanges(Task forget) {
    CGlobalInfo::getInstance().gs_oMobileAppInfo().accountChanged.add(std::move(forget));
}

}  // namespace marovell
