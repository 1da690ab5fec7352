#pragma once

#include <string>

#include "display/Window.h"
#include "tools/gallery/Pages.h"

namespace marovell::gallery {

// Shows the pages in a window, with arrows to turn them.
class Gallery : public Owner {
public:
    explicit Gallery(int width = 1334, int height = 750);

    void show(std::size_t page);
    Pixels picture() { return m_window.picture(); }

private:
    void turn(int pages);

    Window m_window;
    std::size_t m_page = 0;
};

}  // namespace marovell::gallery
