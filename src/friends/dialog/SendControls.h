#pragma once

#include "friends/FriendActions.h"
#include "widgets/LayoutView.h"

namespace marovell {

// One friend in a list, with the box "tick" and the button "send". Whether he is ticked and whether he has been sent
// something is kept in his record, since the list gives its rows other friends all the time.
class SendControls : public LayoutView {
public:
    using LayoutView::LayoutView;

    const Friend& shown() const { return m_shown; }
    void refresh(const Friend& someone, std::string_view name);
    void toggle();

private:
    Friend m_shown;
};

}  // namespace marovell
