#pragma once

#include "core/CTutorialInfoManager.h"

namespace marovell {

// How far the player is with his first game, as this device knows it.
inline int tutorialStatus() {
    return CTutorialInfoManager::getInstance().getTutorialStatus(CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK);
}

inline void tutorialStatus(int status) {
    CTutorialInfoManager::getInstance().setTutorialStatus(CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK, status);
}

// He comes from the tutorial's table, and the hostess has its reward for him.
inline bool awaitsTutorialReward() {
    return tutorialStatus() == CTutorialInfoManager::TUTORIAL_STATUS_INGAME ||
           tutorialStatus() == CTutorialInfoManager::TUTORIAL_STATUS_RESULT;
}

}  // namespace marovell
