#include "shell/QuitQuestion.h"

#include "display/NativeDialog.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"
#include "state/PlayerFacts.h"

namespace marovell {

QuitQuestion::QuitQuestion() {
    World::current().platform().device.closing.add(*this, &QuitQuestion::onClosing);
}

void QuitQuestion::onClosing() {
    Device& device = World::current().platform().device;
    if (isOpen() || !hasEntryAtStake()) return device.quit();
    ask();
    device.comeForward();
}

void QuitQuestion::ask() {
    if (isOpen()) return;
    constexpr int notice = 1576, wantsToQuit = 1577, ok = 189, yes = 199, no = 187;
    const bool warns = hasEntryAtStake();
    const auto chosen = [](int button) {
        if (button == 0) CFBAPI::getInstance()->exitApplication();
    };
    m_dialog = NativeDialog::show(localized(notice), localized(warns ? losesEntry : wantsToQuit),
                                  {{"OK", localized(warns ? yes : ok), NativeDialog::Answer::tap},
                                   {"NO", localized(no), NativeDialog::Answer::no}},
                                  {*this, chosen});
}

void QuitQuestion::onDispose() {
    if (m_dialog) m_dialog->dispose();
}

}  // namespace marovell
