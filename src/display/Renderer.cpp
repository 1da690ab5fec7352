/*
 * Draws a stage's list of quads with OpenGL and brings pages to graphics memory, whole or a few
 * rows at a time. begin() sets the view and clears, then draw() uploads vertices if needed and
 * goes through the batches in order. The current view, effect, buffer, texture and blending are
 * remembered to skip repeated OpenGL calls, so whatever changes one of them in OpenGL must update
 * its member too.
 */
#include "display/Renderer.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "display/Stage.h"

namespace marovell {

// How OpenGL wants places in a buffer.
static const void* bytes(std::size_t count) {
    return reinterpret_cast<const void*>(count);
}

Renderer::Renderer() {
    std::vector<std::uint16_t> corners;
    corners.reserve(6 * DrawList::quadsAtOnce);
    // Two triangles for each quad's four corners; quad 1 gets 4, 5, 6, 4, 6, 7. The numbers have
    // 16 bits, which is why one set of them reaches just quadsAtOnce quads.
    for (std::uint32_t quad = 0; quad < DrawList::quadsAtOnce; ++quad) {
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) corners.push_back(std::uint16_t(4 * quad + corner));
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_corners.name());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(sizeof corners[0] * corners.size()), corners.data(),
                 GL_STATIC_DRAW);
    for (const unsigned part : {Shader::place, Shader::page, Shader::ink}) glEnableVertexAttribArray(part);
    glEnable(GL_BLEND);
    // Expects colours that are already multiplied by their alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

Renderer::~Renderer() {
    m_context->alive = false;  // everything goes with it
}

bool Renderer::differs(Stage& stage) const {
    DrawList& list = stage.drawList();
    return list.update() || std::ranges::any_of(list.batches(), [&](const DrawList::Batch& batch) {
               const Page* page = batch.page;
               return !isHere(list.m_memory) || (page && (!isHere(page->m_memory) || page->m_changed.any()));
           });
}

void Renderer::useView(const Viewport& view) {
    if (view == m_view) return;
    const Rect& stage = view.stage;
    // OpenGL counts from the bottom: in a window 800 high, a stage from 100 to 650 starts at 150.
    glViewport(GLint(stage.x), GLint(view.windowHeight - stage.bottom()), GLsizei(stage.width), GLsizei(stage.height));
    m_view = view;
    // The lens is set up with the view, so the next lookThrough() must not skip it.
    m_effect = unknown;
}

void Renderer::begin(const Viewport& view) {
    useView(view);
    // Clearing obeys the scissor, which a clip of the last frame may have left on.
    lookThrough(0);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::draw(Stage& stage) {
    DrawList& list = stage.drawList();
    list.update();
    if (list.batches().empty()) return;
    useVertices(list);

    // Effect numbers mean something else in each list. Without going back to 0, an effect 1 left
    // from another stage would pass for this one's, and its new lens would not be used.
    lookThrough(0);
    m_lenses.resize(1);
    for (std::size_t i = 1; i < list.effects().size(); ++i) {
        const DrawList::Effect& effect = list.effects()[i];
        // An effect builds on the lens of the one around it, so the outer one must come earlier in
        // the list.
        m_lenses.emplace_back(m_lenses[effect.outer], *effect.node, list.space(effect), m_view.density);
    }
    for (const DrawList::Batch& batch : list.batches()) {
        lookThrough(batch.effect);
        if (batch.page) show(*batch.page);
        blend(batch.screen);
        // When a batch ends beyond the reach of the corner numbers, the vertices are read from its
        // first quad on, and counting starts there. Each quad has six numbers of two bytes, hence
        // the 12.
        if (batch.first + batch.count > m_firstQuad + DrawList::quadsAtOnce) readVerticesFrom(batch.first);
        glDrawElements(GL_TRIANGLES, GLsizei(6 * batch.count), GL_UNSIGNED_SHORT,
                       bytes(12 * std::size_t(batch.first - m_firstQuad)));
    }
}

void Renderer::useVertices(DrawList& list) {
    if (!isHere(list.m_memory)) {
        list.m_memory = std::make_shared<GraphicsMemory>(m_context, GraphicsMemory::Kind::buffer);
        list.m_uploaded = false;
        m_buffer = 0;  // the new one may have the name of one that has gone
    }
    GraphicsMemory& memory = *list.m_memory;
    const bool other = std::exchange(m_buffer, memory.name()) != memory.name();
    if (other) glBindBuffer(GL_ARRAY_BUFFER, memory.name());
    // OpenGL ties the vertex layout to the buffer bound at that moment, so another buffer needs it
    // set again, even from quad 0.
    if (other || m_firstQuad != 0) readVerticesFrom(0);
    if (std::exchange(list.m_uploaded, true)) return;

    const auto& vertices = list.vertices();
    const std::size_t size = sizeof vertices[0] * vertices.size();
    // With an unchanged size the buffer's storage is written over instead of being made anew.
    if (std::exchange(memory.size, size) == size) {
        glBufferSubData(GL_ARRAY_BUFFER, 0, GLsizeiptr(size), vertices.data());
    } else {
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(size), vertices.data(), GL_DYNAMIC_DRAW);
    }
}

void Renderer::readVerticesFrom(std::uint32_t quad) {
    using Vertex = DrawList::Vertex;
    const std::size_t first = 4 * sizeof(Vertex) * quad;
    glVertexAttribPointer(Shader::place, 2, GL_FLOAT, false, sizeof(Vertex), bytes(first + offsetof(Vertex, x)));
    // Places on the page arrive as the plain numbers they are, while the ink's bytes are scaled,
    // 255 to 1.
    glVertexAttribPointer(Shader::page, 2, GL_UNSIGNED_SHORT, false, sizeof(Vertex),
                          bytes(first + offsetof(Vertex, pageX)));
    glVertexAttribPointer(Shader::ink, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), bytes(first + offsetof(Vertex, ink)));
    m_firstQuad = quad;
}

void Renderer::lookThrough(std::uint32_t effect) {
    if (std::exchange(m_effect, effect) == effect) return;
    const Lens& lens = m_lenses[effect];
    const bool plain = lens.maskCount == 0 && lens.saturation == 1;
    (plain ? m_plain : m_withEffects).lookThrough(lens, m_view);
    if (effect == 0) return glDisable(GL_SCISSOR_TEST);

    // Clips end at whole pixels.
    const auto across = [this](double x) { return GLint(std::lround(m_view.stage.x + x * m_view.density)); };
    const auto up = [this](double y) {
        return GLint(std::lround(m_view.windowHeight - m_view.stage.y - y * m_view.density));
    };
    const Rect& bounds = lens.bounds;
    glEnable(GL_SCISSOR_TEST);
    // Edges are rounded before they are subtracted, so clips that touch share an edge. At density
    // 1.5, with the stage at 0, a clip from 1 to 3 covers pixels 2 to 5, and a neighbour from 3 on
    // starts at 5.
    glScissor(across(bounds.x), up(bounds.bottom()), across(bounds.right()) - across(bounds.x),
              up(bounds.y) - up(bounds.bottom()));
}

void Renderer::blend(bool screen) {
    if (std::exchange(m_screen, screen) != screen) {
        // Screen brightens without going past full: 0.5 over 0.5 gives 0.5 + 0.5 * (1 - 0.5) =
        // 0.75.
        glBlendFunc(GL_ONE, screen ? GL_ONE_MINUS_SRC_COLOR : GL_ONE_MINUS_SRC_ALPHA);
    }
}

// Makes a page the one that is drawn, with room for all its rows.
void Renderer::bind(const Page& page) {
    const bool half = page.canBeHalved(m_view.density);
    // A page that is there whole stays so, even if half would now do. A halved one is made anew
    // once the window has become too fine for it.
    if (isHere(page.m_memory) && (half || !page.m_halved)) {
        const unsigned name = page.m_memory->name();
        if (std::exchange(m_texture, name) != name) glBindTexture(GL_TEXTURE_2D, name);
        return;
    }
    page.m_memory = std::make_shared<GraphicsMemory>(m_context, GraphicsMemory::Kind::texture);
    page.m_halved = half;
    // The new texture has no picture yet, so all rows count as changed and bring() fills them.
    page.m_changed = {0, page.height()};
    glBindTexture(GL_TEXTURE_2D, m_texture = page.m_memory->name());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, page.width() >> half, page.height() >> half, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 nullptr);
    // The default filter wants smaller copies, and without them the texture could not be sampled.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

// Of the page that is bound. Some old devices can't do that for pages of any size.
static void makeSmallerCopies() {
    const std::string_view extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    if (extensions.find("GL_OES_texture_npot") == extensions.npos) return;
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
}

// Binds a page, and writes about so many of the rows that are new; returns their number.
int Renderer::bring(const Page& page, int rows) {
    bind(page);
    Page::Rows& changed = page.m_changed;
    if (!changed.any()) return 0;
    // Halving takes rows in pairs, so an odd number is rounded up, but not past the last changed
    // row.
    rows = std::min(rows + rows % 2, changed.to - changed.from);
    const auto write = [](int y, int width, int height, const std::uint8_t* bytes) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, bytes);
    };
    if (page.m_halved) {
        const Pixels half = page.halve(changed.from, rows);
        // The range counts rows of the full page; the halved texture has one for every two.
        write(changed.from / 2, half.width, half.height, half.bytes.data());
    } else {
        write(changed.from, page.width(), rows, page.load().at(0, changed.from));
    }
    changed.from += rows;
    if (changed.any()) return rows;
    // Not before the last row, as a page may take several calls and each reads its pixels.
    page.unload();
    if (page.m_shrinks) makeSmallerCopies();
    return rows;
}

void Renderer::prepare(std::deque<std::weak_ptr<const Page>>& coming, const Viewport& view) {
    // Must come first, as the window's density decides whether pages are halved.
    useView(view);
    // About a million pixels a call, counted at full size. A new page of 2048 by 2048 gets 512
    // rows each time and is done after four calls; until then it stays at the front. Pages that
    // have gone are dropped.
    for (int pixels = 1 << 20; pixels > 0 && !coming.empty();) {
        if (const auto page = coming.front().lock()) {
            // At least one row, so that a page wider than what is left still gets on.
            pixels -= page->width() * bring(*page, std::max(1, pixels / page->width()));
            if (page->m_changed.any()) return;
        }
        coming.pop_front();
    }
}

Pixels Renderer::picture() const {
    const int width = int(m_view.windowWidth), height = int(m_view.windowHeight);
    Pixels upsideDown(width, height), picture(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.bytes.data());
    // OpenGL gives the bottom row first.
    for (int y = 0; y < height; ++y) std::copy_n(upsideDown.at(0, height - 1 - y), 4 * width, picture.at(0, y));
    // Blending leaves its own alpha in the window, which would make the picture see-through.
    for (std::size_t alpha = 3; alpha < picture.bytes.size(); alpha += 4) picture.bytes[alpha] = 255;
    return picture;
}

}  // namespace marovell
