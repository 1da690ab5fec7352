#pragma once

#include "display/Image.h"
#include "display/motion/Animated.h"

namespace marovell {

// An image that shows a row of textures, one after the other, as long as it is on a clock:
//
//     clip = std::make_shared<FrameClip>(textures.startingWith("coin_"));
//     StageClock::current().add(*clip);
class FrameClip : public Image, public Animated {
public:
    explicit FrameClip(std::vector<TexturePtr> frames, double framesPerSecond = Loop::framesPerSecond);

    std::size_t frames() const { return m_frames.size(); }
    std::size_t frame() const { return m_frame; }
    void frame(std::size_t frame);  // past the end it is the last one

    bool loop() const { return m_loop; }
    void loop(bool loop) { m_loop = loop; }
    bool playing() const { return m_playing; }
    void play() { m_playing = true; }
    void pause() { m_playing = false; }

    Signal<>& completed() { return m_completed; }  // at the end of each round

    void advance(Duration time) override;

private:
    std::vector<TexturePtr> m_frames;
    Duration m_frameTime;
    Duration m_shown{0};  // for how long the present frame has been seen
    std::size_t m_frame = 0;
    bool m_loop = true;
    bool m_playing = true;
    Signal<> m_completed;
};

}  // namespace marovell
