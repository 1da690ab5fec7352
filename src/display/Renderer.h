#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "display/DrawList.h"
#include "display/GraphicsMemory.h"
#include "display/Lens.h"
#include "display/Page.h"
#include "display/Shader.h"
#include "display/Viewport.h"
#include "platform/Owner.h"

namespace marovell {

class Stage;

// Draws stages with OpenGL ES 2, to whatever the current context shows. What pages and stages keep in graphics memory
// is lost with the context; a new renderer brings everything there again.
class Renderer {
public:
    Renderer();
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    // Whether a stage looks other than when it was last drawn.
    bool differs(Stage& stage) const;

    // Begins a picture with what is empty, then draws stages on it, the lowest one first.
    void begin(const Viewport& view);
    void draw(Stage& stage);
    Pixels picture() const;

    // Brings pages to the graphics memory before they are drawn, as many as a frame has time for, and takes those that
    // are there from the list.
    void prepare(std::deque<std::weak_ptr<const Page>>& coming, const Viewport& view);

private:
    bool isHere(const std::shared_ptr<GraphicsMemory>& memory) const { return memory && memory->isIn(m_context); }
    void useView(const Viewport& view);
    void useVertices(DrawList& list);
    void readVerticesFrom(std::uint32_t quad);
    void lookThrough(std::uint32_t effect);
    void blend(bool screen);
    void show(const Page& page) { bring(page, page.height()); }
    void bind(const Page& page);
    int bring(const Page& page, int rows);

    std::shared_ptr<Life> m_context = std::make_shared<Life>();
    Shader m_plain{Shader::Kind::plain}, m_withEffects{Shader::Kind::withEffects};
    GraphicsMemory m_corners{m_context, GraphicsMemory::Kind::buffer};  // of the two triangles of every quad
    Viewport m_view;
    std::vector<Lens> m_lenses{1};  // one for each effect of the stage; the first one changes nothing

    // What the context is set to.
    unsigned m_buffer = 0, m_texture = 0;
    std::uint32_t m_firstQuad = 0;
    static constexpr std::uint32_t unknown = ~0U;
    std::uint32_t m_effect = unknown;
    bool m_screen = false;
};

}  // namespace marovell
