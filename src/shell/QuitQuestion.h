#pragma once

#include <memory>

#include "platform/Owner.h"

namespace marovell {

// Asks the player whether he wants to end the program, and does so when he says yes. It is not asked twice at a time.
// Who closes the window is only asked when he would lose the entry of a tournament, and closes it again without that.
class QuitQuestion : public Owner {
public:
    static constexpr int losesEntry = 1609;  // the text that warns him

    QuitQuestion();

    void ask();

private:
    bool isOpen() const { return m_dialog && !m_dialog->disposed(); }
    void onClosing();
    void onDispose() override;

    std::shared_ptr<Owner> m_dialog;
    Duration m_askedAt{};
};

}  // namespace marovell
