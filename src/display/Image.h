#pragma once

#include "display/Node.h"
#include "display/Texture.h"

namespace marovell {

// Shows a texture, in the texture's own size when it gets its first one. Without a texture it draws nothing.
class Image : public Node {
public:
    explicit Image(TexturePtr texture = nullptr);

    // A new texture is stretched over the size of the one before, unless takeSize() is called after.
    const TexturePtr& texture() const { return m_texture; }
    void texture(TexturePtr texture);
    void takeSize();

    Rect content() const override { return {0, 0, m_contentWidth, m_contentHeight}; }

protected:
    void paint(std::vector<Patch>& patches) const override;

private:
    TexturePtr m_texture;
    double m_contentWidth = 0, m_contentHeight = 0;
};

}  // namespace marovell
