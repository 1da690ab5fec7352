#pragma once

#include "mvc/Notifier.h"
#include "widgets/LayoutView.h"

namespace marovell {

// Asks once whether the game may send notifications, before the phone does. It lies above the stack of popups, and
// ends itself when both have been answered.
class CPushAcceptView : public LayoutView, Notifier {
public:
    static constexpr std::string_view COOKIE = "IOS_PUSH_ACCEPT_VIEW";  // "true" once it has been answered

    CPushAcceptView();

private:
    void centreHeadline();
    void confirm();
    void finish();
};

}  // namespace marovell
