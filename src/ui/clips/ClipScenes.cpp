/*
 * Lays scenes end to end on one count of frames, and turns a number or a label within a scene into
 * a frame of the whole clip. Scenes have to be added in playing order, since each starts right
 * after the last frame added before it.
 */
#include "ui/clips/ClipScenes.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace marovell {

void ClipScenes::add(std::string name, int frames, std::vector<SClipLabel> labels) {
    const int before = totalFrames();
    m_scenes.push_back({std::move(name), before + 1, before + frames, std::move(labels)});
}

const SClipScene& ClipScenes::at(int frame) const {
    for (const SClipScene& scene : m_scenes) {
        if (frame <= scene.lastFrame) return scene;
    }
    throw std::logic_error("This shouldn't happen");
}

const SClipScene& ClipScenes::named(std::string_view name) const {
    const auto found = std::ranges::find(m_scenes, name, &SClipScene::name);
    if (found == m_scenes.end()) throw std::invalid_argument("Cannot find oScene '" + std::string(name) + "'");
    return *found;
}

int ClipScenes::find(std::string_view frame, std::optional<std::string_view> scene, const SClipScene& current) const {
    const SClipScene& in = scene ? named(*scene) : current;
    double number = 0;
    const char* const end = frame.data() + frame.size();
    const auto [read, error] = std::from_chars(frame.data(), end, number);
    // Text that is a number only in part, such as "2b", is looked up as a label.
    if (error != std::errc() || read != end) {
        const auto label = std::ranges::find(in.labels, frame, &SClipLabel::name);
        if (label == in.labels.end()) throw std::invalid_argument("Cannot find label '" + std::string(frame) + "'");
        number = label->frame;
    }
    const int frames = in.lastFrame - in.firstFrame + 1;
    // In a scene of frames 11 to 20, "10.5" passes and gives 10 + 10 = 20, while "11" raises an
    // error. Written this way round, the test refuses NaN too.
    if (!(number >= 1 && number < frames + 1)) throw std::out_of_range("Frame out of range.");
    return in.firstFrame - 1 + int(number);
}

}  // namespace marovell
