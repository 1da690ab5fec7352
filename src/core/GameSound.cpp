/*
 * Hands the player's two sound options to the platform's speaker and starts music at one fixed
 * volume. followOptions() reads the options at the moment of its call.
 */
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

void GameSound::playMusic(const std::string& name) {
    speaker().playMusic(name, musicVolume);
}

}  // namespace marovell
