#pragma once

#include <string>

namespace marovell {

// What the player shares in his feed; see CJovModel::onSendFeed().
struct SFeedPost {
    std::string strPicUrl = {};
    std::string strName = {};  // the title line
    std::string strCaption = {};
    std::string strDesc = {};
    std::string strActionName = {};  // the social network shows no actions any more
    std::string strLink = {};        // gives way to the link with the server's token
    std::string strActionLink = {};
};

}  // namespace marovell
