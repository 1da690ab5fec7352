/*
 * Wraps one or two converted clips and hands over from the first to the second. setEffect() makes
 * both unseen, OnPlayEffect() starts the first, and its end comes back to complete(), which starts
 * the loop. Without a first clip the playing methods do nothing.
 */
#include "ui/clips/CClipEffect.h"

#include "ui/clips/ClipDataImporter.h"

namespace marovell {

CClipEffect& CClipEffect::playIn(Container& holder, std::string_view name, std::string_view loopName, Task complete) {
    const auto effect = std::make_shared<CClipEffect>(std::move(complete));
    effect->name(std::string(name));
    effect->setEffect(name, loopName);
    holder.add(effect);
    effect->OnPlayEffect();
    // The holder keeps the effect, so the reference lasts only as long as that does.
    return *effect;
}

void CClipEffect::setEffect(std::string_view name, std::string_view loopName, bool firstLoop, bool secondLoop,
                            double frameRate) {
    // A later call is ignored, even with other names.
    if (m_oMainClip) return;
    m_oMainClip = make(name, firstLoop, {*this, [this] { complete(); }}, frameRate);
    // No callback, and 0 leaves the document's own frame rate.
    if (!loopName.empty()) m_oLoopClip = make(loopName, secondLoop, {}, 0);
}

std::shared_ptr<ConvertedClip> CClipEffect::make(std::string_view name, bool loop, const Task& complete,
                                                 double frameRate) {
    const auto clip = ClipDataImporter::import(name, loop, complete, frameRate);
    clip->name(std::string(name));
    clip->touchable(false);
    clip->visible(false);
    add(clip);
    return clip;
}

// Not reached when the first clip loops, so a second clip then stays unseen. The loop starts
// before the first clip is put away, which leaves no gap between them.
void CClipEffect::complete() {
    if (m_oLoopClip) m_oLoopClip->playFromStart();
    m_oMainClip->putAway();
    m_fComplete();
}

void CClipEffect::OnPlayEffect() {
    if (m_oMainClip) m_oMainClip->playFromStart();
}

void CClipEffect::allPlayEffect() {
    allStopEffect();
    OnPlayEffect();
}

void CClipEffect::allStopEffect() {
    if (m_oMainClip) m_oMainClip->putAway();
    if (m_oLoopClip) m_oLoopClip->putAway();
}

void CClipEffect::setFrame(int frame) {
    if (!m_oMainClip) return;
    m_oMainClip->visible(true);
    m_oMainClip->clear();
    m_oMainClip->setFrame(frame);
}

void CClipEffect::playNextFrame() {
    if (!m_oMainClip) return;
    m_oMainClip->visible(true);
    m_oMainClip->nextFrame();
}

void CClipEffect::playPrevFrame() {
    if (!m_oMainClip) return;
    m_oMainClip->visible(true);
    m_oMainClip->prevFrame();
}

void CClipEffect::touch(bool on) {
    if (m_oMainClip) m_oMainClip->touchable(on);
    if (m_oLoopClip) m_oLoopClip->visible(on);
}

}  // namespace marovell
