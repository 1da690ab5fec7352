/*
 * Gives a button's label its localized words, its look and its place.
 */
#include "startup/login/Caption.h"

#include "resources/text/LocalizedText.h"

namespace marovell {

void addCaption(Button& button, const Caption& caption) {
    constexpr Color cream = 0xFFF4D6;
    TextField& label = button.label();
    label.text(localized(caption.text));
    label.font("nanumgothicbold");
    label.size(caption.size);
    label.color(cream);
    // The outline grows with the letters: size 34 gives a width of about 2.4.
    label.outline(TextOutline{.color = caption.outline, .width = caption.size / 14});
    label.shadow(TextShadow{.color = caption.outline, .distance = 2, .angle = std::numbers::pi / 2});
    // Moves the label from where it stands, so a second call for the same button would shift it
    // twice.
    label.x(label.x() + caption.offCentre.x);
    label.y(label.y() + caption.offCentre.y);
}

}  // namespace marovell
