#pragma once

#include <string>
#include <vector>

#include "display/Container.h"

namespace marovell {

// A notice or a question above everything else, which works before the engine runs. show() returns at once. The first
// button is the one on the left.
//
//     NativeDialog::show("", "Sign out?", {"Yes", {"No", "No", NativeDialog::Answer::no}},
//                        {*this, [this](int button) { if (button == 0) signOut(); }});
class NativeDialog : public Container {
public:
    // The key that gives it: Return says yes, and Escape no. What can't be taken back is left to a tap.
    enum class Answer { yes, no, tap };

    // A button. It reads as its name unless it has words in the player's language.
    struct Choice {
        Choice(const char* name) : name(name), words(name) {}
        Choice(const char* name, std::string words, Answer answer = Answer::yes)
            : name(name), words(std::move(words)), answer(answer) {}

        std::string name, words;
        Answer answer = Answer::yes;
    };

    // The dialog closes before it reports the button. Disposing it closes it without a report. `content` is shown
    // between text and buttons, in the middle.
    static std::shared_ptr<NativeDialog> show(const std::string& title, const std::string& text,
                                              const std::vector<Choice>& buttons, Callback<void(int)> chosen,
                                              const std::shared_ptr<Node>& content = nullptr);

    // Chooses the first button with that answer on the uppermost dialog. Where there is no "yes", that means "no",
    // which also closes a dialog with a single button. False when no dialog is open.
    static bool answer(Answer answer);

private:
    static NativeDialog* uppermost();

    NativeDialog(const std::string& title, const std::string& text, const std::vector<Choice>& buttons,
                 Callback<void(int)> chosen, const std::shared_ptr<Node>& content);

    const char* colourOf(std::size_t button) const;
    void choose(int button);

    std::vector<Choice> m_buttons;
    Callback<void(int)> m_chosen;
};

}  // namespace marovell
