#pragma once

#include "core/Property.h"
#include "display/Animated.h"
#include "display/Texture.h"
#include "ui/clips/ClipDocument.h"

namespace marovell {

// An animation of many pictures, made by the ClipDataImporter. It plays as long as it is on a clock, mostly the
// stage's: see playFromStart(). What is animated within it runs for itself, over and over. When the clip doesn't loop,
// the longest of its parts ends it: it keeps its last picture, leaves the stage's clock and calls back. It may be
// hidden, played again or disposed there.
//
// On the stage it is one node, however many pictures it shows. Frames and scenes are those of the outermost part; they
// are counted from 1.
class ConvertedClip : public Node, public Animated {
public:
    // With a texture for each image of the document.
    ConvertedClip(std::shared_ptr<const ClipDocument> document, std::vector<TexturePtr> textures, double frameRate,
                  bool loop, Task complete);

    void playFromStart();  // seen, and on the stage's clock
    void putAway();        // neither of them any more

    void clear();  // back to its first picture, and playing
    void play() { m_runs[0].playing = true; }
    void stop() { stop(m_runs[0]); }  // keeps the picture, and would play from the first frame

    // To a frame by its number or label, in the scene of a name or else in the present one. An error when there is
    // none.
    void gotoAndPlay(std::string_view frame, std::optional<std::string_view> scene = {});
    void gotoAndPlay(int frame, std::optional<std::string_view> scene = {});
    void gotoAndStop(std::string_view frame, std::optional<std::string_view> scene = {});
    void gotoAndStop(int frame, std::optional<std::string_view> scene = {});

    // These stop it at a frame. After the last one of a scene comes its first one, and the other way round.
    void nextFrame();
    void prevFrame();
    void setFrame(int frame);  // of all scenes; 0 is the last one of the present scene

    // To the beginning of the next scene, or the end of the one before.
    void nextScene();
    void prevScene();

    bool isPlaying() const { return m_runs[0].playing; }
    bool gs_bPlaying() const { return isPlaying(); }
    void gs_bPlaying(bool on) { m_runs[0].playing = on; }  // at the frame where it is
    int gs_iGlobalFrame() const { return m_runs[0].frame; }
    int totalFrames() const { return whole().frames.totalFrames(); }
    const std::vector<SClipScene>& scenes() const { return whole().scenes.list(); }
    const SClipScene& currentScene() const { return whole().scenes.at(gs_iGlobalFrame()); }
    int currentFrame() const { return gs_iGlobalFrame() - currentScene().firstFrame + 1; }  // in its scene
    const std::vector<SClipLabel>& currentLabels() const { return currentScene().labels; }
    std::string_view currentLabel() const;       // at this frame or before; empty when there is none
    std::string_view currentFrameLabel() const;  // only at this very frame

    // When it ends: after how many rounds, or never.
    Property<int> gs_iLoopEndCount{1};
    int gs_iLongFrame() const { return m_document->longestClip; }  // the frames of a round
    bool gs_bLoop() const { return m_bLoop; }
    void ChangeLoop(bool loop) { m_bLoop = loop; }
    void SetCompleteCallback(Task complete) { m_fComplete = std::move(complete); }
    Signal<> EVENT_COMPLETE_PLAY;  // told after the callback

    // Whether nothing is seen outside of a rectangle. Some documents have one, and it is enabled at first.
    void SetMaskEnable(bool on);
    Property<bool> gs_bMask;
    Property<double> gs_nMaskX, gs_nMaskY, gs_nMaskWidth, gs_nMaskHeight;

    void clearForReuse();  // by somebody else
    std::shared_ptr<ConvertedClip> clone(bool loop = true, Task complete = {}) const;

    void advance(Duration time) override;
    Rect content() const override;

    double m_nFrameRate;             // frames a second
    Property<std::string> gs_strID;  // for the owner's use

protected:
    void paint(std::vector<Patch>& patches) const override;
    Node* hitContent(Point point) override;

private:
    // Where a clip within the document is.
    struct Run {
        int frame = 1;
        int shown = 1;  // whose picture is seen: after the end still that of the last frame
        int rounds = 0;
        bool playing = true;
        double waited = 0;  // for the next frame, in microseconds
    };

    Rect mask() const { return {gs_nMaskX(), gs_nMaskY(), gs_nMaskWidth(), gs_nMaskHeight()}; }
    const ClipDocument::Clip& whole() const { return m_document->clips[0]; }
    std::span<const SObjectFrameData> shownBy(std::size_t clip) const {
        return m_document->clips[clip].frames.frame(m_runs[clip].shown);
    }
    void measureContent(Extent& extent, const Matrix& toSpace) const override;

    // Calls with each picture that is seen: its number, place and alpha.
    template <class Visit>
    void eachPicture(std::span<const SObjectFrameData> parts, const Placement& place, float alpha, Visit& visit) const;

    void advance(std::size_t clip, Duration time);
    void step(std::size_t clip, Duration time);
    void show(Run& run, int frame);
    bool endRound(std::size_t clip);  // tells whether it was the last one
    void complete(std::size_t clip);
    void go(int frame, bool playing);
    static void stop(Run& run);

    const std::shared_ptr<const ClipDocument> m_document;
    const std::vector<TexturePtr> m_textures;
    std::vector<Patch> m_pictures;  // the textures, where nothing has moved them
    std::vector<Run> m_runs;        // of each clip
    bool m_hasEnded = false;        // in the present frame of the clock
    bool m_bLoop;
    Task m_fComplete;
};

}  // namespace marovell
