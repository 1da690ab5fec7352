/*
 * Moves a clip from one frame to another by changing only what differs between them. Objects are
 * kept in m_objects and named by their index there, so hiding one doesn't lose its state.
 */
#include "ui/clips/CFrameData.h"

#include <algorithm>

#include "ui/clips/ConvertedClip.h"

namespace marovell {

static bool isPosedAlike(const SObjectFrameData& one, const SObjectFrameData& other) {
    return one.gs_nAlpha == other.gs_nAlpha &&
           one.gs_oTransformationMatrix.matrix() == other.gs_oTransformationMatrix.matrix();
}

void CFrameData::changeFrame(ConvertedClip& clip, int current, int target) const {
    const auto before = m_frames[current], after = m_frames[target];
    constexpr auto object = &SObjectFrameData::object;
    // The order counts, too: the same objects in another order are shown again at their new
    // places.
    const bool hasSameObjects = std::ranges::equal(before, after, {}, object, object);
    if (!hasSameObjects) {
        for (const SObjectFrameData& part : before) {
            if (std::ranges::count(after, part.object, object) == 0) clip.hide(*m_objects[part.object]);
        }
        for (std::size_t place = 0; place < after.size(); ++place) clip.show(m_objects[after[place].object], place);
    }
    for (std::size_t place = 0; place < after.size(); ++place) {
        const SObjectFrameData& part = after[place];
        // The first test also guards before[place], since the old frame may be shorter: from frame
        // 0, which is empty, everything is posed.
        if (hasSameObjects && isPosedAlike(before[place], part)) continue;
        Node& shown = *m_objects[part.object];
        shown.matrix(part.gs_oTransformationMatrix.matrix());
        shown.alpha(part.gs_nAlpha);
    }
}

void CFrameData::dispose() {
    for (const auto& object : m_objects) object->dispose();
    m_objects.clear();
}

}  // namespace marovell
