/*
 * Looks up textures by name, builds a screen element around them, and gives it its name, place and
 * scale through one helper. When a needed texture isn't found the result is a null pointer, which
 * the caller has to check. Images, sprites and text fields are made to ignore touches; buttons and
 * frame clips keep the setting they are made with.
 */
#include "ui/layout/CDisplayObjectManager.h"

#include <cmath>

#include "resources/loading/CAssetManager.h"

namespace marovell {

namespace {

// Hands back the pointer it was given in its own type, so that makers can return it directly. Each
// value is tested by itself: with NaN for x and 20 for y, only y is set.
template <class Kind>
std::shared_ptr<Kind> place(std::shared_ptr<Kind> node, const std::string& name, double x, double y, double scaleX,
                            double scaleY) {
    node->name(name);
    if (!std::isnan(x)) node->x(x);
    if (!std::isnan(y)) node->y(y);
    if (!std::isnan(scaleX)) node->scaleX(scaleX);
    if (!std::isnan(scaleY)) node->scaleY(scaleY);
    return node;
}

TexturePtr find(const std::string& texture) {
    // Without a name the asset manager isn't asked, which lets makeButton() pass on states that it
    // was given no texture for.
    return texture.empty() ? nullptr : CAssetManager::getInstance().getTexture(texture);
}

}  // namespace

std::shared_ptr<Image> CDisplayObjectManager::makeImage(const std::string& name, double x, double y, double scaleX,
                                                        double scaleY) {
    const TexturePtr texture = find(name);
    if (!texture) return nullptr;
    const auto image = std::make_shared<Image>(texture);
    image->touchable(false);
    return place(image, name, x, y, scaleX, scaleY);
}

std::shared_ptr<Button> CDisplayObjectManager::makeButton(const std::string& up, double x, double y, double scaleX,
                                                          double scaleY, const std::string& down,
                                                          const std::string& disabled) {
    const TexturePtr texture = find(up);
    // Only the up texture decides whether there is a button; the other two may be null.
    if (!texture) return nullptr;
    return place(std::make_shared<Button>(texture, find(down), find(disabled)), up, x, y, scaleX, scaleY);
}

std::shared_ptr<TextField> CDisplayObjectManager::makeTextField(const std::string& id, double x, double y, double width,
                                                                double height, Color color, double size,
                                                                const std::string& text, const std::string& align,
                                                                double scaleX, double scaleY) {
    // place() can skip a NaN, but the constructor needs some number, so an unknown width or height
    // becomes 0.
    const auto field = std::make_shared<TextField>(std::isnan(width) ? 0 : width, std::isnan(height) ? 0 : height, text,
                                                   "nanumgothic", size, color);
    field->horizontalAlign(alignment(align));
    field->touchable(false);
    return place(field, id, x, y, scaleX, scaleY);
}

std::shared_ptr<Container> CDisplayObjectManager::makeSprite(const std::string& texture, double x, double y,
                                                             double scaleX, double scaleY) {
    // The picture stays at 0, 0 in its own size, because place and scale go to the container.
    // Given to both, a scale of 2 would show as 4.
    const auto image = makeImage(texture, 0, 0);
    if (!image) return nullptr;
    const auto sprite = std::make_shared<Container>();
    sprite->add(image);
    sprite->touchable(false);
    return place(sprite, texture, x, y, scaleX, scaleY);
}

std::shared_ptr<FrameClip> CDisplayObjectManager::makeFrameClip(const std::string& prefix, double x, double y,
                                                                double scaleX, double scaleY) {
    auto textures = CAssetManager::getInstance().getTextures(prefix);
    if (textures.empty()) return nullptr;
    return place(std::make_shared<FrameClip>(std::move(textures)), prefix, x, y, scaleX, scaleY);
}

HorizontalAlign CDisplayObjectManager::alignment(const std::string& align) {
    if (align == "left") return HorizontalAlign::left;
    // Whatever is neither "left" nor "center" ends up right, and so does the default of
    // makeTextField(). Case matters: "Center" gives right.
    return align == "center" ? HorizontalAlign::center : HorizontalAlign::right;
}

}  // namespace marovell
