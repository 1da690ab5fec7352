#pragma once

#include <cstddef>
#include <memory>

namespace marovell {

struct Life;

// A texture or a buffer of corners in graphics memory. It goes with whoever holds it, or with the graphics context.
class GraphicsMemory {
public:
    enum class Kind { texture, buffer };

    GraphicsMemory(std::shared_ptr<const Life> context, Kind kind);
    ~GraphicsMemory();
    GraphicsMemory(const GraphicsMemory&) = delete;
    GraphicsMemory& operator=(const GraphicsMemory&) = delete;

    bool isIn(const std::shared_ptr<const Life>& context) const { return m_context == context; }
    unsigned name() const { return m_name; }

    std::size_t size = 0;  // of a buffer, in bytes

private:
    std::shared_ptr<const Life> m_context;
    Kind m_kind;
    unsigned m_name = 0;
};

}  // namespace marovell
