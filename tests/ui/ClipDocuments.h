#pragma once

#include <gtest/gtest.h>

#include <cmath>

#include "display/Stage.h"
#include "resources/loading/CAssetManager.h"
#include "support/TestWorld.h"

namespace marovell {

// Small animations for tests, written as documents.
namespace clips {

inline XmlPtr document(const std::string& objects, const std::string& attributes = "frameRate='40'") {
    return std::get<XmlPtr>(readXml("<clipData " + attributes + "><objects>" + objects + "</objects></clipData>"));
}

inline std::string child(int object, double x) {
    return "<child object='" + std::to_string(object) + "'><position x='" + std::to_string(x) + "' y='0'/></child>";
}

inline std::string scene(const std::string& name, int frames, const std::string& labels = {}) {
    return "<scene name='" + name + "' numFrames='" + std::to_string(frames) + "'>" + labels + "</scene>";
}

// A clip whose frames each show an object at the place of their number, and maybe more.
inline std::string film(int frames, int object, const std::string& more = {}, std::string scenes = {}) {
    std::string list;
    for (int i = 1; i <= frames; ++i) list += "<frame>" + child(object, i) + more + "</frame>";
    if (scenes.empty()) scenes = scene("", frames);
    return "<object type='movie clip'><frames>" + list + "</frames><scenes>" + scenes + "</scenes></object>";
}

inline std::string still(const std::string& children) {
    return "<object type='movie clip'><frames><frame>" + children + "</frame></frames><scenes>" + scene("", 1) +
           "</scenes></object>";
}

inline const std::string image = "<object type='image'><texture region='dot'/></object>";

}  // namespace clips

using Numbers = std::vector<int>;

// A stage for them, with the picture that they show.
struct ClipStage : testing::Test {
    ClipStage() { CAssetManager::getInstance().assetLoadProcess("dot", Pixels(4, 4)); }

    // The left edges of all pictures that can be seen.
    std::vector<int> seen() {
        stage->drawList().update();
        std::vector<int> edges;
        const auto& vertices = stage->drawList().vertices();
        for (std::size_t i = 0; i < vertices.size(); i += 4) {
            if (vertices[i].x != vertices[i + 1].x) edges.push_back(int(std::lround(vertices[i].x)));
        }
        return edges;
    }

    TestWorld world;
    std::shared_ptr<Stage> stage = std::make_shared<Stage>();
};

}  // namespace marovell
