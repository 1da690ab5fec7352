#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "display/Placement.h"

namespace marovell {

// A part of an animation: a clip within it, a sprite that holds pictures, or a picture. Numbered among those of its
// kind.
struct ClipObject {
    enum class Kind : std::uint8_t { clip, sprite, image };
    Kind kind;
    std::uint32_t number;

    bool operator==(const ClipObject&) const = default;
};

// How an object is shown by a frame of a clip, or by the sprite that holds it.
struct SObjectFrameData {
    ClipObject object;
    float gs_nAlpha;
    Placement gs_oTransformationMatrix;
};

// The frames of a clip, counted from 1, each with what it shows, the lowest first.
class CFrameData {
public:
    void add(const std::vector<SObjectFrameData>& frame) {
        m_objects.insert(m_objects.end(), frame.begin(), frame.end());
        m_ends.push_back(std::uint32_t(m_objects.size()));
    }

    int totalFrames() const { return int(m_ends.size()) - 1; }
    std::span<const SObjectFrameData> frame(int number) const {
        return {m_objects.data() + m_ends[std::size_t(number) - 1], m_objects.data() + m_ends[std::size_t(number)]};
    }

private:
    std::vector<SObjectFrameData> m_objects;  // of all frames
    std::vector<std::uint32_t> m_ends = {0};
};

}  // namespace marovell
