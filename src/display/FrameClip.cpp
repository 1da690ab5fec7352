/*
 * Turns the time that a clock hands to advance() into steps through a row of textures, carrying
 * the remainder over so that the pace holds.
 */
#include "display/FrameClip.h"

namespace marovell {

// The frame time is at least 1, since advance() divides by it.
FrameClip::FrameClip(std::vector<TexturePtr> frames, double framesPerSecond)
    : Image(frames.empty() ? nullptr : frames.front()),
      m_frames(std::move(frames)),
      m_frameTime(std::max<std::int64_t>(std::int64_t(1e6 / framesPerSecond), 1)) {}

void FrameClip::frame(std::size_t frame) {
    if (m_frames.empty()) return;
    m_frame = std::min(frame, m_frames.size() - 1);
    m_shown = Duration(0);
    texture(m_frames[m_frame]);
    takeSize();
}

void FrameClip::advance(Duration time) {
    if (!m_playing || m_frames.empty()) return;
    const Duration shown = m_shown + time;
    // One call may skip frames: with 4 frames of 40 each, frame 3 and 90 shown give 5, which loops
    // to frame 1 with 10 left over.
    const auto next = m_frame + std::size_t(shown / m_frameTime);
    if (next == m_frame) {
        m_shown = shown;
        return;
    }
    const bool end = next >= m_frames.size();
    if (end && !m_loop) m_playing = false;
    frame(end && m_loop ? next % m_frames.size() : next);
    // Has to come after frame(), which sets m_shown to 0.
    m_shown = shown % m_frameTime;
    if (end) m_completed();
}

}  // namespace marovell
