/*
 * Keeps one stage in use for a list of page makers. Each show() restarts the display, empties it,
 * lays a background and calls the maker anew, so a page keeps no state between visits. An error
 * while a page is made becomes text on the stage. The arrows come last and lead through turn()
 * back into show().
 */
#include "tools/gallery/Gallery.h"

#include <cstdio>

#include "display/Button.h"
#include "display/Display.h"
#include "display/Quad.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

Gallery::Gallery(std::vector<Page> pages)
    : m_pages(std::move(pages)), m_hasArrows(true), m_window("Marovell", Stage::stageWidth, Stage::stageHeight) {
    // An empty list must not reach show(), which divides by the number of pages.
    if (!m_pages.empty()) show(0);
}

Gallery::Gallery(std::vector<Page> pages, Window::ForPictures size)
    : m_pages(std::move(pages)), m_hasArrows(false), m_window(size) {}

bool Gallery::show(std::size_t page) {
    m_page = page % m_pages.size();
    Display& display = Display::current();
    display.restart();
    display.native().removeAll();
    Stage& stage = display.stage();
    stage.add(std::make_shared<Quad>(Stage::stageWidth, Stage::stageHeight, 0x1D0B33));
    bool isMade = true;
    try {
        stage.add(m_pages[m_page].make());
    } catch (const std::exception& error) {
        isMade = false;
        std::fprintf(stderr, "%s: %s\n", m_pages[m_page].name.c_str(), error.what());
        place(stage, caption(error.what(), 0, 0, 1200), 60, 100);
    }
    // Added after the page so that they lie above it, and also after a failure, so that one can go
    // on from there.
    if (m_hasArrows) addArrows(stage);
    return isMade;
}

void Gallery::addArrows(Container& stage) {
    const auto title = caption(
        m_pages[m_page].name + "  (" + std::to_string(m_page + 1) + " of " + std::to_string(m_pages.size()) + ")",
        Stage::stageWidth / 2 - 200, 16, 400);
    title->size(24);
    title->height(32);
    title->horizontalAlign(HorizontalAlign::center);
    stage.add(title);
    for (const int direction : {-1, 1}) {
        const auto arrow = button(direction < 0 ? "<" : ">", 60, 32);
        arrow->triggered().add({*this, [this, direction](Button&) { turn(direction); }});
        place(stage, arrow, Stage::stageWidth / 2 - 30 + direction * 240, 12);
    }
}

void Gallery::turn(int by) {
    // A step of -1 wraps as an unsigned number and the sum wraps back: from page 0 of 12, 0 + 12 -
    // 1 = 11, the last page. The remainder in show() brings 12 back to 0.
    show(m_page + m_pages.size() + std::size_t(by));
}

}  // namespace marovell::gallery
