#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/Signal.h"

namespace marovell {

class TextEntry;

// The keys that mean something to a text entry, besides the letters that they write.
enum class Key { left, right, up, down, home, end, backspace, erase, enter, next, selectAll, copy, cut, paste };

// Leads what the player writes to the entry in which he writes it, and holds the clipboard. The window shows the
// system's keyboard as long as there is an entry, and lends the system's clipboard in place of the one in memory.
class Keyboard {
public:
    static Keyboard& current();

    TextEntry* entry() const { return m_life && m_life->alive ? m_entry : nullptr; }
    void entry(TextEntry* entry);

    void write(std::string_view text);
    void compose(const std::string& text);  // an input method hasn't decided yet

    // What is being composed becomes part of the text before a key or a touch goes on from there. The input method may
    // still write it, and must forget it where it doesn't know yet that it is over.
    void settle();
    void interrupt();
    std::function<void()> forgetComposed = [] {};

    // Return and Escape answer a native dialog first. Else they are for the entry, and the game's without one.
    void enter();
    void escape();
    Signal<> entered, escaped;

    std::function<std::string()> readClipboard = [this] { return m_copied; };
    std::function<void(const std::string&)> writeClipboard = [this](const std::string& text) { m_copied = text; };

private:
    TextEntry* m_entry = nullptr;
    std::shared_ptr<const Life> m_life;  // of the entry
    std::string m_settled;
    std::string m_copied;
};

}  // namespace marovell
