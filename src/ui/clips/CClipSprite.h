#pragma once

#include "display/Container.h"
#include "display/Image.h"

namespace marovell {

// Shows one picture of a list, chosen by its index from 0. It has no time of its own.
class CClipSprite : public Container {
public:
    using Images = std::vector<std::shared_ptr<Image>>;

    // The list stays the caller's, and is emptied at the end.
    explicit CClipSprite(std::shared_ptr<std::vector<TexturePtr>> textures);

    // These change the images and not the list.
    void addTexture(const TexturePtr& texture);
    bool containsTexture(const TexturePtr& texture) const { return texture && find(texture) < m_vImages.size(); }

    void gotoAndStop(int index);  // the nearest there is

    std::size_t totoalFrame() const { return m_textures->size(); }
    const Images& gs_vImages() const { return m_vImages; }

    // Nobody here calls these.
    void removeTexture(const TexturePtr& texture);  // the first image of it
    void removeTextureAt(std::size_t index);
    void gs_vImage(Images images) { m_vImages = std::move(images); }

protected:
    void onDispose() override;

private:
    std::size_t find(const TexturePtr& texture) const;

    std::shared_ptr<std::vector<TexturePtr>> m_textures;
    Images m_vImages;
};

}  // namespace marovell
