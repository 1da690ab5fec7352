/*
 * Copies the display state of a node and, part by part, of what is in it, while the painting stays
 * with the originals.
 */
#include "display/Afterimage.h"

namespace marovell {

Afterimage::Afterimage(const Node& original)
    : m_original(std::static_pointer_cast<const Node>(original.shared_from_this())) {
    pivotX(original.pivotX());
    pivotY(original.pivotY());
    matrix(original.matrix());
    alpha(original.alpha());
    tint(original.tint());
    blend(original.blend());
    clip(original.clip());
    saturation(original.saturation());
    tilt(original.tilt());
    touchable(false);
    for (const auto& part : original.parts()) {
        // A part that is hidden or fully transparent at this moment is left out with everything in
        // it.
        if (part->visible() && part->alpha() > 0) add(std::make_shared<Afterimage>(*part));
    }
}

}  // namespace marovell
