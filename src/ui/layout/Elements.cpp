#include "ui/layout/Elements.h"

#include <cmath>

#include "display/Lettering.h"
#include "display/SlicedImage.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"
#include "ui/layout/CDisplayObjectManager.h"

namespace marovell::elements {

namespace {

double written(double number, double otherwise) {
    return std::isnan(number) ? otherwise : number;
}

// What any element can say of its node.
template <class Kind>
std::shared_ptr<Kind> placed(std::shared_ptr<Kind> node, const SControlInfo& info, bool isTouchable) {
    const SControlInfo::Look& look = info.look;
    node->x(written(info.nX, 0));
    node->y(written(info.nY, 0));
    node->pivotX(look.pivot.x);
    node->pivotY(look.pivot.y);
    node->scaleX(node->scaleX() * look.scale);
    node->scaleY(node->scaleY() * look.scale);
    node->rotation(look.rotation);
    node->alpha(look.alpha);
    node->visible(look.isVisible);
    node->touchable(look.isTouchable.value_or(isTouchable));
    if (look.addsLight) node->blend(Blend::add);
    return node;
}

// Scales are written as a pair.
template <class Kind>
std::shared_ptr<Kind> scaled(std::shared_ptr<Kind> node, const SControlInfo& info) {
    if (std::isnan(info.nScaleX)) return node;
    node->scaleX(node->scaleX() * info.nScaleX);
    node->scaleY(node->scaleY() * written(info.nScaleY, 1));
    return node;
}

std::shared_ptr<Node> picture(const std::string& name, const SControlInfo& info) {
    const TexturePtr texture = name.empty() ? nullptr : CAssetManager::getInstance().getTexture(name);
    if (!texture) return nullptr;
    if (std::isnan(info.nWidth) && std::isnan(info.nHeight)) return std::make_shared<Image>(texture);
    return stretched(texture, written(info.nWidth, texture->width()), written(info.nHeight, texture->height()));
}

void write(TextField& text, const SControlInfo& info) {
    const SControlInfo::Words& words = info.words;
    text.size(info.iSize);
    if (!words.lettering.empty()) letter(text, words.lettering);
    if (words.hasColour || words.lettering.empty()) text.color(info.uColor);
    if (!words.font.empty()) text.font(words.font);
    if (!words.font.empty() && !words.hasColour) text.color(white);  // painted letters keep their own colours
    text.text(words.key.empty() ? info.strTxt : LocalizedText::GetInstance().Get(words.key));
    text.horizontalAlign(CDisplayObjectManager::alignment(info.strAlign));
    if (words.valign == "top") text.verticalAlign(VerticalAlign::top);
    if (words.valign == "bottom") text.verticalAlign(VerticalAlign::bottom);
}

}  // namespace

std::shared_ptr<Container> container(const SControlInfo& info) {
    const auto container = std::make_shared<Container>();
    container->name(info.strid);
    return placed(container, info, true);
}

std::shared_ptr<Node> image(const SControlInfo& info) {
    const auto image = picture(info.texture(), info);
    if (!image) return nullptr;
    image->name(info.strid);
    return placed(scaled(image, info), info, false);
}

std::shared_ptr<Node> twin(const SControlInfo& info) {
    const auto twin = image(info);
    twin->scaleX(-1);
    twin->x(2 * twin->width() - 0.5);
    return twin;
}

std::shared_ptr<TextField> text(const SControlInfo& info) {
    const auto text = std::make_shared<TextField>(written(info.nWidth, 0), written(info.nHeight, 0));
    text->name(info.strid);
    write(*text, info);
    return placed(scaled(text, info), info, false);
}

std::shared_ptr<Button> button(const SControlInfo& info) {
    const auto up = picture(info.texture(), info);
    if (!up) return nullptr;
    const auto button = std::make_shared<Button>();
    button->name(info.strid);
    button->look(Button::Look::up, up);
    button->look(Button::Look::down, picture(info.strDownId, info));
    button->look(Button::Look::disabled, picture(info.strDisableId, info));
    return placed(scaled(button, info), info, true);
}

void label(Button& button, const SControlInfo& info) {
    TextField& label = button.label();
    const Rect look = label.bounds();
    label.width(written(info.nWidth, look.width));
    label.height(written(info.nHeight, look.height));
    label.x(written(info.nX, look.x + (look.width - label.width()) / 2));
    label.y(written(info.nY, look.y + (look.height - label.height()) / 2));
    write(label, info);
}

}  // namespace marovell::elements
