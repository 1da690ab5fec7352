#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "display/Container.h"
#include "display/TextField.h"
#include "display/Texture.h"

namespace marovell::bench {

// A scene in which the engine is measured beside other 2D libraries, built of ordinary nodes as a screen would build
// it:
//
//     sprites   5,000 pictures that fly about
//     tree      1,000 groups of five pictures that fly about, turn and grow
//     table     a background, cards, chips, labels and overlays, of which a tenth moves
//     counters  200 numbers that change in every frame
//
// The numbers come from a fixed seed, so that everybody draws the same.
class Scene {
public:
    Scene(const std::string& name, Container& stage);

    // Moves and changes everything by one frame.
    void step();

private:
    // Where something is, and how it goes on from there.
    struct Course {
        void step();

        float x, y, angle, scale, alpha;
        float stepX, stepY, stepAngle, stepScale;
    };
    struct Mover {
        Course course;
        std::shared_ptr<Node> node;
        bool turns;
    };
    struct Counter {
        int number;
        std::shared_ptr<TextField> text;
    };

    void sprites();
    void tree();
    void table();
    void counters();

    int random(int end);
    float randomStep();
    Course course();
    Course pieceCourse(int piece);
    std::shared_ptr<Node> image(int index, int width, int height);
    void fly(std::shared_ptr<Node> node, const Course& course);
    void put(std::shared_ptr<TextField> text, const Course& course);
    std::string digits(int number) const;

    Container& m_stage;
    std::shared_ptr<Page> m_atlas;
    std::map<std::pair<int, int>, TexturePtr> m_textures;  // its pictures, by index and width
    std::uint32_t m_seed = 1;
    std::uint64_t m_frame = 0;
    std::vector<Mover> m_movers;
    std::vector<Counter> m_counters;
};

}  // namespace marovell::bench
