#pragma once

#include <map>
#include <memory>

#include "platform/Owner.h"
#include "platform/sound/Sound.h"

namespace marovell {

// Sound through the machine's speakers; silent where there are none. An effect is decoded on a worker when it is first
// played, and kept while there is room; music is decoded while it plays. What is stopped fades out.
class MixerSound : public Sound, public Owner {
public:
    explicit MixerSound(bool audible = true);
    ~MixerSound() override;

    bool add(const std::string& name, FileBytes file) override;

private:
    struct Piece;
    struct Device;
    struct Clip;

    void forget(const std::string& name) override;
    void startEffect(const std::string& name, Effect how) override;
    void stopEffect(const std::string& name) override;
    void stopEffects() override;
    bool effectPlaying(const std::string& name) const override;
    bool startMusic(const std::string& name) override;
    void stopMusic() override;
    void setVolume(double effects, double music) override;

    std::shared_ptr<Clip> find(const std::string& name) const;
    void makeRoom();
    void beginMusic();

    std::shared_ptr<Device> m_device;
    std::map<std::string, std::shared_ptr<Clip>> m_clips;
};

}  // namespace marovell
