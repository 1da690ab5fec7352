#include "shell/QuitQuestion.h"

#include "display/NativeDialog.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"
#include "state/PlayerFacts.h"

namespace marovell {

static constexpr Duration doubleClick = 1s;  // has read nothing of the question

QuitQuestion::QuitQuestion() {
    World::current().platform().device.closing.add(*this, &QuitQuestion::onClosing);
}

void QuitQuestion::onClosing() {
    if (isOpen() && World::current().loop().now() < m_askedAt + doubleClick) return;
    !isOpen() && hasEntryAtStake() ? ask() : World::current().platform().device.quit();
}

void QuitQuestion::ask() {
    if (isOpen()) return;
    m_askedAt = World::current().loop().now();
    constexpr int notice = 1576, wantsToQuit = 1577, agreement = 1596, yes = 199, no = 187;
    const bool warns = hasEntryAtStake();
    const auto chosen = [](int button) {
        if (button == 1) CFBAPI::getInstance()->exitApplication();
    };
    m_dialog = NativeDialog::show(localized(notice), localized(warns ? losesEntry : wantsToQuit),
                                  {{"NO", localized(no), NativeDialog::Answer::no},
                                   {"OK", localized(warns ? yes : agreement), NativeDialog::Answer::tap}},
                                  {*this, chosen});
}

void QuitQuestion::onDispose() {
    if (m_dialog) m_dialog->dispose();
}

}  // namespace marovell
