/*
 * Shows a native dialog as soon as the page is made, and again on each tap of the button. The
 * answer is written beside the button.
 */
#include "display/Button.h"
#include "display/NativeDialog.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

std::shared_ptr<Container> dialogsPage() {
    const auto page = std::make_shared<Container>();
    const auto part = section(*page, "The native dialog", 60, 90);
    const auto answer = caption("", 240, 20);
    part->add(answer);
    const auto ask = std::make_shared<Button>(texture({200, 60, 17, 0x8EDB3E, 0x126B2B}));
    ask->label().text("Ask again");
    ask->label().size(22);
    ask->label().color(white);
    // Used for the first showing and for the button alike. It holds a plain pointer to the text,
    // which the page owns through its section.
    const auto open = [answer = answer.get()] {
        const auto tell = [answer](int button) { answer->text("You chose button " + std::to_string(button)); };
        NativeDialog::show("CONNECTION LOST", "The table will wait for you for another 30 seconds. Shall we try again?",
                           {{"Leave", "LEAVE", NativeDialog::Answer::no}, {"Try again", "TRY AGAIN"}}, {*answer, tell});
    };
    ask->triggered().add({*page, [open](Button&) { open(); }});
    part->add(ask);
    open();
    return page;
}

}  // namespace marovell::gallery
