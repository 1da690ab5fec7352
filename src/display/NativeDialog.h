#pragma once

#include <string>
#include <vector>

#include "display/Container.h"

namespace marovell {

// A notice or a question above everything else, which needs no pictures and works before the engine runs. show()
// returns at once. The first button is the one on the left.
//
//     NativeDialog::show("", "Sign out?", {"No", "Yes"}, {*this, [this](int button) { if (button == 1) signOut(); }});
class NativeDialog : public Container {
public:
    // A button. It reads as its name unless it has words in the player's language.
    struct Choice {
        Choice(const char* name) : name(name), words(name) {}
        Choice(const char* name, std::string words) : name(name), words(std::move(words)) {}

        std::string name, words;
    };

    // The dialog closes before it reports the button. Disposing it closes it without a report. `content` is shown
    // between text and buttons, in the middle.
    static std::shared_ptr<NativeDialog> show(const std::string& title, const std::string& text,
                                              const std::vector<Choice>& buttons, Callback<void(int)> chosen,
                                              const std::shared_ptr<Node>& content = nullptr);

private:
    NativeDialog(const std::string& title, const std::string& text, const std::vector<Choice>& buttons,
                 Callback<void(int)> chosen, const std::shared_ptr<Node>& content);

    void choose(int button);

    Callback<void(int)> m_chosen;
};

}  // namespace marovell
