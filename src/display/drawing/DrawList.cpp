/*
 * Flattens the tree of nodes into items in drawing order, each followed by those within it, and
 * keeps a run of patches for each item and four vertices for each patch. update() repaints in
 * place, lists anew if that can't do, then places what moved; the order matters, since one step
 * can ask for the next. writeLooks() gives a vertex its ink and page corner and resets its
 * position, so writePlaces() has to follow it. Item numbers hold until the next list(), which
 * therefore clears the marks that use them.
 */
#include "display/drawing/DrawList.h"

#include <cmath>

#include "display/Container.h"
#include "display/Node.h"
#include "display/drawing/TileCache.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

static Color multiplied(Color one, Color other) {
    if (one == white) return other;
    if (other == white) return one;
    // Channels run from 0 to 255, where 255 stands for 1: 128 with 128 gives 16384 / 255 = 64.
    const auto channel = [&](int shift) { return (one >> shift & 255) * (other >> shift & 255) / 255 << shift; };
    return channel(16) | channel(8) | channel(0);
}

// As vertices need it: multiplied by alpha. Light that is added covers nothing of what is behind it, so that it can be
// drawn in one go with ordinary pictures.
static Ink blended(Color color, float alpha, Blend blend) {
    Ink ink(color, alpha);
    if (color == white) {
        ink.red = ink.green = ink.blue = ink.alpha;
    } else {
        ink.red = std::uint8_t(ink.red * ink.alpha / 255);
        ink.green = std::uint8_t(ink.green * ink.alpha / 255);
        ink.blue = std::uint8_t(ink.blue * ink.alpha / 255);
    }
    // Has to come last: the colours above need the real alpha, as in 200 * 128 / 255 = 100, and
    // would be 0 otherwise.
    if (blend == Blend::add) ink.alpha = 0;
    return ink;
}

// Multiplies the larger scale of each node up to the root: (2, 1) within (0.5, -3) gives 2 * 3 =
// 6. The lower limit keeps the result from being 0, which in cutFor means that the pieces don't
// depend on the scale.
static float scaleOnStage(const Node* node) {
    double scale = 1;
    for (; node; node = node->parent()) scale *= std::max(std::abs(node->scaleX()), std::abs(node->scaleY()));
    return std::max(float(scale), 1e-3F);
}

bool DrawList::update(TileCache* tiles) {
    m_tiles = tiles;
    const std::uint64_t generation = tiles ? tiles->generation() : 0;
    if (std::exchange(m_generation, generation) != generation) repaintAll();
    for (const std::uint32_t item : m_gliding) m_moved.set(item);  // it may have come to rest
    m_gliding.clear();
    // repaint() may find that an item needs more room and set m_reordered, so list() is considered
    // after it.
    if (m_repainted.any() && !m_reordered) repaint();
    if (m_reordered) list();
    if (m_moved.any()) placeMoved();
    return std::exchange(m_changed, false);
}

void DrawList::density(double pixels) {
    m_density = float(pixels);
    repaintAll();
}

void DrawList::repaintAll() {
    for (std::size_t item = first; item < m_items.size(); ++item) m_repainted.set(item);
    // Marking the outermost item is enough to place all of them, since placeMoved() goes on to its
    // end.
    if (m_items.size() > first) m_moved.set(first);
}

void DrawList::list() {
    // The lists before are kept for the walk, because nodes still carry their old item numbers and
    // takePatches() copies from there.
    std::swap(m_items, m_itemsBefore);
    std::swap(m_patches, m_patchesBefore);
    m_items.assign(first, {});
    m_items[0].alphaOnStage = 1;
    m_patches.clear();
    m_effects.assign(1, {});
    if (m_root.visible()) list(m_root, {0, 0, Blend::normal});
    m_vertices.resize(4 * m_patches.size());
    batch();
    // Not before the walk: takePatches() asks these marks by the old numbers.
    m_repainted.clear(m_items.size());
    m_moved.clear(m_items.size());
    if (m_items.size() > first) m_moved.set(first);
    // Lets recolor() run. New items start with an alpha of -1, which no real one matches, so the
    // looks of all get written.
    m_recolored = true;
    m_reordered = false;
}

void DrawList::list(Node& node, Surroundings around) {
    const auto index = std::uint32_t(m_items.size());
    if (node.blend() != Blend::inherited) around.blend = node.blend();
    if (node.hasEffect()) {
        m_effects.push_back({&node, index, around.effect});
        around.effect = std::uint32_t(m_effects.size() - 1);
    }
    Item& item = m_items.emplace_back();
    item.node = &node;
    item.parent = around.parent;
    item.effect = around.effect;
    item.blend = around.blend;
    item.tilted = node.tilt() != 0;
    item.sharp = node.sharp();
    if (item.sharp && node.m_drawList == this) item.before = m_itemsBefore[node.m_drawItem].before;
    // Has to come before the node gets its new number, as its old patches are found by the old
    // one.
    takePatches(item);
    item.inParent = Placement(node.matrix());
    node.m_drawList = this;
    node.m_drawItem = index;

    around.parent = index;
    for (const auto& part : node.parts()) {
        if (part->visible()) list(*part, around);
    }
    // By index, as the calls above may have moved the items in memory and left the reference
    // dangling.
    m_items[index].end = std::uint32_t(m_items.size());
}

// What a node shows is taken over from the list before, unless it has changed.
void DrawList::takePatches(Item& item) {
    const Node& node = *item.node;
    item.patch = std::uint32_t(m_patches.size());
    if (node.m_drawList == this && !m_repainted.has(node.m_drawItem)) {
        const Item& before = m_itemsBefore[node.m_drawItem];
        const auto first = m_patchesBefore.begin() + before.patch;
        m_patches.insert(m_patches.end(), first, first + before.patches);
        item.cut(before.cutFor);
    } else {
        paint(item, m_patches);
    }
    item.patches = std::uint32_t(m_patches.size()) - item.patch;
}

// A node that fails shows nothing, and keeps nobody else from being seen.
void DrawList::paint(Item& item, std::vector<Patch>& patches) {
    const std::size_t before = patches.size();
    try {
        item.node->paint(patches);
    } catch (...) {
        // Drops what the node added before it failed; the patches of earlier items stay.
        patches.erase(patches.begin() + std::ptrdiff_t(before), patches.end());
        World::current().loop().guard([] { throw; });  // reports it
    }
    const float scale = scaleOnStage(item.node);
    item.cut(m_tiles && m_tiles->cut(patches, before, scale) ? scale : 0);
}

void DrawList::repaint() {
    bool otherBlends = false;
    for (auto index = m_repainted.next(0); index < m_items.size(); index = m_repainted.next(index + 1)) {
        Item& item = m_items[index];
        m_painted.clear();
        paint(item, m_painted);
        // An item has just the room it got when it was listed. Where there were 5 patches, 3 new
        // ones are filled up with 2 empty ones, while 7 make update() list anew. The marks stay
        // set in that case, so takePatches() paints these items again instead of copying them.
        if (m_painted.size() > item.patches) {
            m_reordered = true;
            return;
        }
        // What it shows no more shrinks to nothing, until the list is made anew.
        m_painted.resize(item.patches, Patch({}, {}));
        Patch* patch = m_patches.data() + item.patch;
        for (const Patch& painted : m_painted) {
            otherBlends |= painted.blend != patch->blend;
            *patch++ = painted;
        }
        writeLooks(item);
        writePlaces(item);
    }
    m_repainted.clear(m_items.size());
    m_changed = true;
    // Effects and counts are as before, so the batches can change only through the blend of a
    // patch.
    if (otherBlends) batch();
}

void DrawList::Item::cut(float scale) {
    cutFor = scale;
    adapts = tilted || sharp || cutFor != 0;
}

bool DrawList::Item::recolor(const Item& around) {
    const float newAlpha = around.alphaOnStage * float(node->alpha());
    const Color newTint = multiplied(around.tintOnStage, node->tint());
    if (newAlpha == alphaOnStage && newTint == tintOnStage) return false;
    alphaOnStage = newAlpha;
    tintOnStage = newTint;
    return true;
}

Ink DrawList::Item::inkOf(const Patch& patch) const {
    // The alphas multiply: a patch of 128 in an item at 0.5 gets 0.5 * 128 / 255, about 0.25.
    return blended(multiplied(patch.ink.color(), tintOnStage), alphaOnStage * float(patch.ink.alpha) / 255,
                   blendOf(patch));
}

// Whatever moved takes along all that is in it.
void DrawList::placeMoved() {
    Item* const items = m_items.data();
    // Each round starts at a marked item and runs to its end, so marked ones inside it are placed
    // just once. Parents come before what is in them, so the parent's place is already new when it
    // is used.
    for (auto index = m_moved.next(first); index < m_items.size(); index = m_moved.next(index)) {
        for (const std::uint32_t end = items[index].end; index < end; ++index) {
            Item& item = items[index];
            if (m_moved.has(index)) item.inParent = Placement(item.node->matrix());
            const Item& parent = items[item.parent];
            item.onStage = parent.onStage * item.inParent;
            if (m_recolored && item.recolor(parent)) writeLooks(item);
            // May change onStage, so it comes before the corners are worked out from it.
            if (item.adapts) adapt(index);
            writePlaces(item);
        }
    }
    m_moved.clear(m_items.size());
    m_recolored = false;
    m_changed = true;
}

void DrawList::adapt(std::uint32_t index) {
    Item& item = m_items[index];
    // The way out of this plane is told by space(); left in here, it would count twice.
    if (item.tilted) item.onStage = Placement();
    if (item.sharp) sharpen(item);
    // Repainting comes earlier in update(), so the new cut is made by the next one and the old
    // pieces stay until then.
    if (item.cutFor != 0 && item.cutFor != scaleOnStage(item.node)) m_repainted.set(index);
}

// Letters that stand still are put on whole pixels, and drawn for their scale. While they glide, they keep their place
// in what is around them. While they grow or shrink, they are drawn for their own size, or for twice that.
void DrawList::sharpen(Item& item) {
    Placement& place = item.onStage;
    const float scale = std::max(std::hypot(place.axes[0], place.axes[1]), std::hypot(place.axes[2], place.axes[3]));
    const std::array now{place.shift[0], place.shift[1], scale};
    const std::array before = std::exchange(item.before, now);
    // NAN marks an item seen for the first time, which counts as standing still. One that moved is
    // noted and placed again at the next update; if it rests by then, both are equal and it gets
    // to the rounding below.
    if (before != now && !std::isnan(before[0])) {
        m_gliding.push_back(std::uint32_t(&item - m_items.data()));
        if (std::abs(scale - before[2]) > 1e-4F) item.node->drawFor(scale < 1.5F ? 1 : 2);
        return;
    }
    item.node->drawFor(scale);
    if (place.axes[1] != 0 || place.axes[2] != 0) return;
    // At 2 pixels to a unit, a shift of 10.3 becomes round(20.6) / 2 = 10.5. What is kept in
    // before is the place without rounding, so this isn't taken for a move.
    for (int i = 0; i < 4; ++i) place.shift[i] = std::round(place.shift[i] * m_density) / m_density;
}

// What a node shows, not yet where: as long as it can't be seen, all corners lie on one point.
void DrawList::writeLooks(const Item& item) {
    const Ink plain = blended(item.tintOnStage, item.alphaOnStage, item.blend);
    Vertex* vertex = m_vertices.data() + 4 * item.patch;
    const Patch* const patches = m_patches.data() + item.patch;
    for (const Patch& patch : std::span(patches, item.patches)) {
        const Ink ink = patch.ink == Ink() && patch.blend == Blend() ? plain : item.inkOf(patch);
        *vertex++ = {0, 0, patch.pageLeft, patch.pageTop, ink};
        *vertex++ = {0, 0, patch.pageRight, patch.pageTop, ink};
        *vertex++ = {0, 0, patch.pageRight, patch.pageBottom, ink};
        *vertex++ = {0, 0, patch.pageLeft, patch.pageBottom, ink};
    }
}

inline void DrawList::writePlaces(const Item& item) {
    if (item.alphaOnStage == 0) return;  // such as what only takes touches
    const Four right = item.onStage.right(), down = item.onStage.down(), shift = item.onStage.shift;
    Vertex* vertex = m_vertices.data() + 4 * item.patch;
    const Patch* const patches = m_patches.data() + item.patch;
    for (const Patch& patch : std::span(patches, item.patches)) {
        // Holds x and y of the left end, then of the right end. For a patch from (0, 0) to (20,
        // 10), shifted by (100, 50) and not scaled, upper is 100, 50, 120, 50 and lower is 100,
        // 60, 120, 60. The corners go round from the upper left, as in writeLooks().
        const Four sides = right * Four{patch.left, patch.left, patch.right, patch.right} + shift;
        const Four upper = sides + down * patch.top, lower = sides + down * patch.bottom;
        vertex[0].x = upper[0], vertex[0].y = upper[1];
        vertex[1].x = upper[2], vertex[1].y = upper[3];
        vertex[2].x = lower[2], vertex[2].y = lower[3];
        vertex[3].x = lower[0], vertex[3].y = lower[1];
        vertex += 4;
    }
}

Matrix DrawList::space(const Effect& effect) const {
    const Item& item = m_items[effect.item];
    // Not item.onStage, which adapt() resets for a tilted plane and may round for a sharp item.
    return (m_items[item.parent].onStage * item.inParent).matrix();
}

void DrawList::batch() {
    m_batches.clear();
    for (const Item& item : m_items) {
        for (std::uint32_t quad = item.patch; quad < item.patch + item.patches; ++quad) {
            const bool screen = item.blendOf(m_patches[quad]) == Blend::screen;
            Batch* last = m_batches.empty() ? nullptr : &m_batches.back();
            // Patches lie in the order of the items, so a first quad and a count are enough for a
            // run. 20000 quads that are alike become batches of 16384 and 3616. Added light needs
            // no run of its own, as its alpha is 0.
            if (last && last->effect == item.effect && last->screen == screen && last->count < quadsAtOnce) {
                ++last->count;
            } else {
                m_batches.push_back({item.effect, screen, quad, 1});
            }
        }
    }
}

}  // namespace marovell
