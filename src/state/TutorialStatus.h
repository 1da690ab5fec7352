#pragma once

#include "core/CGlobalInfo.h"
#include "core/CTutorialInfoManager.h"
#include "state/CChannelListManager.h"

namespace marovell {

// How far the player is with his first game, as this device knows it.
inline int tutorialStatus() {
    return CTutorialInfoManager::getInstance().getTutorialStatus(CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK);
}

inline void tutorialStatus(int status) {
    CTutorialInfoManager::getInstance().setTutorialStatus(CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK, status);
}

// He learns the game in this channel: in Rio, where his first tournament is free.
inline bool isTutorialChannel(int channel) {
    const bool isInRio =
        channel == CChannelListManager::ROUND_CHANNEL_RIO1 || channel == CChannelListManager::ROUND_CHANNEL_TUTORIAL;
    return isInRio && tutorialStatus() == CTutorialInfoManager::TUTORIAL_STATUS_PROGRESS;
}

// The hostess has shown him round the home screen, which she does once on each device.
constexpr std::string_view lobbyTutorialCookie = "tutorial_lobby_completed";

inline bool hasSeenLobbyTutorial() {
    const std::string seen = CGlobalInfo::getInstance().getCookietoString(lobbyTutorialCookie);
    return !seen.empty() && seen != "false";
}

// He comes from the tutorial's table, and the hostess has its reward for him.
inline bool awaitsTutorialReward() {
    return tutorialStatus() == CTutorialInfoManager::TUTORIAL_STATUS_INGAME ||
           tutorialStatus() == CTutorialInfoManager::TUTORIAL_STATUS_RESULT;
}

}  // namespace marovell
