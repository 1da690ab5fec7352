#pragma once

#include "ui/layout/CGUIManager.h"

namespace marovell {

class CClipEffect;

// Something that is built from a layout of the pack: a screen, a popup, a row of a list. Its elements are known by
// their ids, and a wrong id is an error that names it.
//
//     CPrizeRow::CPrizeRow(const Prize& prize) : LayoutView("prizerow") {
//         write("amount", prize.text);
//         show("ticket", prize.isTicket);
//         onTap("collect", [this] { collect(); });
//     }
class LayoutView : public Container {
public:
    explicit LayoutView(const std::string& layout);

    const std::string& layout() const { return m_layout; }  // which is also its name, until it is given another

    template <class Kind = Node>
    Kind& get(std::string_view id) const {
        const std::shared_ptr<Kind> node = m_oGUI.getDisplayObject<Kind>(id);
        if (!node) refusePlace(id);
        return *node;
    }

    void write(std::string_view id, std::string_view text) const;  // into a text, or onto a button
    void show(std::string_view id, bool visible = true) const { get(id).visible(visible); }
    void picture(std::string_view id, const std::string& region) const;  // another one, in its own size unless sliced

    // For as long as the view lives.
    void onTap(std::string_view id, std::function<void()> action);

    // Puts an animation that repeats into a sprite or a button, and starts it.
    std::shared_ptr<CClipEffect> loop(std::string_view id, std::string_view clip);
    void replayLoops();  // all of those, after the stage's clock was emptied

protected:
    void onDispose() override;

    CGUIManager m_oGUI;

private:
    [[noreturn]] void refusePlace(std::string_view id) const;  // an element that is only read, not built

    const std::string m_layout;
    std::vector<std::shared_ptr<CClipEffect>> m_loops;
};

}  // namespace marovell
