#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "display/Container.h"
#include "display/window/Window.h"
#include "platform/Loop.h"

namespace marovell::gallery {

struct Page {
    std::string name;
    std::function<std::shared_ptr<Container>()> make;
    Duration length = {};  // of what it plays, which is then pictured in a series
};

// Shows pages, one at a time. A page that can't be made shows why.
class Gallery : public Owner {
public:
    explicit Gallery(std::vector<Page> pages);  // in a window, with arrows to turn them
    Gallery(std::vector<Page> pages, Window::ForPictures size);

    bool show(std::size_t page);  // false when it can't be made
    Pixels picture() { return m_window.picture(); }

private:
    void turn(int pages);
    void addArrows(Container& stage);

    const std::vector<Page> m_pages;
    const bool m_hasArrows;
    Window m_window;
    std::size_t m_page = 0;
};

}  // namespace marovell::gallery
