#pragma once

#include <string>
#include <string_view>

namespace marovell {

// What the player hears as far as his options allow, with all music at one volume.
struct GameSound {
    static constexpr std::string_view EFFECTMUSIC = "effectMusic",  // the sound effects
        EFFECTBGM = "effectBgm";

    static void followOptions();
    static void playMusic(const std::string& name);
};

}  // namespace marovell
