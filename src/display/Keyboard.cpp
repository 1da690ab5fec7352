#include "display/Keyboard.h"

#include "display/TextEntry.h"
#include "platform/World.h"

namespace marovell {

Keyboard& Keyboard::current() {
    return World::current().single<Keyboard>();
}

void Keyboard::entry(TextEntry* next) {
    TextEntry* const before = entry();
    if (before == next) return;
    m_entry = next;
    m_life = next ? next->life() : nullptr;
    if (before) before->focusChanged();
    if (next) next->focusChanged();
}

}  // namespace marovell
