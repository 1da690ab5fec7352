#include "widgets/Popup.h"

#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

struct PresentedPopups {
    std::vector<std::weak_ptr<Popup>> all;
};

}  // namespace

Popup::Popup(const std::string& layout) : LayoutView(layout) {
    if (m_oGUI.has("close")) onTap("close", [this] { dismiss(); });
}

std::vector<std::shared_ptr<Popup>> Popup::allOpen() {
    auto& presented = World::current().single<PresentedPopups>().all;
    std::erase_if(presented, [](const auto& popup) { return popup.expired() || !popup.lock()->isOpen(); });
    return {presented.begin(), presented.end()};
}

bool Popup::isOpen() const {
    return CDialogManager::getInstance().containPopup(this);
}

void Popup::present() {
    refresh();
    if (isOpen() || disposed()) return;
    const auto self = std::static_pointer_cast<Popup>(shared_from_this());
    constexpr bool isModal = true, isCentered = false;
    CDialogManager::getInstance().addPopUp(self, {}, isModal, isCentered);
    World::current().single<PresentedPopups>().all.push_back(self);
    appear();
}

void Popup::appear() {
    CDialogManager::setMove(*this);
}

void Popup::close() {
    if (isOpen()) {
        CDialogManager::getInstance().removePopUp(*this);
        onClosed();
    }
    dispose();
}

}  // namespace marovell
