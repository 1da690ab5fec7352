#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "display/Container.h"
#include "mvc/Notifier.h"
#include "platform/World.h"

namespace marovell {

// The stack of popups over the screens. Beneath a modal popup lies an overlay that dims what is below it and takes its
// touches.
//
//     CDialogManager::getInstance().addPopUp(dialog);
//     CDialogManager::getInstance().removePopUp(*this);  // from the dialog's own close button
class CDialogManager : Notifier {
public:
    using OverlayFactory = std::function<std::shared_ptr<Node>()>;

    static CDialogManager& getInstance() { return World::current().single<CDialogManager>(); }
    static std::shared_ptr<Node> defaultOverlayFactory();

    // Where popups are shown; on the engine's stage when there is nothing else. Open popups move to a new root.
    std::shared_ptr<Container> gs_oRoot() const { return s_oRoot.lock(); }
    void gs_oRoot(const std::shared_ptr<Container>& root);

    // Tells whether it was added: not when there is none, or it is disposed or open already. `close` runs when it has
    // been removed.
    bool addPopUp(const std::shared_ptr<Node>& popUp, Task close = {}, bool isModal = true, bool isCentered = true,
                  const OverlayFactory& overlay = {});

    // An error when it is not open. A popup that is not disposed can be added again.
    void removePopUp(Node& popUp, bool dispose = false);

    bool containPopup(const Node* popUp) const;
    // The open one of a class, if there is one.
    template <class Kind>
    std::shared_ptr<Kind> findOpen() const {
        for (const auto& popUp : s_vPopUps) {
            if (auto found = std::dynamic_pointer_cast<Kind>(popUp->view)) return found;
        }
        return nullptr;
    }
    bool isPopUp(const Node* popUp) const { return containPopup(popUp); }

    static void centerPopUp(Node& popUp);
    static void setMove(Node& popUp, double yOffset = 0);  // lets it slide in from below

    void dispose();  // takes all popups off the root

    // Popups added but not removed with removePopUp() since the sign-in. One that its owner takes off the stage still
    // counts.
    int s_iReferenceCount = 0;
    OverlayFactory overlayFactory = defaultOverlayFactory;

    // Nobody here calls these.
    bool isTopLevelPopUp(const Node* popUp) const;  // with no modal popup above it
    void BackBtnClose();  // runs the close callback of the uppermost popup, which decides what to do

private:
    friend class World;
    CDialogManager();

    struct PopUp : Owner {
        std::shared_ptr<Node> view;
        std::shared_ptr<Node> overlay;  // of a modal one
        Task close;
    };

    std::shared_ptr<Container> container() const;
    std::shared_ptr<PopUp> find(const Node* popUp) const;
    void leave(PopUp& popUp);  // the stack, because it has left the stage

    Owner m_life;
    std::weak_ptr<Container> s_oRoot;
    std::vector<std::shared_ptr<PopUp>> s_vPopUps;  // the uppermost last
    bool s_bIgnoreRemoval = false;                  // to another root
};

}  // namespace marovell
