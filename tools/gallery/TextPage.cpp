/*
 * Shows what text fields can do: sizes, alignment, boxes that grow, letters that shrink, and
 * markup. textPage() makes one container, and each helper adds a titled section to it at a fixed
 * place, so a section that gets larger can run into its neighbour.
 */
#include "display/Quad.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

// A text on a field that shows how large its box is.
static std::shared_ptr<TextField> boxed(Container& parent, std::shared_ptr<TextField> text, double x, double y) {
    // The field is added first, so that it lies behind the text. It takes the text's size at this
    // moment, so whatever changes the size has to be set before the call.
    place(parent, std::make_shared<Quad>(text->width(), text->height(), 0x3B2F98), x, y);
    return place(parent, text, x, y);
}

static std::shared_ptr<TextField> sample(const std::string& text, double width, double height, double size = 20) {
    return std::make_shared<TextField>(width, height, text, "nanumgothic", size, 0xFFF4D6);
}

static void sizes(Container& page) {
    const auto part = section(page, "Sizes, regular and bold", 60, 90);
    double y = 0;
    for (const double size : {12, 15, 18, 22, 28, 34}) {
        double x = 0;
        for (const char* font : {"nanumgothic", "nanumgothicbold"}) {
            // The box starts at nothing, because sizing in both directions fits it to the letters.
            const auto text = sample("Hand 5/12 wins 41,200", 0, 0, size);
            text->font(font);
            text->autoSize(AutoSize::both);
            place(*part, text, x, y);
            x += 400;
        }
        // The step grows with the letters: size 12 moves on by 19, size 34 by 46.5.
        y += size * 1.25 + 4;
    }
}

static void alignments(Container& page) {
    const auto part = section(page, "Alignment", 870, 90);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const auto text = sample("One\nmore", 120, 64, 18);
            // The counters become alignments by their numbers, so the grid relies on 0 to 2 being
            // the three values of each enum.
            text->horizontalAlign(HorizontalAlign(column));
            text->verticalAlign(VerticalAlign(row));
            boxed(*part, text, column * 130, row * 72);
        }
    }
}

static void boxes(Container& page) {
    const auto part = section(page, "Boxes: fixed, growing sideways, growing downwards, both", 60, 370);
    const std::string words = "Your tournament is still running.";
    double x = 0;
    for (const AutoSize autoSize : {AutoSize::none, AutoSize::sideways, AutoSize::downwards, AutoSize::both}) {
        const auto text = sample(words, 190, 100);
        text->horizontalAlign(HorizontalAlign::left);
        text->autoSize(autoSize);
        boxed(*part, text, x, 0);
        // Read after the sizing is set, so the next box starts 20 beyond the width this one has
        // now, which need not be the 190 it was made with.
        x += text->width() + 20;
    }
}

static void shrinking(Container& page) {
    const auto part = section(page, "Letters that shrink until all fits", 60, 520);
    double x = 0;
    for (const double width : {330, 220, 140, 80}) {
        const auto line = sample("Leave the table?", width, 30, 26);
        const auto lines = sample("If you leave now, your seat and your entry ticket are lost.", width, 70, 26);
        for (const auto& text : {line, lines}) {
            text->autoScale(true);
            // The single line is 30 high and stands at 0, the paragraph starts at 40, which leaves
            // 10 between them.
            boxed(*part, text, x, text == line ? 0 : 40);
        }
        x += width + 20;
    }
}

static void markup(Container& page) {
    const auto part = section(page, "Markup", 930, 520);
    const auto text = sample(
        "You won <font color=\"#FFEA79\"><b>1,500,000</b> chips</font> and a <b>ticket</b> &lt;Macau&gt;.<br/>"
        "<font color=\"#8EDB3E\">Good luck!</font>",
        330, 0, 22);
    // Has to be on before boxed() reads the height, since tags taken as letters would measure
    // differently. The height of 0 is left to the sizing downwards.
    text->markup(true);
    text->autoSize(AutoSize::downwards);
    boxed(*part, text, 0, 0);
}

std::shared_ptr<Container> textPage() {
    const auto page = std::make_shared<Container>();
    sizes(*page);
    alignments(*page);
    boxes(*page);
    shrinking(*page);
    markup(*page);
    return page;
}

}  // namespace marovell::gallery
