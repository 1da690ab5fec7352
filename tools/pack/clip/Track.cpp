/*
 * Reads a node's keys into full states and gives the pose at a frame by blending the two keys
 * around it.
 */
#include "pack/clip/Track.h"

#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>

namespace marovell::pack {

Track::Track(const pugi::xml_node& node) {
    // The node's own attributes are the state that the first key starts from; each key then builds
    // on the one before.
    State state = readKey(node, {}).state;
    for (const pugi::xml_node key : node.children("key")) {
        const int frame = key.attribute("frame").as_int();
        if (!m_keys.empty() && frame <= m_keys.rbegin()->first) {
            throw std::runtime_error("key " + std::to_string(frame) + " is not in order");
        }
        state = m_keys.emplace(frame, readKey(key, state)).first->second.state;
    }
    // Without keys, a single one at frame 1 holds the state for good.
    if (m_keys.empty()) m_keys[1].state = state;
}

Track::Key Track::readKey(const pugi::xml_node& node, State state) {
    const auto read = [&](const char* name, double& value) { value = node.attribute(name).as_double(value); };
    read("x", state.x);
    read("y", state.y);
    read("scale", state.scaleX);
    // Only when scale is given, or a key without it would overwrite a differing scaleY. scaleX and
    // scaleY are read afterwards and win: scale="2" scaleY="3" gives 2 and 3.
    if (node.attribute("scale")) state.scaleY = state.scaleX;
    read("scaleX", state.scaleX);
    read("scaleY", state.scaleY);
    read("rotation", state.rotation);
    read("alpha", state.alpha);

    const std::string ease = node.attribute("ease").as_string("linear");
    if (ease == "jump") return {state, {}, true};
    if (ease.find("Back") != ease.npos) throw std::runtime_error("can't go beyond by itself: use one key more");
    return {state, Ease(ease)};
}

Track::Pose Track::at(int frame) const {
    // The first key after the frame, so a frame that has a key itself starts from that key.
    const auto next = m_keys.upper_bound(frame);
    if (next == m_keys.begin()) return {{}, 0};
    const auto& [start, from] = *std::prev(next);
    // Past the last key its state stays. Before a jump the old state holds until the jump's own
    // frame.
    if (next == m_keys.end() || next->second.jumps) return pose(from.state);
    // The ease is that of the key being approached. Between keys at 1 and 11, frame 6 is (6 - 1) /
    // 10 = 0.5 of the way before easing.
    const double way = next->second.ease(double(frame - start) / (next->first - start));
    const auto between = [&](double State::* part) {
        return std::lerp(from.state.*part, next->second.state.*part, way);
    };
    return pose({between(&State::x), between(&State::y), between(&State::scaleX), between(&State::scaleY),
                 between(&State::rotation), between(&State::alpha)});
}

// Scales first, then turns: a rotation of 90 with scaleX 2 and scaleY 1 gives about a = 0, b = 2,
// c = -1, d = 0.
Track::Pose Track::pose(const State& state) {
    const double angle = state.rotation * std::numbers::pi / 180;
    const double sine = std::sin(angle), cosine = std::cos(angle);
    return {{cosine * state.scaleX, sine * state.scaleX, -sine * state.scaleY, cosine * state.scaleY, state.x, state.y},
            std::clamp(state.alpha, 0.0, 1.0)};
}

}  // namespace marovell::pack
