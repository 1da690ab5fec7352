#pragma once

#include "display/Container.h"
#include "ui/clips/ConvertedClip.h"

namespace marovell::gallery {

// Plays an animation over and over, beside pictures of its whole course.
class ClipPage : public Container {
public:
    explicit ClipPage(const std::string& id);

private:
    std::shared_ptr<ConvertedClip> add(const std::string& id, const Rect& frame);

    Rect m_content;  // whatever the animation shows, from its beginning to its end
};

}  // namespace marovell::gallery
