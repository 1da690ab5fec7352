/*
 * Passes written and composed text to the one entry that has the focus, and keeps track of
 * composed text that was settled early, so that it isn't written twice when the input method
 * delivers it.
 */
#include "display/Keyboard.h"

#include "display/NativeDialog.h"
#include "display/TextEntry.h"
#include "platform/World.h"

namespace marovell {

Keyboard& Keyboard::current() {
    return World::current().single<Keyboard>();
}

void Keyboard::entry(TextEntry* next) {
    TextEntry* const before = entry();
    if (before == next) return;
    // Has to run while m_entry is still the old one, whose composed text it settles.
    interrupt();
    m_entry = next;
    m_life = next ? next->life() : nullptr;
    if (before) before->focusChanged();
    if (next) next->focusChanged();
}

void Keyboard::write(std::string_view text) {
    // This text is in the entry already, so it is only struck off: with "abc" settled, "ab" leaves
    // "c", and a following "c" leaves nothing.
    if (m_settled.starts_with(text)) {  // a long one comes in parts
        m_settled.erase(0, text.size());
    } else if (TextEntry* const writing = entry()) {
        writing->write(text);
    }
}

void Keyboard::compose(const std::string& text) {
    // A new composition means that the input method won't deliver the settled text any more.
    if (!text.empty()) m_settled.clear();
    if (TextEntry* const writing = entry()) writing->compose(text);
}

void Keyboard::settle() {
    m_settled = entry() ? entry()->settle() : "";
}

void Keyboard::interrupt() {
    if (!entry() || entry()->m_composed.empty()) return;
    settle();
    forgetComposed();
}

void Keyboard::enter() {
    if (NativeDialog::answer(NativeDialog::Answer::yes)) return;
    entry() ? entry()->press(Key::enter) : entered();
}

void Keyboard::escape() {
    if (NativeDialog::answer(NativeDialog::Answer::no)) return;
    // With an entry in focus, Escape only takes the focus away, and `escaped` isn't signalled.
    entry() ? entry(nullptr) : escaped();
}

}  // namespace marovell
