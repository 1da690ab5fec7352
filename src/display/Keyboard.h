#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/Owner.h"

namespace marovell {

class TextEntry;

// The keys that mean something to a text entry, besides the letters that they write.
enum class Key { left, right, up, down, home, end, backspace, erase, enter, next, selectAll, copy, cut, paste };

// Knows where the player writes, and holds the clipboard. The window shows the system's keyboard as long as there is an
// entry, hands that entry what is written, and lends the system's clipboard in place of the one in memory.
class Keyboard {
public:
    static Keyboard& current();

    TextEntry* entry() const { return m_life && m_life->alive ? m_entry : nullptr; }
    void entry(TextEntry* entry);

    std::function<std::string()> readClipboard = [this] { return m_copied; };
    std::function<void(const std::string&)> writeClipboard = [this](const std::string& text) { m_copied = text; };

private:
    TextEntry* m_entry = nullptr;
    std::shared_ptr<const Life> m_life;  // of the entry
    std::string m_copied;
};

}  // namespace marovell
