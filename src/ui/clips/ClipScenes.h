#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace marovell {

struct SClipLabel {
    std::string name;
    int frame;  // of its scene, from 1
};

// A part of a clip, with names for some of its frames.
struct SClipScene {
    std::string name;
    int firstFrame, lastFrame;  // of the whole clip
    std::vector<SClipLabel> labels;
};

// The scenes of a clip, which follow each other.
class ClipScenes {
public:
    void add(std::string name, int frames, std::vector<SClipLabel> labels);

    const std::vector<SClipScene>& list() const { return m_scenes; }
    int totalFrames() const { return m_scenes.empty() ? 0 : m_scenes.back().lastFrame; }

    // The scene to which a frame of the whole clip belongs.
    const SClipScene& at(int frame) const;

    // The frame of the whole clip that is meant by a number or a label in the scene of that name; without one, in the
    // `current` scene. An error when there is none.
    int find(std::string_view frame, std::optional<std::string_view> scene, const SClipScene& current) const;

private:
    const SClipScene& named(std::string_view name) const;

    std::vector<SClipScene> m_scenes;
};

}  // namespace marovell
