/*
 * Gathers short helpers over display nodes, textures, clips and the sound of the current world.
 * Those that add something make it, set it up, append it to the parent and return it, so the
 * caller can go on changing it. They keep no state of their own; textures and sounds are looked up
 * by name at each call.
 */
#include "pieces/Props.h"

#include "core/CCurrencyFormatter.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {

void props::place(Node& node, Point point) {
    node.x(point.x);
    node.y(point.y);
}

void props::scale(Node& node, double factor) {
    node.scaleX(factor);
    node.scaleY(factor);
}

TexturePtr props::texture(const std::string& name) {
    return CAssetManager::getInstance().getTexture(name);
}

void props::show(Image& image, const std::string& name) {
    image.texture(texture(name));
    // Must follow the new texture, or the image would take the size of the old one.
    image.takeSize();
}

std::shared_ptr<Container> props::addLayer(Container& parent) {
    const auto layer = std::make_shared<Container>();
    layer->touchable(false);
    parent.add(layer);
    return layer;
}

std::shared_ptr<Image> props::addImage(Container& parent, const std::string& name, Point point) {
    const auto image = std::make_shared<Image>(texture(name));
    image->touchable(false);
    place(*image, point);
    parent.add(image);
    return image;
}

std::shared_ptr<CClipEffect> props::addClip(Container& parent, std::string_view clip, Point point, Task onEnd) {
    // The end task belongs to the effect from here on. Unlike the other helpers that add, this one
    // leaves the touch setting as the effect has it.
    const auto effect = std::make_shared<CClipEffect>(std::move(onEnd));
    effect->setEffect(clip);
    place(*effect, point);
    parent.add(effect);
    return effect;
}

std::shared_ptr<CClipEffect> props::addLoop(Container& parent, std::string_view clip, Point point) {
    const auto loop = std::make_shared<CClipEffect>();
    loop->setEffect(clip, {}, true);
    loop->touchable(false);
    place(*loop, point);
    parent.add(loop);
    return loop;
}

void props::disposeChildren(Container& parent) {
    // Goes over a copy of the list, because a child that leaves its parent when disposed would
    // otherwise change the list under the loop.
    for (const auto& child : std::vector(parent.children())) child->dispose();
}

void props::play(const std::string& sound) {
    World::current().platform().sound.playEffect(sound);
}

void props::say(const std::string& phrase) {
    World::current().platform().sound.say(phrase);
}

void props::stop(const std::string& sound) {
    World::current().platform().sound.stop(sound);
}

std::string props::shortMoney(const BigInt& amount) {
    // The amount becomes a plain number first, so the text is meant for display and not for
    // reckoning.
    return CCurrencyFormatter::getInstance().MoneyEllipsis(amount.toNumber());
}

}  // namespace marovell
