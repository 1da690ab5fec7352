#pragma once

#include <memory>
#include <string>

#include "display/Button.h"
#include "display/FrameClip.h"

namespace marovell {

// Makes what screens consist of from the names of loaded textures. Without the texture it makes nothing. A place or
// scale that is not-a-number is left out.
struct CDisplayObjectManager {
    static std::shared_ptr<Image> makeImage(const std::string& texture, double x, double y, double scaleX = 1,
                                            double scaleY = 1);

    // A container with one picture.
    static std::shared_ptr<Container> makeSprite(const std::string& texture, double x, double y, double scaleX = 1,
                                                 double scaleY = 1);

    static HorizontalAlign alignment(const std::string& align);

    // Nobody here calls these.

    // Without a texture of its own a state looks as when the button is up.
    static std::shared_ptr<Button> makeButton(const std::string& up, double x, double y, double scaleX = 1,
                                              double scaleY = 1, const std::string& down = {},
                                              const std::string& disabled = {});
    // `align` is "left", "center" or "right".
    static std::shared_ptr<TextField> makeTextField(const std::string& id, double x, double y, double width,
                                                    double height, Color color, double size, const std::string& text,
                                                    const std::string& align = {}, double scaleX = 1,
                                                    double scaleY = 1);
    // All textures whose names begin so, one after the other.
    static std::shared_ptr<FrameClip> makeFrameClip(const std::string& prefix, double x, double y, double scaleX = 1,
                                                    double scaleY = 1);
};

}  // namespace marovell
