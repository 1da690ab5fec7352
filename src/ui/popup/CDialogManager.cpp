/*
 * Keeps the open popups in a list, the newest last, and puts their views and overlays on the root,
 * or on the stage when there is no usable root. A popup leaves the list through leave(), whether
 * removePopUp() asked for it, its view was taken off the stage by others, or dispose() clears them
 * all.
 */
#include "ui/popup/CDialogManager.h"

#include <stdexcept>

#include "core/CUtilFunctions.h"
#include "core/Constants.h"
#include "core/SFacadeMessage.h"
#include "display/Display.h"
#include "display/motion/Ticker.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {

CDialogManager::CDialogManager() {
    CAssetManager::getInstance().disposed.add({m_life, [this] { s_iReferenceCount = 0; }});
}

std::shared_ptr<Node> CDialogManager::defaultOverlayFactory() {
    return CUtilFunctions::DefaultOverlayFactory();
}

std::shared_ptr<Container> CDialogManager::container() const {
    const auto root = s_oRoot.lock();
    return root && !root->disposed()
               ? root
               : std::static_pointer_cast<Container>(Display::current().stage().shared_from_this());
}

void CDialogManager::gs_oRoot(const std::shared_ptr<Container>& root) {
    if (root == s_oRoot.lock()) return;
    s_oRoot = root;
    // Moving a view to another parent can report it as removed from the stage, and without the
    // flag that would strike the popup off the list. Each overlay is added before its view so that
    // it lies behind it.
    s_bIgnoreRemoval = true;
    for (const auto& popUp : s_vPopUps) {
        if (popUp->overlay) container()->add(popUp->overlay);
        container()->add(popUp->view);
    }
    s_bIgnoreRemoval = false;
}

bool CDialogManager::addPopUp(const std::shared_ptr<Node>& view, Task close, bool isModal, bool isCentered,
                              const OverlayFactory& overlay) {
    if (!view || view->disposed() || containPopup(view.get())) return false;
    const auto popUp = std::make_shared<PopUp>();
    popUp->view = view;
    popUp->close = std::move(close);
    if (isModal) {
        // The overlay of this call goes first, then the manager's own factory, then the default
        // one.
        popUp->overlay = overlay ? overlay() : overlayFactory ? overlayFactory() : defaultOverlayFactory();
        popUp->overlay->width(Constants::STAGE_WIDTH);
        popUp->overlay->height(Constants::STAGE_HEIGHT);
        container()->add(popUp->overlay);
    }
    s_vPopUps.push_back(popUp);
    container()->add(view);
    const auto left = [this, popUp = popUp.get()] {
        if (!s_bIgnoreRemoval) leave(*popUp);
    };
    view->removedFromStage().add({*popUp, left});
    if (isCentered) centerPopUp(*view);

    ++s_iReferenceCount;
    if (s_iReferenceCount <= 1) sendNotification(SFacadeMessage::HOME_ANI_ALLSTOP);
    return true;
}

void CDialogManager::removePopUp(Node& view, bool dispose) {
    const auto popUp = find(&view);
    if (!popUp) throw std::invalid_argument("Display object is not a pop-up.");
    // Leaving the list first means that a report of the view's removal finds nothing more to do.
    // The pointer from find() keeps the popup alive for close(), which runs when the view is
    // already gone.
    leave(*popUp);
    dispose ? view.dispose() : view.removeFromParent();
    popUp->close();
    --s_iReferenceCount;
    sendNotification(SFacadeMessage::HOME_ANI_ALLSTART);
}

// Can be called twice for the same popup; the second time finds nothing.
void CDialogManager::leave(PopUp& popUp) {
    const auto place = std::ranges::find(s_vPopUps, &popUp, [](const auto& one) { return one.get(); });
    if (place == s_vPopUps.end()) return;
    // The list may hold the last pointer to the popup, so this copy keeps it alive past the erase.
    const auto left = *place;
    s_vPopUps.erase(place);
    left->dispose();
    if (const auto& overlay = left->overlay) {
        Ticker::current().call(0s, {*overlay, [overlay = overlay.get()] { overlay->dispose(); }});
    }
}

std::shared_ptr<CDialogManager::PopUp> CDialogManager::find(const Node* popUp) const {
    const auto found = std::ranges::find(s_vPopUps, popUp, [](const auto& one) { return one->view.get(); });
    return found == s_vPopUps.end() ? nullptr : *found;
}

bool CDialogManager::containPopup(const Node* popUp) const {
    return find(popUp) != nullptr;
}

// Looks from the top down and stops at the popup asked for or at the first one with an overlay.
// Popups without an overlay don't cover those below: under one of them a popup still counts as
// top, under a modal one it doesn't.
bool CDialogManager::isTopLevelPopUp(const Node* popUp) const {
    const auto stops = [popUp](const auto& one) { return one->view.get() == popUp || one->overlay; };
    const auto found = std::find_if(s_vPopUps.rbegin(), s_vPopUps.rend(), stops);
    return found != s_vPopUps.rend() && (*found)->view.get() == popUp;
}

void CDialogManager::BackBtnClose() {
    if (s_vPopUps.empty()) return;
    const auto top = s_vPopUps.back();
    const Task close = std::exchange(top->close, {});  // not again when it removes the popup
    close();
    // A popup that stays open despite the call can be closed by the button again.
    top->close = close;
}

void CDialogManager::centerPopUp(Node& popUp) {
    popUp.centrePivot();
    popUp.x(Constants::STAGE_WIDTH / 2.0);
    popUp.y(Constants::STAGE_HEIGHT / 2.0);
}

// The slide isn't on the stage's clock: the way to a table empties it, and so does an iPhone that leaves one.
void CDialogManager::setMove(Node& popUp, double yOffset) {
    // The goal is read before the popup is shifted: at y 360 with an offset of -20 it starts at
    // 660 and comes to rest at 340.
    const double goal = popUp.y() + yOffset;
    popUp.alpha(0);
    popUp.y(popUp.y() + 300);
    Ticker::current().tween(popUp, 600ms).alpha(1).y(goal).ease("easeOutBack");
}

void CDialogManager::dispose() {
    if (!gs_oRoot()) return;
    // Goes through a copy, since leave() erases from the list itself. The close tasks aren't
    // called here.
    for (const auto& popUp : std::vector(s_vPopUps)) {
        leave(*popUp);
        popUp->view->removeFromParent();
        if (popUp->overlay) popUp->overlay->dispose();
    }
}

}  // namespace marovell
