#pragma once

#include <string>

#include "platform/Owner.h"
#include "platform/storage/FileBytes.h"

namespace marovell {

// Plays sounds by name. Effects sound together; of music there is one piece at a time, which repeats until it is
// stopped. Volumes go from 0 to 1. Names that nobody added are silent.
class Sound : public Owner {
public:
    // Takes the content of a sound file, such as an MP3, in place of an earlier one of that name. Music that plays goes
    // on. Tells whether it is one.
    virtual bool add(const std::string& name, FileBytes file) = 0;
    void remove(const std::string& name);

    void playEffect(const std::string& name, double volume = 1);
    void loopEffect(const std::string& name, double volume = 1);  // until it is stopped
    // An effect that waits until she who speaks has finished, so that nothing she tells is cut off. Only the latest
    // waits, so that she never lags behind. The same again says it once.
    void say(const std::string& name);
    // The piece that plays already goes on, with the new volume; another one takes its place.
    void playMusic(const std::string& name, double volume = 1);

    void stop(const std::string& name);
    void stopAll();
    bool playing(const std::string& name) const { return name == m_music || effectPlaying(name); }

    // The player's switches. Switching off stops what plays; switching on starts nothing by itself.
    bool effectsOn() const { return m_effectsOn; }
    void effectsOn(bool on);
    bool musicOn() const { return m_musicOn; }
    void musicOn(bool on);

    // Of everything; 0 while the program is in the background.
    double volume() const { return m_volume; }
    void volume(double volume);

protected:
    struct Effect {
        double volume = 1;
        bool repeats = false;
    };

    virtual void forget(const std::string& name) = 0;
    virtual void startEffect(const std::string& name, Effect how) = 0;
    virtual void stopEffect(const std::string& name) = 0;
    virtual void stopEffects() = 0;
    virtual bool effectPlaying(const std::string& name) const = 0;
    virtual bool startMusic(const std::string& name) = 0;
    virtual void stopMusic() = 0;
    virtual void setVolume(double effects, double music) = 0;

private:
    void sayNext();
    void endMusic();

    bool m_effectsOn = true;
    bool m_musicOn = true;
    double m_volume = 1;
    std::string m_said, m_next;  // what was said last, and what waits for its end
    std::string m_music;         // the piece that plays
    double m_musicVolume = 1;
};

}  // namespace marovell
