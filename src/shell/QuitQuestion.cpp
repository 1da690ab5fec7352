#include "shell/QuitQuestion.h"

#include "display/NativeDialog.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"

namespace marovell {

void QuitQuestion::ask() {
    if (m_dialog && !m_dialog->disposed()) return;
    constexpr int notice = 1576, question = 1577, ok = 189, no = 187;
    const auto chosen = [](int button) {
        if (button == 0) CFBAPI::getInstance()->exitApplication();
    };
    m_dialog =
        NativeDialog::show(localized(notice), localized(question),
                           {{"OK", localized(ok)}, {"NO", localized(no), NativeDialog::Answer::no}}, {*this, chosen});
}

void QuitQuestion::onDispose() {
    if (m_dialog) m_dialog->dispose();
}

}  // namespace marovell
