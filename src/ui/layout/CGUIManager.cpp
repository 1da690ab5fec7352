#include "ui/layout/CGUIManager.h"

#include <stdexcept>

#include "base/CAssert.h"
#include "base/CDebug.h"
#include "ui/layout/Elements.h"

namespace marovell {

namespace {

bool isElement(const pugi::xml_node& node) {
    return node.type() == pugi::node_element;
}

bool isTrue(const pugi::xml_node& element, const char* flag) {
    return std::string_view(element.attribute(flag).value()) == "true";
}

// What can't be made is an error.
template <class Kind>
std::shared_ptr<Kind> made(std::shared_ptr<Kind> node, const char* maker, const SControlInfo& info) {
    if (!node) {
        if (info.strType == "image") debug("LOG1", "MakeImage Not found:", info.strid);
        CAssert(false, std::string(maker) + " Error 발생. :" + info.strid);
    }
    return node;
}

}  // namespace

void CGUIManager::addXML(const XmlPtr& layout, Container& parent) {
    CAssert(layout != nullptr, "a layout is missing");
    m_oView = &parent;
    m_layout = layout->document_element().child("UIPosition").attribute("name").value();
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
        const auto container = add(elements::container(info), level);
        info.oDisplayObject = container;
        const bool isPassed = info.bPass;
        file(id, std::move(info));
        return {*container, id, isPassed};
    }
    if (info.strType == "Button" && !id.empty()) {
        const char* maker = m_oHashGroup.contains(level.group) ? "MakeButton2-2" : "MakeButton2";
        std::shared_ptr<Button> button;
        if (!info.bPass && !level.isPassed) button = add(made(elements::button(info), maker, info), level);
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
        if (level.isButton) return elements::label(static_cast<Button&>(level.container), info);
        if (isBuilt) {
            const auto text = add(elements::text(info), level);
            text->autoScale(true);
            info.oDisplayObject = text;
        }
    } else if (info.strType == "image") {
        if (isTrue(element, "spriteType")) {
            info.oDisplayObject = add(elements::container(info), level);
        } else if (isBuilt) {
            info.oDisplayObject = add(made(elements::image(info), "MakeImage", info), level);
            if (isTrue(element, "symmetry")) add(elements::twin(info), level);
        }
    } else if (info.strType == "Button") {
        if (isBuilt) info.oDisplayObject = add(made(elements::button(info), "MakeBtn", info), level);
    } else {
        return;
    }
    info.oDisplayObjectParent = std::static_pointer_cast<Node>(level.container.weak_from_this().lock());
    file(level.group, std::move(info));
}

void CGUIManager::file(const std::string& group, SControlInfo info) {
    m_entries.push_back({group, std::make_unique<SControlInfo>(std::move(info))});
}

SControlInfo* CGUIManager::find(std::optional<std::string_view> group, std::string_view id) const {
    for (const auto& [inGroup, info] : m_entries) {
        if (info->strid == id && inGroup == group.value_or(inGroup)) return info.get();
    }
    return nullptr;
}

SControlInfo* CGUIManager::getChildInfo(std::string_view id) const {
    if (SControlInfo* const info = find({}, id)) return info;
    throw std::invalid_argument("there is no " + nameOf(id));
}

SControlInfo* CGUIManager::getParentChildInfo(std::string_view group, std::string_view id) const {
    if (SControlInfo* const info = find(group, id)) return info;
    throw std::invalid_argument("there is no " + nameOf(id) + " in " + std::string(group));
}

void CGUIManager::refuseKind(const SControlInfo& info) const {
    throw std::invalid_argument(nameOf(info.strid) + " is of another kind");
}

std::string CGUIManager::nameOf(std::string_view id) const {
    return "element \"" + std::string(id) + "\" of the layout " + m_layout;
}

Container& CGUIManager::getCreteChild(Container& target, std::string_view group) const {
    for (const auto& [inGroup, info] : m_entries) {
        if (inGroup != group || info->bPass || info->strid == group) continue;
        std::shared_ptr<Node> copy;
        if (info->strType == "textField") copy = elements::text(*info);
        if (info->strType == "image") copy = elements::image(*info);
        if (info->strType == "Button") copy = elements::button(*info);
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
