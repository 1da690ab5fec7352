#pragma once

#include <string>

#include "pack/Source.h"
#include "pack/clip/Track.h"

namespace marovell::pack {

// Makes an animation in the clipData format of a source such as
//
//   <clip frames="40" rate="40">
//     <picture region="light" x="100" blend="add">
//       <key frame="1" scale="0.2" alpha="0"/>
//       <key frame="40" scale="1.6" alpha="1" ease="easeOut"/>
//     </picture>
//   </clip>
//
// A picture turns and grows around its middle, or around pivotX and pivotY, which go from 0 to 1. <group> moves what it
// holds together. A <clip frames="20"> inside runs for itself, again and again. `loop="true"` at the top says that the
// game only ever repeats the clip: otherwise a clip inside has to be 6 frames shorter, or its end counts as the end of
// all. <scene name="" frames="20"> elements, with <label name="" frame=""/> in them, cut the clip into scenes.
// `width` and `height` at the top, with `left` and `top`, say what the clip measures; else that is what a frame shows.
class ClipMaker {
public:
    ClipMaker(std::string id, const Regions& regions) : m_id(std::move(id)), m_regions(regions) {}

    // Raises an error when the source is wrong.
    std::string make(const pugi::xml_node& clip);

private:
    struct Child {
        int object;
        Track::Pose pose;
    };
    using Frames = std::vector<std::vector<Child>>;
    using Tracks = std::vector<Track>;

    int addObject(const char* type, pugi::xml_node& object);
    int addClip(const pugi::xml_node& clip);
    int addPicture(const pugi::xml_node& picture);
    void show(const pugi::xml_node& content, const Tracks& around, Frames& frames);
    void writeFrames(pugi::xml_node clip, const Frames& frames) const;
    static void writeScenes(const pugi::xml_node& source, pugi::xml_node clip, int frames);
    std::string nameOf(int object) const;

    const std::string m_id;
    const Regions& m_regions;
    pugi::xml_document m_document;
    pugi::xml_node m_objects;
    int m_count = 0;
    int m_longestInside = 0;  // frames of a clip that runs within another
};

}  // namespace marovell::pack
