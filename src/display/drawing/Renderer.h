#pragma once

#include <initializer_list>
#include <optional>
#include <vector>

#include "display/drawing/Damage.h"
#include "display/drawing/DrawList.h"
#include "display/drawing/Lens.h"
#include "display/drawing/Shader.h"
#include "display/drawing/TileCache.h"
#include "display/drawing/Viewport.h"

namespace marovell {

// Draws stages with OpenGL ES 2, to whatever the current context shows. What is in graphics memory is lost with
// the context; a new renderer brings everything there again.
class Renderer {
public:
    Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    // Whether a stage looks other than when it was last drawn.
    bool differs(Stage& stage);

    // Begins a picture with what is empty, then draws stages on it, the lowest one first.
    void begin(const Viewport& view);
    void draw(Stage& stage);
    Pixels picture() const;

    // In place of both, where the picture before is still there: draws only the areas in which the new one differs.
    void mend(const Viewport& view, std::initializer_list<Stage*> stages);

    const TileCache& tiles() const { return m_tiles; }

private:
    bool update(DrawList& list);
    void useView(const Viewport& view);
    void useLenses(const DrawList& list);
    void useBatch(const DrawList::Batch& batch);
    void drawInArea(DrawList& list);
    void useVertices(const DrawList& list);
    void readVerticesFrom(std::uint32_t quad);
    void lookThrough(std::uint32_t effect);
    void blend(bool screen);

    Shader m_plain{0}, m_withOneMask{1}, m_withAllMasks{Lens::mostMasks};
    unsigned m_corners = 0;  // the buffer with those of the two triangles of every quad
    TileCache m_tiles;
    Viewport m_view;
    std::vector<Lens> m_lenses{1};  // one for each effect of the stage; the first one changes nothing

    Damage m_damage;
    std::uint64_t m_mended = 0;            // the generation of the tiles then
    std::optional<Rect> m_area;            // that is being mended
    std::vector<std::uint16_t> m_touched;  // the corners of a batch's quads in it

    // What the context is set to.
    const DrawList::Vertex* m_vertices = nullptr;
    std::uint32_t m_firstQuad = 0;
    static constexpr std::uint32_t unknown = ~0U;
    std::uint32_t m_effect = unknown;
    bool m_screen = false;
};

}  // namespace marovell
