#pragma once

#include <optional>
#include <pugixml.hpp>
#include <variant>

#include "ui/clips/CFrameData.h"
#include "ui/clips/ClipScenes.h"

namespace marovell {

// A clipData document, read once for all clips that are made of it. It knows its pictures by name only, so that it
// keeps no atlas in memory.
//
//     <clipData frameRate="40"><objects>
//       <object name="coin_102" type="movie clip">
//         <frames><frame><child object="1"><position x="20" y="0"/><alpha>0.5</alpha></child></frame></frames>
//         <scenes><scene name="" numFrames="1"><label name="start" frame="1"/></scene></scenes></object>
//       <object name="coin_103" type="sprite"><children><child object="2"/></children></object>
//       <object name="coin_104" type="image"><texture region="Coin" blend="add"/></object>
//     </objects></clipData>
//
// The first object is the whole animation. Each other one belongs to one clip or sprite, which may show it in many
// frames.
struct ClipDocument {
    struct Clip {
        ClipFrames frames;
        ClipScenes scenes;
    };
    struct Sprite {};
    struct Image {
        std::string region;
        Blend blend;
    };
    struct Object {
        std::string name;
        Placement place;  // as long as no frame has shown it
        float alpha;
        std::variant<Clip, Sprite, Image> kind;
        std::vector<std::uint32_t> parts = {};  // the objects that belong to it
    };

    // Raises an error when the document can't be played.
    explicit ClipDocument(const pugi::xml_node& clipData);

    double frameRate;
    int longestClip = 0;       // its frames; what is much shorter than that never ends the animation
    std::optional<Rect> mask;  // outside of which nothing is seen
    std::optional<Rect> size;  // what it measures, whichever frame is seen
    std::vector<Object> objects;
};

}  // namespace marovell
