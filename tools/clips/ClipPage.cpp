/*
 * Builds a page with one running animation on the left and twelve stills on the right. A first
 * copy is played through to measure the space the animation ever needs, and all visible copies are
 * then scaled and centred by that one measure.
 */
#include "tools/clips/ClipPage.h"

#include "display/Quad.h"
#include "display/motion/StageClock.h"
#include "resources/loading/CZipManager.h"
#include "tools/gallery/Samples.h"
#include "ui/clips/ClipDataImporter.h"

namespace marovell::gallery {

ClipPage::ClipPage(const std::string& id) {
    const ClipDocument document(CZipManager::getInstance().GetXML(id)->document_element());
    // Microseconds, cut to a whole number: 25 frames a second give 40000.
    const Duration frameTime(std::int64_t(1e6 / document.frameRate));
    const auto probe = ClipDataImporter::importFromXML(id, CZipManager::getInstance().GetXML(id));
    Extent extent;
    for (int frame = 0; frame < document.longestClip; ++frame) {
        extent.add(probe->content(), {});
        probe->advance(frameTime);
    }
    m_content = extent.rect();

    gallery::place(*this, caption(std::to_string(document.longestClip) + " frames", 0, 0, 90), 24, 48);
    // The large copy alone is handed to the clock; the stills stay at the frame they were advanced
    // to.
    StageClock::current().add(*add(id, {24, 72, 460, 654}));
    constexpr int columns = 4, rows = 3;
    for (int i = 0; i < columns * rows; ++i) {
        // Spreads the stills evenly: of 60 frames it shows 0, 5, 10 and so on to 55, captioned
        // from 1.
        const int frame = i * document.longestClip / (columns * rows);
        const Rect cell{500 + i % columns * 206.0, 72 + i / columns * 220.0, 200, 214};
        const auto clip = add(id, cell);
        for (int passed = 0; passed < frame; ++passed) clip->advance(frameTime);
        gallery::place(*this, caption(std::to_string(frame + 1), 0, 0, 40), cell.x + 4, cell.y + 2);
    }
}

std::shared_ptr<ConvertedClip> ClipPage::add(const std::string& id, const Rect& frame) {
    gallery::place(*this, std::make_shared<Quad>(frame.width, frame.height, 0x2A267F), frame.x, frame.y);
    const auto clip = ClipDataImporter::importFromXML(id, CZipManager::getInstance().GetXML(id));
    // Needs m_content to be measured already. Small animations grow to double size at most.
    const double scale = std::min({frame.width / m_content.width, frame.height / m_content.height, 2.0});
    clip->scaleX(scale);
    clip->scaleY(scale);
    return gallery::place(*this, clip, frame.x + frame.width / 2 - scale * (m_content.x + m_content.width / 2),
                          frame.y + frame.height / 2 - scale * (m_content.y + m_content.height / 2));
}

}  // namespace marovell::gallery
