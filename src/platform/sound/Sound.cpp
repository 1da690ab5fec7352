#include "platform/sound/Sound.h"

#include <utility>

#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

void Sound::remove(const std::string& name) {
    stop(name);
    forget(name);
}

void Sound::playEffect(const std::string& name, double volume) {
    if (m_effectsOn) startEffect(name, {.volume = volume});
}

void Sound::loopEffect(const std::string& name, double volume) {
    if (m_effectsOn) startEffect(name, {.volume = volume, .repeats = true});
}

void Sound::say(const std::string& name) {
    if (name == m_said && effectPlaying(name)) return;
    m_next = name;
    sayNext();
}

void Sound::sayNext() {
    if (m_next.empty()) return;
    if (effectPlaying(m_said)) return World::current().loop().after(20ms, {*this, [this] { sayNext(); }});
    m_said = std::exchange(m_next, {});
    if (m_effectsOn) startEffect(m_said, {});
}

void Sound::playMusic(const std::string& name, double volume) {
    if (!m_musicOn) return;
    const bool goesOn = name == m_music;
    if (!goesOn) endMusic();
    m_musicVolume = volume;
    setVolume(m_volume, m_volume * m_musicVolume);
    if (!goesOn && startMusic(name)) m_music = name;
}

void Sound::stop(const std::string& name) {
    if (name == m_music) endMusic();
    stopEffect(name);
}

void Sound::stopAll() {
    m_next.clear();
    endMusic();
    stopEffects();
}

void Sound::endMusic() {
    if (!m_music.empty()) stopMusic();
    m_music.clear();
}

void Sound::effectsOn(bool on) {
    m_effectsOn = on;
    if (!on) stopEffects();
}

void Sound::musicOn(bool on) {
    m_musicOn = on;
    if (!on) endMusic();
}

void Sound::volume(double volume) {
    m_volume = volume;
    setVolume(m_volume, m_volume * m_musicVolume);
}

}  // namespace marovell
