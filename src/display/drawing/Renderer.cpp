/*
 * Paints draw lists with OpenGL, either as a whole picture or only within the damaged areas of the
 * one before. A list is first brought up to date, which may cut its patches anew. Then its
 * vertices are read straight from memory and its batches are drawn in order, each through the lens
 * of its effect. Members remember what the context is set to, to spare needless calls. Whatever
 * alters the view, the texture's size or the mended area must therefore put `m_effect` to unknown.
 */
#include "display/drawing/Renderer.h"

#include <GLES2/gl2.h>
#include <malloc.h>

#include <algorithm>
#include <cmath>

#include "display/Stage.h"

namespace marovell {

// The corners count from the quad at which the vertices begin to be read, not from the start of
// the list. They have 16 bits, so `quad` must stay below 16384: 4 * 16383 + 3 is 65535.
static void addTriangles(std::vector<std::uint16_t>& corners, std::uint32_t quad) {
    for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) corners.push_back(std::uint16_t(4 * quad + corner));
}

// A software renderer takes some megabytes for each frame and frees them again. If they went back to the system every
// time, getting them anew would take longer than the rest of the frame.
static void keepFreedMemory() {
#ifdef __GLIBC__
    // New blocks below 2 MB come from the heap, whose free end goes back to the system only above
    // 16 MB. Both settings hold for the whole process.
    mallopt(M_MMAP_THRESHOLD, 2 << 20);
    mallopt(M_TRIM_THRESHOLD, 16 << 20);
#endif
}

Renderer::Renderer() {
    keepFreedMemory();
    std::vector<std::uint16_t> corners;
    corners.reserve(6 * DrawList::quadsAtOnce);
    for (std::uint32_t quad = 0; quad < DrawList::quadsAtOnce; ++quad) addTriangles(corners, quad);
    glGenBuffers(1, &m_corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_corners);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(sizeof corners[0] * corners.size()), corners.data(),
                 GL_STATIC_DRAW);
    for (const unsigned part : {Shader::place, Shader::page, Shader::ink}) glEnableVertexAttribArray(part);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

bool Renderer::differs(Stage& stage) {
    return update(stage.drawList());
}

// The answer comes from the first pass alone, as the further ones only cut the same list for a new
// generation. If the tries run out, pieces without room stay left out of the picture.
bool Renderer::update(DrawList& list) {
    const bool hasChanged = list.update(&m_tiles);
    constexpr int mostTries = 12;  // enough for the cache to grow to its limit
    for (int tries = 0; m_tiles.hasOverflowed() && tries < mostTries; ++tries) {
        m_tiles.makeRoom(list.m_patches);
        m_effect = unknown;  // the shaders are told its size again
        list.update(&m_tiles);
    }
    return hasChanged;
}

void Renderer::useView(const Viewport& view) {
    if (view == m_view) return;
    const Rect& stage = view.stage;
    // OpenGL counts from the bottom: in a window 600 high, a stage that reaches from 50 to 500 has
    // its lower edge at 100.
    glViewport(GLint(stage.x), GLint(view.windowHeight - stage.bottom()), GLsizei(stage.width), GLsizei(stage.height));
    m_view = view;
    m_tiles.density(view.density);
    m_effect = unknown;
}

void Renderer::begin(const Viewport& view) {
    useView(view);
    m_mended = 0;  // what is there now can't be mended
    lookThrough(0);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::draw(Stage& stage) {
    DrawList& list = stage.drawList();
    update(list);
    if (list.batches().empty()) return;
    useVertices(list);
    useLenses(list);
    for (const DrawList::Batch& batch : list.batches()) {
        useBatch(batch);
        const std::size_t corners = 6 * sizeof(std::uint16_t) * (batch.first - m_firstQuad);  // before its own
        glDrawElements(GL_TRIANGLES, GLsizei(6 * batch.count), GL_UNSIGNED_SHORT,
                       reinterpret_cast<const void*>(corners));
    }
}

void Renderer::mend(const Viewport& view, std::initializer_list<Stage*> stages) {
    const bool isViewNew = view != m_view;
    useView(view);
    // All stages are updated before the generation is compared, because a later one may start a
    // new generation and so outdate the pieces of an earlier one.
    for (Stage* stage : stages) update(stage->drawList());
    // In another generation the same corners may show other tiles.
    if (m_mended != m_tiles.generation() || isViewNew) {
        begin(view);
        for (Stage* stage : stages) draw(*stage);
        m_damage.forget();
        m_mended = m_tiles.generation();
        return;
    }
    for (Stage* stage : stages) {
        useLenses(stage->drawList());
        m_damage.add(stage->drawList(), m_lenses);
    }
    // With a buffer bound, OpenGL would take the address of `m_touched` for an offset into it.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
    for (const Rect& area : m_damage.take()) {
        m_area = area;
        m_effect = unknown;
        lookThrough(0);
        glClear(GL_COLOR_BUFFER_BIT);
        for (Stage* stage : stages) drawInArea(stage->drawList());
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_corners);
    m_area.reset();
    m_effect = unknown;
}

// Picks the quads whose reach overlaps the area; the scissor cuts off what they show beyond it.
// `useBatch` must come before the corners are collected, since it may move `m_firstQuad`, from
// which they count.
void Renderer::drawInArea(DrawList& list) {
    if (list.batches().empty()) return;
    useVertices(list);
    useLenses(list);
    for (const DrawList::Batch& batch : list.batches()) {
        useBatch(batch);
        m_touched.clear();
        for (std::uint32_t quad = batch.first; quad < batch.first + batch.count; ++quad) {
            const Rect inside =
                intersection(Damage::reachOf(&list.vertices()[4 * quad], m_lenses[batch.effect]), *m_area);
            if (inside.width > 0 && inside.height > 0) addTriangles(m_touched, quad - m_firstQuad);
        }
        if (m_touched.empty()) continue;
        glDrawElements(GL_TRIANGLES, GLsizei(m_touched.size()), GL_UNSIGNED_SHORT, m_touched.data());
    }
}

void Renderer::useLenses(const DrawList& list) {
    if (m_effect != 0) m_effect = unknown;  // its number may now stand for another lens
    m_lenses.resize(1);
    // An effect's outer one must stand before it in the list, because the new lens is built from
    // the outer lens.
    for (std::size_t i = 1; i < list.effects().size(); ++i) {
        const DrawList::Effect& effect = list.effects()[i];
        m_lenses.emplace_back(m_lenses[effect.outer], *effect.node, list.space(effect), m_view.density);
    }
}

void Renderer::useBatch(const DrawList::Batch& batch) {
    lookThrough(batch.effect);
    blend(batch.screen);
    // When a batch ends beyond the quads that the corners can name, the vertices are read from its
    // own start. It must itself hold no more than `quadsAtOnce`.
    if (batch.first + batch.count > m_firstQuad + DrawList::quadsAtOnce) readVerticesFrom(batch.first);
}

void Renderer::useVertices(const DrawList& list) {
    m_tiles.bind();
    m_vertices = list.vertices().data();
    readVerticesFrom(0);
}

// OpenGL reads them where they are.
void Renderer::readVerticesFrom(std::uint32_t quad) {
    const DrawList::Vertex* const first = m_vertices + 4 * std::size_t(quad);
    glVertexAttribPointer(Shader::place, 2, GL_FLOAT, false, sizeof *first, &first->x);
    glVertexAttribPointer(Shader::page, 2, GL_UNSIGNED_SHORT, false, sizeof *first, &first->pageX);
    glVertexAttribPointer(Shader::ink, 4, GL_UNSIGNED_BYTE, true, sizeof *first, &first->ink);
    m_firstQuad = quad;
}

void Renderer::lookThrough(std::uint32_t effect) {
    if (std::exchange(m_effect, effect) == effect) return;
    const Lens& lens = m_lenses[effect];
    const bool isPlain = lens.maskCount == 0 && lens.saturation == 1;
    (isPlain ? m_plain : lens.maskCount <= 1 ? m_withOneMask : m_withAllMasks).lookThrough(lens, m_view, m_tiles);
    if (effect == 0 && !m_area) return glDisable(GL_SCISSOR_TEST);

    // Clips end at whole pixels.
    const auto across = [this](double x) { return GLint(std::lround(m_view.stage.x + x * m_view.density)); };
    const auto up = [this](double y) {
        return GLint(std::lround(m_view.windowHeight - m_view.stage.y - y * m_view.density));
    };
    const Rect bounds = m_area ? intersection(lens.bounds, *m_area) : lens.bounds;
    glEnable(GL_SCISSOR_TEST);
    glScissor(across(bounds.x), up(bounds.bottom()), across(bounds.right()) - across(bounds.x),
              up(bounds.y) - up(bounds.bottom()));
}

// With `screen`, two halves give 0.5 + 0.5 * (1 - 0.5) = 0.75: light adds up but doesn't pass 1.
void Renderer::blend(bool screen) {
    if (std::exchange(m_screen, screen) != screen) {
        glBlendFunc(GL_ONE, screen ? GL_ONE_MINUS_SRC_COLOR : GL_ONE_MINUS_SRC_ALPHA);
    }
}

Pixels Renderer::picture() const {
    const int width = int(m_view.windowWidth), height = int(m_view.windowHeight);
    Pixels upsideDown(width, height), picture(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.bytes.data());
    // OpenGL hands over the lowest row first, so the top row is copied from the last one.
    for (int y = 0; y < height; ++y) std::copy_n(upsideDown.at(0, height - 1 - y), 4 * width, picture.at(0, y));
    for (std::size_t alpha = 3; alpha < picture.bytes.size(); alpha += 4) picture.bytes[alpha] = 255;
    return picture;
}

}  // namespace marovell
