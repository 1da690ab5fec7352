#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/Property.h"
#include "platform/World.h"

namespace marovell {

// How far the player is with each tutorial.
class CTutorialInfoManager {
public:
    // The guided first round tournament.
    static constexpr std::string_view TUTORIAL_TYPE_BLACKJACK = "TT_BLACKJACK";
    static constexpr int TUTORIAL_STATUS_NONE = 0, TUTORIAL_STATUS_COMPLETE = 1, TUTORIAL_STATUS_COMPLETE_ERROR = 2,
                         TUTORIAL_STATUS_PROGRESS = 3, TUTORIAL_STATUS_INGAME = 4, TUTORIAL_STATUS_RESULT = 5;

    // What is explained about round tournaments.
    static constexpr std::string_view TUTORIAL_TYPE_BLACKJACK_RT = "TT_BLACKJACK_RT";
    static constexpr int TUTORIAL_RT_STATUS_NONE = 0, TUTORIAL_RT_STATUS_COMPLETE = 1, TUTORIAL_RT_STATUS_READY = 2;

    static CTutorialInfoManager& getInstance() { return World::current().single<CTutorialInfoManager>(); }

    void setTutorialStatus(std::string_view key, int status) { m_status[std::string(key)] = status; }
    int getTutorialStatus(std::string_view key) const {
        const auto found = m_status.find(key);
        return found == m_status.end() ? 0 : found->second;
    }

    Property<bool> gs_bFlagOfShowTutorialInHelp;

    void clear() { *this = {}; }

private:
    friend class World;
    CTutorialInfoManager() = default;

    std::map<std::string, int, std::less<>> m_status;
};

}  // namespace marovell
