#include "core/GameSound.h"

#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"

namespace marovell {
namespace {

constexpr double musicVolume = 0.2;

Sound& speaker() {
    return World::current().platform().sound;
}

}  // namespace

void GameSound::followOptions() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    speaker().effectsOn(global.getCookieOption(EFFECTMUSIC));
    speaker().musicOn(global.getCookieOption(EFFECTBGM));
}

void GameSound::playMusic(const std::string& name, double from) {
    speaker().playMusic(name, musicVolume, from);
}

void GameSound::playMusicSoon(const std::string& name) {
    speaker().playMusicSoon(name, musicVolume);
}

// It goes on like a radio, so that short visits bring something else each time: each full minute is the first beat of a
// bar in all its pieces.
void GameSound::playLobbyMusic() {
    constexpr int minutes = 3;
    playMusic("bgm_lobby", double(World::current().loop().date() / 1min % minutes) * 60);
}

}  // namespace marovell
