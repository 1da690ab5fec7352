#pragma once

#include "widgets/LayoutView.h"

namespace marovell {

// Makes a row of tabs of some buttons of a view (the layout part "tab"). The chosen one is lit and takes no tap.
class Tabs : public Owner {
public:
    // `chosen` is told the index of each tab that is chosen, by the player or by choose(). At first none is.
    Tabs(const LayoutView& view, std::initializer_list<std::string_view> ids, std::function<void(int index)> chosen);

    void choose(int index);
    void mark(int index);  // the same without telling
    int current() const { return m_current; }

private:
    std::vector<Button*> m_buttons;  // the view's
    std::function<void(int)> m_chosen;
    int m_current = -1;
};

}  // namespace marovell
