#pragma once

#include <map>
#include <memory>

#include "platform/sound/Sound.h"

namespace marovell {

// Sound through the machine's speakers; silent without them. An effect is decoded on a worker when it is first
// played, and kept while there is room; music is decoded while it plays. What is stopped fades out. Speakers that are
// missing, or gone with a sound server that has ended, are opened as soon as they are there.
class MixerSound : public Sound {
public:
    explicit MixerSound(bool audible = true);
    ~MixerSound() override;

    bool add(const std::string& name, FileBytes file) override;

protected:
    void forget(const std::string& name) override;
    void startEffect(const std::string& name, Effect how) override;
    void stopEffect(const std::string& name) override;
    void stopEffects() override;
    bool effectPlaying(const std::string& name) const override;
    bool startMusic(const std::string& name) override;
    void stopMusic() override;
    void setVolume(double effects, double music) override;

private:
    struct Piece;
    struct Device;
    struct Clip;

    std::shared_ptr<Clip> find(const std::string& name) const;
    void makeRoom();
    void beginMusic();
    void lookAfterDevice();

    std::shared_ptr<Device> m_device;
    std::map<std::string, std::shared_ptr<Clip>> m_clips;
    bool m_looksAfterDevice = false;
};

}  // namespace marovell
