#include "ui/clips/ConvertedClip.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "display/StageClock.h"
#include "platform/Loop.h"

namespace marovell {

static Patch pictureOf(const Texture& texture, Blend blend) {
    std::vector<Patch> patches;
    texture.paint(patches, {0, 0, texture.width(), texture.height()});
    if (patches.empty()) return Patch({}, {});
    patches[0].blend = blend;
    return patches[0];
}

ConvertedClip::ConvertedClip(std::shared_ptr<const ClipDocument> document, std::vector<TexturePtr> textures,
                             double frameRate, bool loop, Task complete)
    : m_nFrameRate(frameRate),
      m_document(std::move(document)),
      m_textures(std::move(textures)),
      m_runs(m_document->clips.size()),
      m_bLoop(loop),
      m_fComplete(std::move(complete)) {
    for (std::size_t i = 0; i < m_textures.size(); ++i) {
        m_pictures.push_back(pictureOf(*m_textures[i], m_document->images[i].blend));
    }
}

void ConvertedClip::playFromStart() {
    clear();
    visible(true);
    StageClock::current().add(*this);
}

void ConvertedClip::putAway() {
    visible(false);
    StageClock::current().remove(*this);
}

void ConvertedClip::clear() {
    std::ranges::fill(m_runs, Run());
    repaint();
}

void ConvertedClip::stop(Run& run) {
    run.playing = false;
    run.frame = 1;
    run.rounds = 0;
}

void ConvertedClip::gotoAndPlay(std::string_view frame, std::optional<std::string_view> scene) {
    go(whole().scenes.find(frame, scene, currentScene()), true);
}

void ConvertedClip::gotoAndStop(std::string_view frame, std::optional<std::string_view> scene) {
    go(whole().scenes.find(frame, scene, currentScene()), false);
}

void ConvertedClip::gotoAndPlay(int frame, std::optional<std::string_view> scene) {
    gotoAndPlay(std::to_string(frame), scene);
}

void ConvertedClip::gotoAndStop(int frame, std::optional<std::string_view> scene) {
    gotoAndStop(std::to_string(frame), scene);
}

void ConvertedClip::nextFrame() {
    const SClipScene& scene = currentScene();
    go(gs_iGlobalFrame() == scene.lastFrame ? scene.firstFrame : gs_iGlobalFrame() + 1, false);
}

void ConvertedClip::prevFrame() {
    setFrame(gs_iGlobalFrame() - 1);
}

void ConvertedClip::setFrame(int frame) {
    if (frame > totalFrames()) throw std::out_of_range("Frame out of range.");
    const SClipScene& scene = currentScene();
    go(frame < scene.firstFrame ? scene.lastFrame : frame, false);
}

void ConvertedClip::nextScene() {
    const int next = currentScene().lastFrame + 1;
    if (next <= totalFrames()) go(next, isPlaying());
}

void ConvertedClip::prevScene() {
    const int before = currentScene().firstFrame - 1;
    if (before >= 1) go(before, isPlaying());
}

void ConvertedClip::go(int frame, bool playing) {
    Run& run = m_runs[0];
    run.playing = playing;
    if (frame == run.frame && frame == run.shown) return;
    run.waited = 0;
    if (frame < run.frame && endRound(0)) return;
    show(run, frame);
}

std::string_view ConvertedClip::currentLabel() const {
    std::string_view last;
    for (const SClipLabel& label : currentLabels()) {
        if (label.frame <= currentFrame()) last = label.name;
    }
    return last;
}

std::string_view ConvertedClip::currentFrameLabel() const {
    const auto& labels = currentLabels();
    const auto found = std::ranges::find(labels, currentFrame(), &SClipLabel::frame);
    return found == labels.end() ? std::string_view() : found->name;
}

void ConvertedClip::SetMaskEnable(bool on) {
    if (!on || !gs_bMask()) {
        clip(std::nullopt);
    } else if (!clip()) {
        clip(mask());
    }
}

void ConvertedClip::clearForReuse() {
    clear();
    SetCompleteCallback({});
    EVENT_COMPLETE_PLAY.clear();
}

std::shared_ptr<ConvertedClip> ConvertedClip::clone(bool loop, Task complete) const {
    const auto copy = std::make_shared<ConvertedClip>(m_document, m_textures, m_nFrameRate, loop, std::move(complete));
    copy->name(name());
    copy->gs_strID(gs_strID());
    copy->matrix(matrix());
    copy->alpha(alpha());
    copy->blend(blend());
    if (gs_bMask()) copy->clip(mask());
    return copy;
}

void ConvertedClip::advance(Duration time) {
    m_hasEnded = false;
    advance(0, time);
}

// What a clip shows runs on even when the clip itself stands still.
void ConvertedClip::advance(std::size_t clip, Duration time) {
    if (m_runs[clip].playing) step(clip, time);
    for (const SObjectFrameData& part : shownBy(clip)) {
        if (m_hasEnded || disposed()) return;
        if (part.object.kind == ClipObject::Kind::clip) advance(part.object.number, time);
    }
}

void ConvertedClip::step(std::size_t clip, Duration time) {
    constexpr double second = 1e6, precision = 1;  // of the clock
    Run& run = m_runs[clip];
    run.waited += double(time.count());
    const double frames = std::floor((run.waited + precision) * m_nFrameRate / second);
    if (!(frames >= 1)) return;
    run.waited -= frames * second / m_nFrameRate;
    const SClipScene& scene = m_document->clips[clip].scenes.at(run.frame);
    const int length = scene.lastFrame - scene.firstFrame + 1;
    if (length == 1) return;
    const int reached = run.frame - scene.firstFrame + int(frames);
    if (reached >= length) {  // however long the display has stalled, the end is not missed
        show(run, scene.lastFrame);
        if (endRound(clip)) return;
    }
    show(run, scene.firstFrame + reached % length);
}

void ConvertedClip::show(Run& run, int frame) {
    run.frame = run.shown = frame;
    repaint();
}

bool ConvertedClip::endRound(std::size_t clip) {
    // A clip that is shorter than the longest one by more than this never ends.
    constexpr int margin = 5;
    Run& run = m_runs[clip];
    if (m_bLoop || run.frame < gs_iLongFrame() - margin || ++run.rounds != gs_iLoopEndCount()) return false;
    complete(clip);
    return true;
}

// The whole animation ends with its outermost clip and with those that this one shows, but not with what is in them.
void ConvertedClip::complete(std::size_t clip) {
    stop(m_runs[clip]);
    const ClipObject object{ClipObject::Kind::clip, std::uint32_t(clip)};
    const bool whole = clip == 0 || std::ranges::count(shownBy(0), object, &SObjectFrameData::object) > 0;
    if (whole) {
        m_hasEnded = true;
        StageClock::current().remove(*this);
    }
    // The callback may let go of the last pointer to this clip.
    World::current().loop().releaseLater(weak_from_this().lock());
    m_fComplete();
    if (whole) EVENT_COMPLETE_PLAY();
}

template <class Visit>
void ConvertedClip::eachPicture(std::span<const SObjectFrameData> parts, const Placement& place, float alpha,
                                Visit& visit) const {
    for (const SObjectFrameData& part : parts) {
        const Placement partPlace = place * part.gs_oTransformationMatrix;
        const float partAlpha = alpha * part.gs_nAlpha;
        const std::uint32_t number = part.object.number;
        switch (part.object.kind) {
            case ClipObject::Kind::image:
                visit(number, partPlace, partAlpha);
                break;
            case ClipObject::Kind::sprite:
                eachPicture(m_document->sprites[number], partPlace, partAlpha, visit);
                break;
            case ClipObject::Kind::clip:
                eachPicture(shownBy(number), partPlace, partAlpha, visit);
                break;
        }
    }
}

void ConvertedClip::paint(std::vector<Patch>& patches) const {
    const auto visit = [&](std::uint32_t picture, const Placement& place, float alpha) {
        patches.push_back(m_pictures[picture].placed(place));
        patches.back().ink = Ink(white, alpha);
    };
    eachPicture(shownBy(0), {}, 1, visit);
}

Rect ConvertedClip::content() const {
    Extent extent;
    measureContent(extent, {});
    return extent.rect();
}

void ConvertedClip::measureContent(Extent& extent, const Matrix& toSpace) const {
    if (m_document->size) return extent.add(*m_document->size, toSpace);
    const auto visit = [&](std::uint32_t picture, const Placement& place, float) {
        const Texture& texture = *m_textures[picture];
        extent.add({0, 0, texture.width(), texture.height()}, toSpace * place.matrix());
    };
    eachPicture(shownBy(0), {}, 1, visit);
}

Node* ConvertedClip::hitContent(Point point) {
    bool hit = false;
    const auto visit = [&](std::uint32_t picture, const Placement& place, float) {
        const Texture& texture = *m_textures[picture];
        const auto inverse = place.matrix().inverse();
        hit = hit || (inverse && Rect{0, 0, texture.width(), texture.height()}.contains(*inverse * point));
    };
    eachPicture(shownBy(0), {}, 1, visit);
    return hit ? this : nullptr;
}

}  // namespace marovell
