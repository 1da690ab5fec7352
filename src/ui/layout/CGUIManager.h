#pragma once

#include <set>
#include <vector>

#include "display/Button.h"
#include "resources/loading/Content.h"
#include "ui/layout/SControlInfo.h"

namespace marovell {

// Builds a screen from its layout, and finds the elements by their ids. An element belongs to the group of the element
// that it is in, a container also to its own; the uppermost are in the group "root". An id that several groups have is
// looked up in its group; otherwise the one that was built first is found.
//
//     m_oGUI.addXML(CAssetManager::getInstance().getXml("alertpopupdata"), *this);
//     m_oTitle = m_oGUI.getDisplayObject<TextField>("title");
//     m_oGUI.addEvent("close", {*this, [this](Button&) { close(); }});
class CGUIManager : public Owner {
public:
    // A picture that is missing is an error, which leaves what was built before it.
    void addXML(const XmlPtr& layout, Container& parent);

    // An id that the layout lacks is an error, and so is an element of another kind. One that was not built is nothing.
    bool has(std::string_view id) const { return find({}, id); }
    template <class Kind = Node>
    std::shared_ptr<Kind> getDisplayObject(std::string_view id) const {
        return shown<Kind>(getChildInfo(id));
    }
    template <class Kind = Node>
    std::shared_ptr<Kind> getParentChildObject(std::string_view group, std::string_view id) const {
        return shown<Kind>(getParentChildInfo(group, id));
    }
    SControlInfo* getChildInfo(std::string_view id) const;
    SControlInfo* getParentChildInfo(std::string_view group, std::string_view id) const;

    // Listens to a button that nobody listens to yet.
    void addEvent(std::string_view id, const Callback<void(Button&)>& listener);
    void removeEvent() { m_listeners = std::make_unique<Owner>(); }

    static std::string optimizing(std::string text);  // leaves only line feeds as line breaks

    // Nobody here calls this. Builds the pictures, texts and buttons of a group once more, into another container,
    // which finds them by name. Labels of buttons and what nested containers hold are not copied.
    Container& getCreteChild(Container& target, std::string_view group) const;

private:
    struct Level {
        Container& container;  // what elements are built into
        std::string group;
        bool isPassed = false;  // they are only recorded
        bool isButton = false;
    };
    struct Entry {
        std::string group;
        std::unique_ptr<SControlInfo> info;
    };

    void build(const pugi::xml_node& elements, const Level& level);
    void buildLeaf(SControlInfo info, const pugi::xml_node& element, const Level& level);
    Level buildParent(SControlInfo info, const Level& level);  // answers the level of what is in it

    template <class Kind>
    std::shared_ptr<Kind> add(std::shared_ptr<Kind> node, const Level& level) {
        level.container.add(node);
        m_built.push_back(node);
        return node;
    }
    void file(const std::string& group, SControlInfo info);
    template <class Kind>
    std::shared_ptr<Kind> shown(const SControlInfo* info) const {
        auto node = std::dynamic_pointer_cast<Kind>(info->oDisplayObject);
        if (!node && info->oDisplayObject) refuseKind(*info);
        return node;
    }
    [[noreturn]] void refuseKind(const SControlInfo& info) const;
    std::string nameOf(std::string_view id) const;  // as errors tell it
    SControlInfo* find(std::optional<std::string_view> group, std::string_view id) const;
    void onDispose() override;

    Container* m_oView = nullptr;  // that was built into last
    std::string m_layout;          // that was built last
    std::shared_ptr<const Life> m_viewLife;
    std::vector<Entry> m_entries;                     // as they were built
    std::set<std::string, std::less<>> m_oHashGroup;  // groups with a container, or with a button that holds others
    std::vector<std::shared_ptr<Node>> m_built;
    std::unique_ptr<Owner> m_listeners = std::make_unique<Owner>();
};

}  // namespace marovell
