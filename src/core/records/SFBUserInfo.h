#pragma once

#include <string>

namespace marovell {

// A person of the social network.
struct SFBUserInfo {
    std::string gs_strUID;
    std::string gs_strName;
    bool gs_bIsAppUser = false;  // plays this game
    std::string gs_strImgURL;
    std::string gs_strSex;
    std::string gs_strPicUrl;
};

}  // namespace marovell
