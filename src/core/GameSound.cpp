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

// Short visits bring something else each time: the next piece, or the flute or the full band of lobbybgm.song.
void GameSound::playLobbyMusic() {
    constexpr double bar = 4 * 60.0 / 124, beginnings[] = {0, 20 * bar, 68 * bar};
    playMusic("bgm_lobby", beginnings[World::current().loop().date() / 1min % std::size(beginnings)]);
}

}  // namespace marovell
