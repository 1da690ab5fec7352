#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <vector>

#include "display/Color.h"
#include "display/Patch.h"

namespace marovell {

class Node;
class Page;

// Which entries of a list have changed: asked for in order, and free of charge when there are none.
class Marks {
public:
    void resize(std::size_t count) { m_bits.assign((count + 63) / 64, 0); }
    void set(std::uint32_t index) {
        m_bits[index / 64] |= std::uint64_t(1) << index % 64;
        m_any = true;
    }
    bool has(std::uint32_t index) const { return m_bits[index / 64] >> index % 64 & 1; }
    bool any() const { return m_any; }
    void clear() {
        std::fill(m_bits.begin(), m_bits.end(), 0);
        m_any = false;
    }

    // The first marked entry from an index on, or `end`.
    std::uint32_t next(std::uint32_t from, std::uint32_t end) const;

private:
    std::vector<std::uint64_t> m_bits;
    bool m_any = false;
};

// A stage as the graphics card wants it: the corners of all quads in drawing order, and the few runs in which they can
// be drawn. It is kept from frame to frame. Nodes report what they changed, and update() works only on that; the tree
// is walked only when something came, went, or changed its place in the order.
class DrawList {
public:
    struct Vertex {
        float x, y;
        std::uint16_t pageX, pageY;  // as in Patch
        Ink ink;                     // the colour already multiplied by alpha
    };

    explicit DrawList(Node& root) : m_root(&root) {}

    void moved(std::uint32_t item) { m_moved.set(item); }
    void repainted(std::uint32_t item) { m_repainted.set(item); }
    void reordered() { m_reordered = true; }
    void forget(std::uint32_t item) { m_items[item].node = nullptr; }

private:
    struct Item {
        Node* node;
    };

    Node* m_root;
    std::vector<Item> m_items;
    Marks m_moved, m_repainted;
    bool m_reordered = true;
};

}  // namespace marovell
