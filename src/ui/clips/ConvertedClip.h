#pragma once

#include "core/Property.h"
#include "display/Container.h"
#include "display/Texture.h"
#include "display/motion/FrameClock.h"
#include "ui/clips/ClipDocument.h"

namespace marovell {

// What clips are built from, as often as somebody wants one.
struct ClipSource {
    std::shared_ptr<const ClipDocument> document;
    std::vector<TexturePtr> textures;  // of the images, by the numbers of the objects
    double frameRate;
};

// An animation, made by the ClipDataImporter: a container whose frames say which of its objects are its children,
// where, and how opaque. The objects are pictures, sprites that hold pictures, and further clips. It plays as long as
// it is on a clock, mostly the stage's: see playFromStart(). The clips in it run for themselves, over and over. When it
// doesn't loop, the longest of them ends it: it keeps its last picture, leaves the stage's clock and calls back. It may
// be hidden, played again or disposed there.
//
// Frames and scenes are those of this very clip; they are counted from 1.
class ConvertedClip : public Container, public Animated {
public:
    // Builds an object of the source, which must be a clip, with all that is in it.
    ConvertedClip(std::shared_ptr<const ClipSource> source, std::uint32_t object, bool loop, const Task& complete);

    void playFromStart();  // seen, and on the stage's clock
    void putAway();        // neither of them any more

    void clear();  // back to its first picture, and playing
    void play() { m_bPlaying = true; }
    void stop();  // keeps the picture, and would play from the first frame

    // To a frame by its number or label, in the scene of a name or else in the present one. An error when there is
    // none.
    void gotoAndPlay(std::string_view frame, std::optional<std::string_view> scene = {});
    void gotoAndPlay(int frame, std::optional<std::string_view> scene = {});
    void gotoAndStop(std::string_view frame, std::optional<std::string_view> scene = {});
    void gotoAndStop(int frame, std::optional<std::string_view> scene = {});

    // These stop it at a frame. Before the first one of a scene comes its last one.
    void prevFrame();
    void setFrame(int frame);  // of all scenes; 0 is the last one of the present scene

    bool isPlaying() const { return m_bPlaying; }
    int totalFrames() const { return m_oFrameData.totalFrames(); }
    const std::vector<SClipScene>& scenes() const { return m_scenes.list(); }
    const std::vector<SClipScene>& scenesorigin() const { return scenes(); }  // they are always those of the document
    const SClipScene& currentScene() const { return m_scenes.at(m_iGlobalFrame); }
    int currentFrame() const { return m_iGlobalFrame - currentScene().firstFrame + 1; }  // in its scene
    const std::vector<SClipLabel>& currentLabels() const { return currentScene().labels; }

    // When it ends: after how many rounds, or never. The last two also count for the clips in it.
    Property<int> gs_iLoopEndCount{1};
    Property<int> gs_iLongFrame;  // the frames of a round
    Property<bool> gs_bLoop;
    void ChangeLoop(bool loop);
    void SetCompleteCallback(const Task& complete);

    Signal<> EVENT_COMPLETE_PLAY;  // told after the callback

    // Whether nothing is seen outside of a rectangle. Some documents have one, and it is enabled at first.
    void SetMaskEnable(bool on);
    Property<bool> gs_bMask;
    Property<double> gs_nMaskX, gs_nMaskY, gs_nMaskWidth, gs_nMaskHeight;

    void advance(Duration time) override;

    double m_nFrameRate;             // frames a second
    Property<std::string> gs_strID;  // for the owner's use

    // Nobody here calls these.
    void nextFrame();  // as prevFrame(), the other way round
    bool gs_bPlaying() const { return m_bPlaying; }
    void gs_bPlaying(bool on) { m_bPlaying = on; }  // at the frame where it is
    int gs_iGlobalFrame() const { return m_iGlobalFrame; }
    void gs_iGlobalFrame(int frame) { m_iGlobalFrame = frame; }  // where it goes on; its picture stays until then
    std::string_view currentLabel() const;                       // at this frame or before; empty when there is none
    std::string_view currentFrameLabel() const;                  // only at this very frame
    void clearForReuse();                                        // by somebody else
    std::shared_ptr<ConvertedClip> clone(bool loop = true, const Task& complete = {}) const;
    // To the beginning of the next scene, or the end of the one before.
    void nextScene();
    void prevScene();
    // Another clip, or none, leaves the stage's clock and tells it when this one ends; else the animation of which it
    // is a part.
    void setOriginalParent(const std::shared_ptr<ConvertedClip>& clip) { m_oOriginalParent = clip; }

protected:
    void onDispose() override;

private:
    friend class CFrameData;

    std::shared_ptr<Node> build(std::uint32_t object) const;

    // The clips in it, seen or not.
    template <class Do>
    void eachClip(Do action) const;

    // Takes one of its objects among its children, or moves it to another place there; and lets it go.
    void show(const std::shared_ptr<Node>& object, std::size_t place);
    void hide(Node& object);

    void measureContent(Extent& extent, const Matrix& toSpace) const override;
    bool step(Duration time);  // tells whether it has ended
    void changeFrame(int frame);
    bool endRound();  // tells whether it was the last one
    void complete();
    ConvertedClip& outermost();
    std::shared_ptr<ConvertedClip> endedWithIt();
    void go(int frame, bool playing);

    const std::shared_ptr<const ClipSource> m_source;
    const std::uint32_t m_object;
    const ClipScenes& m_scenes;
    CFrameData m_oFrameData;
    FrameClock m_oJuggler;  // of the clips that the present frame shows

    bool m_bPlaying = true;
    int m_iGlobalFrame = 1;
    int m_iShownFrame = 1;  // whose picture is seen: after the end still that of the last frame
    int m_iLoopCount = 0;
    double m_nFrameTime = 0;  // waited for the next frame, in microseconds
    Task m_fComplete;
    std::optional<std::weak_ptr<ConvertedClip>> m_oOriginalParent;
};

}  // namespace marovell
