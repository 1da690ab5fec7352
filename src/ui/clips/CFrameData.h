#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "display/Node.h"

namespace marovell {

class ConvertedClip;

// How a frame of a clip shows one of the objects that the clip has.
struct SObjectFrameData {
    std::uint32_t object;
    float gs_nAlpha;
    Placement gs_oTransformationMatrix;
};

// What each frame of a clip shows, the lowest first. Frames are counted from 1; number 0 shows nothing.
class ClipFrames {
public:
    void add(const std::vector<SObjectFrameData>& frame) {
        m_shown.insert(m_shown.end(), frame.begin(), frame.end());
        m_ends.push_back(std::uint32_t(m_shown.size()));
    }

    int total() const { return int(m_ends.size()) - 2; }
    std::span<const SObjectFrameData> operator[](int frame) const {
        return {m_shown.data() + m_ends[std::size_t(frame)], m_shown.data() + m_ends[std::size_t(frame) + 1]};
    }

private:
    std::vector<SObjectFrameData> m_shown;  // by all frames
    std::vector<std::uint32_t> m_ends = {0, 0};
};

// The objects of one clip, which takes them among its children as its frames want. An object that several frames show
// is always the same one, and a clip within the clip goes on where it was.
class CFrameData {
public:
    // The frames are those of a document, which outlives this.
    explicit CFrameData(const ClipFrames& frames) : m_frames(frames) {}

    void add(std::shared_ptr<Node> object) { m_objects.push_back(std::move(object)); }
    const std::vector<std::shared_ptr<Node>>& objects() const { return m_objects; }

    int totalFrames() const { return m_frames.total(); }
    void initFrame(ConvertedClip& clip) const { changeFrame(clip, 0, 1); }
    void changeFrame(ConvertedClip& clip, int current, int target) const;

    void dispose();

private:
    const ClipFrames& m_frames;
    std::vector<std::shared_ptr<Node>> m_objects;
};

}  // namespace marovell
