#pragma once

#include <string>

namespace marovell {

// Whose profile is to be fetched and shown: the body of DIALOG_SHOW_USER_PROFILE.
struct SUserProfileRequest {
    std::string uid;
    int avataid = 0;
};

}  // namespace marovell
