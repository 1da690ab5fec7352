#pragma once

#include <string>
#include <string_view>

#include "platform/Owner.h"

namespace marovell {

// What the loading screen is to cover on the way to a table or back: the body of TESSARO_LOADING.
struct SLoadingRequest {
    static constexpr std::string_view DATADOWNLOAD = "datadownload";  // the table's files are there already
    static constexpr std::string_view GAMETOHOME = "gametohome";      // needs no cover

    std::string id;         // one of those, or a group of files to load
    Task listener = {};     // when that group is there
    bool timeMove = false;  // nothing is loaded: the bar only fills, in a second
};

}  // namespace marovell
