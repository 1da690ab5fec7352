/*
 * Plays an animation by turning time into frames and letting the frame data exchange the children.
 * Time comes in at advance(), passes through step() to changeFrame(), and then goes on to the
 * clips on show through m_oJuggler. Jumps reach changeFrame() through go() instead. Both ways ask
 * endRound() when a round closes, and that may lead to complete() and the callback.
 */
#include "ui/clips/ConvertedClip.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "display/Image.h"
#include "display/motion/StageClock.h"

namespace marovell {

// An object that isn't a clip makes std::get raise an error, so a wrong number fails while the
// clip is being built.
static const ClipDocument::Clip& clipOf(const ClipSource& source, std::uint32_t object) {
    return std::get<ClipDocument::Clip>(source.document->objects[object].kind);
}

// Members are initialised in the order of the header: gs_iLongFrame and m_nFrameRate still read
// `source` before it is moved, while m_scenes and m_oFrameData need m_source to be there already.
// Moving those declarations would break this.
ConvertedClip::ConvertedClip(std::shared_ptr<const ClipSource> source, std::uint32_t object, bool loop,
                             const Task& complete)
    : gs_iLongFrame(source->document->longestClip),
      gs_bLoop(loop),
      m_nFrameRate(source->frameRate),
      m_source(std::move(source)),
      m_object(object),
      m_scenes(clipOf(*m_source, object).scenes),
      m_oFrameData(clipOf(*m_source, object).frames),
      m_fComplete(complete) {
    for (const std::uint32_t part : m_source->document->objects[object].parts) m_oFrameData.add(build(part));
    m_oFrameData.initFrame(*this);
}

// Goes down through sprites by calling itself, and through clips by way of their constructor. A
// clip inside takes over the loop flag and the callback, so it can end the animation as well.
std::shared_ptr<Node> ConvertedClip::build(std::uint32_t number) const {
    const ClipDocument::Object& object = m_source->document->objects[number];
    std::shared_ptr<Node> built;
    if (const auto* const image = std::get_if<ClipDocument::Image>(&object.kind)) {
        built = std::make_shared<Image>(m_source->textures[number]);
        built->blend(image->blend);
    } else if (std::holds_alternative<ClipDocument::Sprite>(object.kind)) {
        const auto sprite = std::make_shared<Container>();
        for (const std::uint32_t part : object.parts) sprite->add(build(part));
        built = sprite;
    } else {
        built = std::make_shared<ConvertedClip>(m_source, number, gs_bLoop(), m_fComplete);
    }
    built->name(object.name);
    built->matrix(object.place.matrix());
    built->alpha(object.alpha);
    return built;
}

// Asks the frame data and not children(), which lacks the clips that the present frame doesn't
// show. It goes one level deep; ChangeLoop() and others get further by calling themselves on each
// clip.
template <class Do>
void ConvertedClip::eachClip(Do action) const {
    for (const auto& object : m_oFrameData.objects()) {
        if (const auto clip = std::dynamic_pointer_cast<ConvertedClip>(object)) action(*clip);
    }
}

void ConvertedClip::show(const std::shared_ptr<Node>& object, std::size_t place) {
    if (place < children().size() && children()[place] == object) return;
    add(object, place);
    if (const auto clip = std::dynamic_pointer_cast<ConvertedClip>(object)) m_oJuggler.add(*clip);
}

void ConvertedClip::hide(Node& object) {
    remove(object);
    if (const auto* const clip = dynamic_cast<ConvertedClip*>(&object)) m_oJuggler.remove(*clip);
}

// The rewind comes first, so that the clock finds frame 1 with no waiting time left over from an
// earlier run.
void ConvertedClip::playFromStart() {
    clear();
    visible(true);
    StageClock::current().add(*this);
}

void ConvertedClip::putAway() {
    visible(false);
    StageClock::current().remove(*this);
}

// Everything leaves and comes anew, so that the clips in it wait for the next frame even if their clock is running.
void ConvertedClip::clear() {
    // The frame to leave is the shown one, because after stop() m_iGlobalFrame no longer tells
    // which picture is up.
    m_oFrameData.changeFrame(*this, m_iShownFrame, 0);
    eachClip([](ConvertedClip& clip) { clip.clear(); });
    m_oFrameData.initFrame(*this);
    m_iShownFrame = m_iGlobalFrame = 1;
    m_iLoopCount = 0;
    m_nFrameTime = 0;
    m_bPlaying = true;
}

void ConvertedClip::stop() {
    m_bPlaying = false;
    // m_iShownFrame keeps its value. By the difference go() can tell that a jump to frame 1 still
    // has a picture to change.
    m_iGlobalFrame = 1;
    m_iLoopCount = 0;
}

void ConvertedClip::gotoAndPlay(std::string_view frame, std::optional<std::string_view> scene) {
    go(m_scenes.find(frame, scene, currentScene()), true);
}

void ConvertedClip::gotoAndStop(std::string_view frame, std::optional<std::string_view> scene) {
    go(m_scenes.find(frame, scene, currentScene()), false);
}

void ConvertedClip::gotoAndPlay(int frame, std::optional<std::string_view> scene) {
    gotoAndPlay(std::to_string(frame), scene);
}

void ConvertedClip::gotoAndStop(int frame, std::optional<std::string_view> scene) {
    gotoAndStop(std::to_string(frame), scene);
}

void ConvertedClip::nextFrame() {
    const SClipScene& scene = currentScene();
    go(m_iGlobalFrame == scene.lastFrame ? scene.firstFrame : m_iGlobalFrame + 1, false);
}

void ConvertedClip::prevFrame() {
    setFrame(m_iGlobalFrame - 1);
}

void ConvertedClip::setFrame(int frame) {
    if (frame > totalFrames()) throw std::out_of_range("Frame out of range.");
    const SClipScene& scene = currentScene();
    // In a scene of frames 11 to 20, prevFrame() at 11 asks for 10 and so lands on 20.
    go(frame < scene.firstFrame ? scene.lastFrame : frame, false);
}

void ConvertedClip::nextScene() {
    const int next = currentScene().lastFrame + 1;
    if (next <= totalFrames()) go(next, m_bPlaying);
}

void ConvertedClip::prevScene() {
    const int before = currentScene().firstFrame - 1;
    if (before >= 1) go(before, m_bPlaying);
}

void ConvertedClip::go(int frame, bool playing) {
    m_bPlaying = playing;
    if (frame == m_iGlobalFrame && frame == m_iShownFrame) return;
    m_nFrameTime = 0;
    // A jump backwards closes a round, as running past the end does. If that was the last round,
    // the jump is dropped and the picture stays.
    if (frame < m_iGlobalFrame && endRound()) return;
    changeFrame(frame);
}

std::string_view ConvertedClip::currentLabel() const {
    std::string_view last;
    for (const SClipLabel& label : currentLabels()) {
        // The last match in the list wins, so this relies on labels that are sorted by frame.
        if (label.frame <= currentFrame()) last = label.name;
    }
    return last;
}

std::string_view ConvertedClip::currentFrameLabel() const {
    const auto& labels = currentLabels();
    const auto found = std::ranges::find(labels, currentFrame(), &SClipLabel::frame);
    return found == labels.end() ? std::string_view() : found->name;
}

void ConvertedClip::ChangeLoop(bool loop) {
    gs_bLoop(loop);
    eachClip([loop](ConvertedClip& clip) { clip.ChangeLoop(loop); });
}

void ConvertedClip::SetCompleteCallback(const Task& complete) {
    m_fComplete = complete;
    eachClip([&complete](ConvertedClip& clip) { clip.SetCompleteCallback(complete); });
}

void ConvertedClip::SetMaskEnable(bool on) {
    if (!on || !gs_bMask()) {
        clip(std::nullopt);
    } else if (!clip()) {
        // A rectangle that is already set stays, so changed mask values count only after the mask
        // has been off.
        clip(Rect{gs_nMaskX(), gs_nMaskY(), gs_nMaskWidth(), gs_nMaskHeight()});
    }
}

void ConvertedClip::clearForReuse() {
    clear();
    SetCompleteCallback({});
    EVENT_COMPLETE_PLAY.clear();
    m_oOriginalParent.reset();
    eachClip([](ConvertedClip& clip) { clip.m_oOriginalParent.reset(); });
}

// Builds a new clip from the shared source and then copies settings one by one. The copy starts at
// frame 1 whatever this one shows, and a new property reaches it only when it is set here.
std::shared_ptr<ConvertedClip> ConvertedClip::clone(bool loop, const Task& complete) const {
    const auto copy = std::make_shared<ConvertedClip>(m_source, m_object, loop, complete);
    copy->name(name());
    copy->m_nFrameRate = m_nFrameRate;
    copy->gs_strID(gs_strID());
    copy->matrix(matrix());
    copy->alpha(alpha());
    copy->blend(blend());
    if (gs_bMask()) copy->clip(Rect{gs_nMaskX(), gs_nMaskY(), gs_nMaskWidth(), gs_nMaskHeight()});
    return copy;
}

// What it shows runs on even when it stands still itself.
void ConvertedClip::advance(Duration time) {
    const bool hasEnded = m_bPlaying && step(time);
    // After the end the clips inside get no more time, as the callback may have disposed of this
    // one.
    if (!hasEnded) m_oJuggler.advance(time);
}

bool ConvertedClip::step(Duration time) {
    constexpr double second = 1e6, precision = 1;  // of the clock
    m_nFrameTime += double(time.count());
    // At 40 frames a second a frame takes 25000 microseconds. Two ticks of 16667 make 33334, which
    // is one frame with 8334 left over. The slack lets a tick of 24999 count as a full frame; the
    // missing 1 is carried on as -1.
    const double frames = std::floor((m_nFrameTime + precision) * m_nFrameRate / second);
    // A frame rate of 0 leaves here, before the division by it.
    if (!(frames >= 1)) return false;
    m_nFrameTime -= frames * second / m_nFrameRate;
    const SClipScene& scene = currentScene();
    const int length = scene.lastFrame - scene.firstFrame + 1;
    // A scene of one frame closes no round here, though its waiting time has been used up above.
    if (length == 1) return false;
    const int reached = m_iGlobalFrame - scene.firstFrame + int(frames);
    if (reached >= length) {  // however long the display has stalled, the end is not missed
        // endRound() judges by the current frame, and the last picture has to be up if this is the
        // end. Otherwise the scene starts over: at frame 9 of 10, three more frames make `reached`
        // 11, which shows frame 10 and then 1 + 11 % 10 = 2.
        changeFrame(scene.lastFrame);
        if (endRound()) return true;
    }
    changeFrame(scene.firstFrame + reached % length);
    return false;
}

void ConvertedClip::changeFrame(int frame) {
    m_iGlobalFrame = frame;
    m_oFrameData.changeFrame(*this, std::exchange(m_iShownFrame, frame), frame);
}

bool ConvertedClip::endRound() {
    // A clip that is shorter than the longest one by more than this never ends.
    constexpr int margin = 5;
    // With a longest clip of 60 frames, a round counts if it closes at frame 55 or later, and not
    // at 54. The order matters: m_iLoopCount only rises when the tests before it let the round
    // through.
    if (gs_bLoop() || m_iGlobalFrame < gs_iLongFrame() - margin || ++m_iLoopCount != gs_iLoopEndCount()) return false;
    complete();
    return true;
}

void ConvertedClip::complete() {
    // Stopping comes before the callback, so that a playFromStart() made there isn't undone. What
    // ends with this clip is also settled beforehand, because the callback may change the parents.
    stop();
    const auto ended = endedWithIt();
    if (ended) StageClock::current().remove(*ended);
    // The callback may let go of the last pointer to the animation.
    World::current().loop().releaseLater(outermost().weak_from_this().lock());
    m_fComplete();
    if (ended) ended->EVENT_COMPLETE_PLAY();
}

// The whole animation ends with its outermost clip and with those that this one shows, but not with what is in them.
std::shared_ptr<ConvertedClip> ConvertedClip::endedWithIt() {
    // Being set to no clip differs from not being set: the first gives null here, so nothing
    // leaves the stage's clock, while the second goes on to the outermost clip.
    if (m_oOriginalParent) return m_oOriginalParent->lock();
    ConvertedClip& animation = outermost();
    if (this != &animation && parent() != &animation) return nullptr;
    return std::dynamic_pointer_cast<ConvertedClip>(animation.weak_from_this().lock());
}

// The search ends at the first parent that isn't a clip, so a screen's container around the
// animation doesn't count.
ConvertedClip& ConvertedClip::outermost() {
    auto* const around = dynamic_cast<ConvertedClip*>(parent());
    return around ? around->outermost() : *this;
}

void ConvertedClip::measureContent(Extent& extent, const Matrix& toSpace) const {
    const std::optional<Rect>& stated = m_source->document->size;
    // The stated size is that of the whole animation, object 0. Clips inside it are measured by
    // their present children.
    if (stated && m_object == 0) return extent.add(*stated, toSpace);
    for (const auto& child : children()) extent.add(child->bounds(), toSpace);
}

void ConvertedClip::onDispose() {
    Container::onDispose();
    m_oJuggler.dispose();
    m_oFrameData.dispose();
}

}  // namespace marovell
