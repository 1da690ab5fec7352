#pragma once

#include "mvc/Notifier.h"
#include "ui/popup/CDialogManager.h"
#include "widgets/LayoutView.h"

namespace marovell {

// A window over the screens. Its layout is written in places of the stage; its button "close", if it has one,
// closes it. The stack of popups holds it as long as it is open, and closing is its end: nobody else needs to
// keep it, and answers that come later find nobody.
//
//     Popup::open<CStoreDialog>(tab);
//     if (const auto store = Popup::find<CStoreDialog>()) store->refresh();
class Popup : public LayoutView, protected Notifier {
public:
    // Makes one of these arguments and shows it. When one of its kind is open already, that one is refreshed instead.
    template <class Kind, class... Arguments>
    static std::shared_ptr<Kind> open(Arguments&&... arguments) {
        std::shared_ptr<Kind> popup = find<Kind>();
        if (!popup) popup = std::make_shared<Kind>(std::forward<Arguments>(arguments)...);
        popup->present();
        return popup;
    }

    // The open one of a kind, if there is one.
    template <class Kind>
    static std::shared_ptr<Kind> find() {
        return CDialogManager::getInstance().findOpen<Kind>();
    }

    // Refreshes it, and shows it unless it is open.
    void present();
    bool isOpen() const;

    // Shows what it tells as it is now.
    virtual void refresh() {}

    // May be called twice, and from its own handlers.
    void close();

protected:
    explicit Popup(const std::string& layout);

    virtual void appear();               // it slides in from below
    virtual void dismiss() { close(); }  // the player wants it gone
    virtual void onClosed() {}           // it has left the stack, and is disposed next

private:
    std::weak_ptr<Node> m_shade;  // over the screens below
};

}  // namespace marovell
