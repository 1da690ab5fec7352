#include "shell/QuitQuestion.h"

#include "display/NativeDialog.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"

namespace marovell {

void QuitQuestion::ask() {
    if (m_dialog && !m_dialog->disposed()) return;
    const auto chosen = [](int button) {
        if (button == 0) CFBAPI::getInstance()->exitApplication();
    };
    m_dialog =
        NativeDialog::show(localized(1576), localized(1577),
                           {{"OK", localized(189)}, {"NO", localized(187), NativeDialog::Answer::no}}, {*this, chosen});
}

void QuitQuestion::onDispose() {
    if (m_dialog) m_dialog->dispose();
}

}  // namespace marovell
