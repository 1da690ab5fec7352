#pragma once

#include <array>
#include <cmath>
#include <cstdint>
#include <vector>

#include "display/Color.h"
#include "display/drawing/Marks.h"
#include "display/drawing/Patch.h"
#include "display/drawing/Placement.h"

namespace marovell {

class Node;
class TileCache;
enum class Blend : std::uint8_t;

// A stage as the graphics card wants it: the corners of all quads in drawing order, and the few runs in which they can
// be drawn. It is kept from frame to frame. Nodes report what changed, and update() works only on that; the tree is
// walked only when something came, went, or changed its place in the order.
class DrawList {
public:
    struct Vertex {
        float x, y;
        std::uint16_t pageX, pageY;  // in the TileCache, counted as in Patch
        Ink ink;                     // its colour is already multiplied by its alpha
    };

    // A clip, a saturation or a turn in depth, and the one around it. The first one stands for none.
    struct Effect {
        const Node* node = nullptr;
        std::uint32_t item = 0;
        std::uint32_t outer = 0;
    };

    // The most quads that one call can draw: their corners are counted in 16 bits.
    static constexpr std::uint32_t quadsAtOnce = 16384;

    // Quads that are drawn with one call.
    struct Batch {
        std::uint32_t effect;
        bool screen;
        std::uint32_t first, count;
    };

    explicit DrawList(Node& root) : m_root(root) {}

    void moved(std::uint32_t item) { m_moved.set(item); }
    void recolored(std::uint32_t item) {
        m_moved.set(item);
        m_recolored = true;
    }
    void repainted(std::uint32_t item) { m_repainted.set(item); }
    void reordered() { m_reordered = true; }
    void density(double pixels);  // to one stage unit
    void effectChanged() { m_changed = true; }

    // Takes in what was reported. Tells whether the picture differs from the one before. Without a cache, patches stay
    // whole and can't be drawn.
    bool update(TileCache* tiles = nullptr);

    const std::vector<Vertex>& vertices() const { return m_vertices; }  // four for each quad
    const std::vector<Batch>& batches() const { return m_batches; }
    const std::vector<Effect>& effects() const { return m_effects; }

    // From the own space of an effect's node to the stage, or to the tilted plane that it lies on.
    Matrix space(const Effect& effect) const;

private:
    friend class Renderer;

    // A visible node; those in it follow it.
    struct Item {
        bool recolor(const Item& around);  // tells whether that made a difference
        Blend blendOf(const Patch& patch) const { return patch.blend == Blend() ? blend : patch.blend; }
        Ink inkOf(const Patch& patch) const;
        void cut(float scale);

        Node* node = nullptr;
        std::uint32_t parent = 0;
        std::uint32_t end = 0;  // of what is in it
        std::uint32_t patch = 0, patches = 0;
        std::uint32_t effect = 0;
        Blend blend = Blend();
        bool tilted = false;  // it is a plane of its own, on which all that is in it lies
        bool sharp = false;
        bool adapts = false;                         // it is one of the few that do more at a new place than follow
        float cutFor = 0;                            // the scale on the stage, if its pieces depend on that
        std::array<float, 3> before{NAN, NAN, NAN};  // place and scale of a sharp one at the update before
        Placement inParent, onStage;
        float alphaOnStage = -1;  // not known yet
        Color tintOnStage = white;
    };
    struct Surroundings {
        std::uint32_t parent, effect;
        Blend blend;
    };

    void list();
    void list(Node& node, Surroundings around);
    void takePatches(Item& item);
    void repaint();
    void repaintAll();
    void paint(Item& item, std::vector<Patch>& patches);
    void batch();
    void placeMoved();
    void adapt(std::uint32_t index);
    void sharpen(Item& item);
    void writeLooks(const Item& item);
    void writePlaces(const Item& item);

    static constexpr std::uint32_t first = 1;  // of the items; the one before it stands for what is around the stage

    Node& m_root;
    TileCache* m_tiles = nullptr;    // during an update
    std::uint64_t m_generation = 0;  // of the cache, when the patches were cut
    std::vector<Item> m_items, m_itemsBefore;
    std::vector<Patch> m_patches, m_patchesBefore;
    std::vector<Patch> m_painted;
    std::vector<Vertex> m_vertices;
    std::vector<Effect> m_effects;
    std::vector<Batch> m_batches;
    Marks m_moved, m_repainted;
    std::vector<std::uint32_t> m_gliding;  // sharp items that have moved since the update before
    float m_density = 1;
    bool m_reordered = true;
    bool m_recolored = false;  // only then are the colours of what moved worked out
    bool m_changed = false;    // since the last update
};

}  // namespace marovell
