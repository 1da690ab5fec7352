#include "tools/gallery/Gallery.h"

#include "display/Button.h"
#include "display/Display.h"
#include "display/Quad.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

Gallery::Gallery(int width, int height) : m_window("Marovell gallery", width, height) {
    show(0);
}

void Gallery::show(std::size_t page) {
    m_page = page % std::size(pages);
    Display& display = Display::current();
    display.restart();
    Stage& stage = display.stage();
    stage.add(std::make_shared<Quad>(Stage::stageWidth, Stage::stageHeight, 0x1D0B33));

    const auto title = caption(std::string(pages[m_page].name) + "  (" + std::to_string(m_page + 1) + " of " +
                                   std::to_string(std::size(pages)) + ")",
                               Stage::stageWidth / 2 - 200, 16, 400);
    title->size(24);
    title->height(32);
    title->horizontalAlign(HorizontalAlign::center);
    stage.add(title);
    for (const int direction : {-1, 1}) {
        const auto arrow = std::make_shared<Button>(texture({60, 32, 11, 0x3FA9FF, 0x0E3FA6}));
        arrow->label().text(direction < 0 ? "<" : ">");
        arrow->label().color(white);
        arrow->triggered().add({*this, [this, direction](Button&) { turn(direction); }});
        place(stage, arrow, Stage::stageWidth / 2 - 30 + direction * 240, 12);
    }
    stage.add(pages[m_page].make());
}

void Gallery::turn(int by) {
    show(m_page + std::size(pages) + std::size_t(by));
}

}  // namespace marovell::gallery
