/*
 * A tap on a button runs choose(), which marks that tab and then tells the callback.
 */
#include "widgets/Tabs.h"

namespace marovell {

Tabs::Tabs(const LayoutView& view, std::initializer_list<std::string_view> ids, std::function<void(int)> chosen)
    : m_chosen(std::move(chosen)) {
    for (const std::string_view id : ids) {
        Button& button = view.get<Button>(id);
        // The index is the size before push_back, so the first id gets 0.
        button.triggered().add({*this, [this, index = int(m_buttons.size())](Button&) { choose(index); }});
        m_buttons.push_back(&button);
    }
}

void Tabs::choose(int index) {
    // Marked first, so that the callback already finds the new current().
    mark(index);
    m_chosen(index);
}

void Tabs::mark(int index) {
    constexpr Color lit = 0xFFF4D6, pale = 0xC3BDF2;
    // at() throws for an index out of range before a button has changed.
    const Button* const chosen = m_buttons.at(std::size_t(index));
    for (Button* button : m_buttons) {
        button->enabled(button != chosen);
        button->label().color(button == chosen ? lit : pale);
        button->label().alpha(1);  // the chosen one is not dim: its disabled look is a lit tab
    }
    m_current = index;
}

}  // namespace marovell
