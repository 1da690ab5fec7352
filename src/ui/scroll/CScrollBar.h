#pragma once

#include <string>

#include "display/Container.h"

namespace marovell {

// Shows which part of a content is seen in its window: a thin upright bar. It hides itself when all is seen.
class CScrollBar : public Container {
public:
    // As wide as its texture. Without one it is drawn in the given width.
    explicit CScrollBar(double width, const std::string& strSkinId = {});

    void show(double window, double content, double offset);

private:
    static std::shared_ptr<Node> createScrollSkin(double width);

    std::shared_ptr<Node> m_skin;
};

}  // namespace marovell
