#pragma once

#include <map>
#include <pugixml.hpp>

#include "display/Geometry.h"
#include "display/motion/Ease.h"

namespace marovell::pack {

// Where something is, frame by frame. Its attributes x, y, scale, scaleX, scaleY, rotation (in degrees) and alpha tell
// how it begins; its <key frame="12" alpha="0" ease="easeOut"/> elements what it has become at a frame, and how it gets
// there. What a key doesn't name stays. It shows from its first key on, or always when it has none.
class Track {
public:
    explicit Track(const pugi::xml_node& node);

    struct Pose {
        Matrix matrix;
        double alpha = 1;
    };
    // Transparent where it doesn't show.
    Pose at(int frame) const;

private:
    struct State {
        double x = 0, y = 0, scaleX = 1, scaleY = 1, rotation = 0, alpha = 1;
    };
    struct Key {
        State state;
        Ease ease;
        bool jumps = false;
    };

    static Key readKey(const pugi::xml_node& node, State state);
    static Pose pose(const State& state);

    std::map<int, Key> m_keys;
};

}  // namespace marovell::pack
