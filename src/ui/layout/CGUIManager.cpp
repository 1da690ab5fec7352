#include "ui/layout/CGUIManager.h"

#include <cmath>

#include "base/CAssert.h"
#include "base/CDebug.h"
#include "ui/layout/CDisplayObjectManager.h"

namespace marovell {

namespace {

bool isElement(const pugi::xml_node& node) {
    return node.type() == pugi::node_element;
}

bool isTrue(const pugi::xml_node& element, const char* flag) {
    return std::string_view(element.attribute(flag).value()) == "true";
}

// Scales are written as a pair.
std::pair<double, double> scales(const SControlInfo& info) {
    return std::isnan(info.nScaleX) ? std::pair(1.0, 1.0) : std::pair(info.nScaleX, info.nScaleY);
}

// Without a place of its own the label lies over the middle of the button.
void setLabel(Button& button, const SControlInfo& info) {
    TextField& label = button.label();
    const Rect look{label.x(), label.y(), label.width(), label.height()};
    if (!std::isnan(info.nWidth)) label.width(info.nWidth);
    if (!std::isnan(info.nHeight)) label.height(info.nHeight);
    label.x(std::isnan(info.nX) ? look.x + (look.width - label.width()) / 2 : info.nX);
    label.y(std::isnan(info.nY) ? look.y + (look.height - label.height()) / 2 : info.nY);
    label.color(info.uColor);
    label.size(info.iSize);
    label.text(info.strTxt);
    label.horizontalAlign(CDisplayObjectManager::alignment(info.strAlign));
}

std::shared_ptr<Container> makeContainer(const SControlInfo& info) {
    const auto container = std::make_shared<Container>();
    if (!std::isnan(info.nX)) container->x(info.nX);
    if (!std::isnan(info.nY)) container->y(info.nY);
    return container;
}

std::shared_ptr<Image> makeImage(const SControlInfo& info) {
    const auto [scaleX, scaleY] = scales(info);
    return CDisplayObjectManager::makeImage(info.texture(), info.nX, info.nY, scaleX, scaleY);
}

std::shared_ptr<TextField> makeText(const SControlInfo& info) {
    const auto [scaleX, scaleY] = scales(info);
    return CDisplayObjectManager::makeTextField(info.strid, info.nX, info.nY, info.nWidth, info.nHeight, info.uColor,
                                                info.iSize, info.strTxt, info.strAlign, scaleX, scaleY);
}

std::shared_ptr<Button> makeButton(const SControlInfo& info) {
    const auto [scaleX, scaleY] = scales(info);
    return CDisplayObjectManager::makeButton(info.texture(), info.nX, info.nY, scaleX, scaleY, info.strDownId,
                                             info.strDisableId);
}

// The right half of a picture that is the same on both sides.
std::shared_ptr<Image> makeTwin(const SControlInfo& info) {
    const auto twin = makeImage(info);
    twin->scaleX(-1);
    twin->x(2 * twin->width() - 0.5);
    return twin;
}

// What can't be made is an error.
template <class Kind>
std::shared_ptr<Kind> made(std::shared_ptr<Kind> node, const char* maker, const SControlInfo& info) {
    if (!node) {
        debug("LOG1", maker, " Not found:", info.strid);
        CAssert(false, std::string(maker) + " Error 발생. :" + info.strid);
    }
    return node;
}

}  // namespace

void CGUIManager::addXML(const XmlPtr& layout, Container& parent) {
    CAssert(layout != nullptr, "a layout is missing");
    m_oView = &parent;
    m_viewLife = parent.life();
    build(layout->document_element(), {parent, "root"});
}

void CGUIManager::build(const pugi::xml_node& elements, const Level& level) {
    for (const pugi::xml_node element : elements.children()) {
        if (!isElement(element)) continue;
        const bool hasId = element.attribute("id");
        const bool isParent = element.find_child(isElement);
        if (isParent) {
            build(element,
                  hasId ? buildParent(SControlInfo(element), level) : Level{level.container, "root", level.isPassed});
        } else if (hasId) {
            buildLeaf(SControlInfo(element), element, level);
        }
    }
}

CGUIManager::Level CGUIManager::buildParent(SControlInfo info, const Level& level) {
    const std::string id = info.strid;
    if (info.strType == "MovieClip" && !id.empty()) {
        if (!m_oHashGroup.insert(id).second) return {level.container, id};
        const auto container = add(makeContainer(info), level);
        container->name(id);
        info.oDisplayObject = container;
        const bool isPassed = info.bPass;
        file(id, std::move(info));
        return {*container, id, isPassed};
    }
    if (info.strType == "Button" && !id.empty()) {
        const char* maker = m_oHashGroup.contains(level.group) ? "MakeButton2-2" : "MakeButton2";
        std::shared_ptr<Button> button;
        if (!info.bPass && !level.isPassed) button = add(made(makeButton(info), maker, info), level);
        info.oDisplayObject = button;
        m_oHashGroup.insert(level.group);
        file(level.group, std::move(info));
        if (button) return {*button, id, false, true};
    }
    return {level.container, id, level.isPassed};
}

void CGUIManager::buildLeaf(SControlInfo info, const pugi::xml_node& element, const Level& level) {
    const bool isBuilt = !info.bPass && !level.isPassed;
    if (info.strType == "textField") {
        if (level.isButton) return setLabel(static_cast<Button&>(level.container), info);
        if (isBuilt) {
            const auto text = add(makeText(info), level);
            text->autoScale(true);
            info.oDisplayObject = text;
        }
    } else if (info.strType == "image") {
        if (isTrue(element, "spriteType")) {
            info.oDisplayObject = add(makeContainer(info), level);
        } else if (isBuilt) {
            info.oDisplayObject = add(made(makeImage(info), "MakeImage", info), level);
            if (isTrue(element, "symmetry")) add(makeTwin(info), level);
        }
    } else if (info.strType == "Button") {
        if (isBuilt) info.oDisplayObject = add(made(makeButton(info), "MakeBtn", info), level);
    } else {
        return;
    }
    info.oDisplayObjectParent = std::static_pointer_cast<Node>(level.container.weak_from_this().lock());
    file(level.group, std::move(info));
}

void CGUIManager::file(const std::string& group, SControlInfo info) {
    m_entries.push_back({group, std::make_unique<SControlInfo>(std::move(info))});
}

SControlInfo* CGUIManager::getChildInfo(std::string_view id) const {
    for (const auto& [group, info] : m_entries) {
        if (info->strid == id) return info.get();
    }
    return nullptr;
}

SControlInfo* CGUIManager::getParentChildInfo(std::string_view group, std::string_view id) const {
    for (const auto& [inGroup, info] : m_entries) {
        if (inGroup == group && info->strid == id) return info.get();
    }
    return nullptr;
}

Container& CGUIManager::getCreteChild(Container& target, std::string_view group) const {
    for (const auto& [inGroup, info] : m_entries) {
        if (inGroup != group || info->bPass || info->strid == group) continue;
        std::shared_ptr<Node> copy;
        if (info->strType == "textField") copy = makeText(*info);
        if (info->strType == "image") copy = makeImage(*info);
        if (info->strType == "Button") copy = makeButton(*info);
        if (copy) target.add(copy);
    }
    return target;
}

void CGUIManager::addEvent(std::string_view id, const Callback<void(Button&)>& listener) {
    const auto button = getDisplayObject<Button>(id);
    if (!button || !button->triggered().empty()) return;
    button->triggered().add({*m_listeners, [listener](Button& tapped) { listener(tapped); }});
}

std::string CGUIManager::optimizing(std::string text) {
    std::erase(text, '\r');
    return text;
}

void CGUIManager::onDispose() {
    if (m_oView && m_viewLife->alive) m_oView->removeAll();
    removeEvent();
    for (const auto& node : m_built) node->dispose();
    m_built.clear();
    m_entries.clear();
}

}  // namespace marovell
