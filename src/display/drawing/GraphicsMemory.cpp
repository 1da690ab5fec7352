/*
 * Makes a texture or buffer and deletes it again, unless its context has gone first: the name
 * would then mean nothing, or something else.
 */
#include "display/drawing/GraphicsMemory.h"

#include <GLES2/gl2.h>

#include "platform/Owner.h"

namespace marovell {

GraphicsMemory::GraphicsMemory(std::shared_ptr<const Life> context, Kind kind)
    : m_context(std::move(context)), m_kind(kind) {
    (m_kind == Kind::texture ? glGenTextures : glGenBuffers)(1, &m_name);
}

GraphicsMemory::~GraphicsMemory() {
    if (m_context->alive) (m_kind == Kind::texture ? glDeleteTextures : glDeleteBuffers)(1, &m_name);
}

}  // namespace marovell
