/*
 * Tries the stack of popups in CDialogManager. When the page comes to the stage it opens three,
 * each above the one before and shifted from it, and each can open a further one or close itself.
 * The close button, the back key and the callback given with each popup all go through the
 * manager, which holds the stack.
 */
#include "display/Button.h"
#include "display/Image.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"
#include "ui/popup/CDialogManager.h"

namespace marovell::gallery {
namespace {

// A popup that opens the next one above it.
class Popup : public Container {
public:
    explicit Popup(int number) : m_number(number) {
        constexpr double width = 560, height = 340;
        add(std::make_shared<Image>(texture({width, height, 26, 0x6455D6, 0x15124A, 0xEFA52F, 6})));
        const auto title =
            std::make_shared<TextField>(width, 50, "Popup " + std::to_string(number), "nanumgothicbold", 34, 0xFFF4D6);
        gallery::place(*this, title, 0, 16);
        const auto text = std::make_shared<TextField>(
            width - 40, 120,
            "What lies below is dimmed and takes no touches.\nThe back key (Esc) closes the uppermost popup.",
            "nanumgothic", 22, 0xC9C2F0);
        gallery::place(*this, text, 20, 100);
        const auto close = gallery::place(*this, button("Close", 180, 56, Paint::red), 60, 250);
        close->triggered().add({*this, [this](Button&) { CDialogManager::getInstance().removePopUp(*this); }});
        const auto next = gallery::place(*this, button("One more", 180, 56, Paint::green), 320, 250);
        // Numbers go on from this popup's own, so the new one is shifted by a further step.
        next->triggered().add({*this, [this](Button&) { open(m_number + 1); }});
    }

    static std::shared_ptr<Popup> open(int number) {
        const auto popup = std::make_shared<Popup>(number);
        CDialogManager& popups = CDialogManager::getInstance();
        // Holds a plain pointer, so the callback doesn't keep its own popup alive. It asks the
        // manager first, as the popup may have been removed by then.
        const auto close = [popup = popup.get()] {
            auto& stack = CDialogManager::getInstance();
            if (stack.isPopUp(popup)) stack.removePopUp(*popup);
        };
        popups.addPopUp(popup, {*popup, close});
        // Shifts from the x the popup has once it was added, so this follows addPopUp(). Numbers
        // 1, 2 and 3 move by -90, 0 and 90, and below by -72, 0 and 72, which spreads three popups
        // evenly around the second.
        popup->x(popup->x() + (number - 2) * 90);
        CDialogManager::setMove(*popup, (number - 1) * 72 - 72);
        return popup;
    }

private:
    int m_number;
};

}  // namespace

std::shared_ptr<Container> popupsPage() {
    const auto page = std::make_shared<Container>();
    const auto part = section(*page, "Popups lie above each other", 60, 90);
    const auto ask = place(*part, button("Open a popup", 220, 56), 0, 10);
    ask->triggered().add({*page, [](Button&) { Popup::open(1); }});
    // Tied to the page as its owner, like the other callbacks here, since the device belongs to
    // the platform and not to the page.
    World::current().platform().device.backPressed.add({*page, [] { CDialogManager::getInstance().BackBtnClose(); }});
    const auto openThree = [] {
        // The order matters: number 1 is opened first and lies lowest.
        for (const int number : {1, 2, 3}) Popup::open(number);
    };
    // Waits for the stage, because a page is made before it is added to one.
    page->addedToStage().add({*page, openThree});
    return page;
}

}  // namespace marovell::gallery
