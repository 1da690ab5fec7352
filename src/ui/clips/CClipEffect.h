#pragma once

#include "display/Container.h"
#include "ui/clips/ConvertedClip.h"

namespace marovell {

// An effect of a screen: an animation that plays once, and maybe another one that then goes on in a loop. It calls back
// when the first one has ended. Neither is seen before it is played.
//
//     m_oWin = std::make_shared<CClipEffect>(Task{*this, [this] { showPrize(); }});
//     m_oWin->setEffect("winEffect", "winloopEffect");
//     add(m_oWin);
//     m_oWin->OnPlayEffect();
class CClipEffect : public Container {
public:
    explicit CClipEffect(Task complete = {}) : m_fComplete(std::move(complete)) {}

    // Puts a new one, named as its first clip, into a holder and plays it.
    static CClipEffect& playIn(Container& holder, std::string_view name, std::string_view loopName = {},
                               Task complete = {});

    // Makes the clips of loaded documents; once. A frame rate above 0 takes the place of the first one's own.
    void setEffect(std::string_view name, std::string_view loopName = {}, bool firstLoop = false,
                   bool secondLoop = true, double frameRate = 0);

    void OnPlayEffect();   // from the start
    void allPlayEffect();  // the same, without the second clip
    void allStopEffect();  // nothing is seen any more

    // Shows the first clip still: rewound and then at a frame (0 is the last one), or a frame on or back from where it
    // is.
    void setFrame(int frame);
    void playPrevFrame();

    // Nobody here calls these.
    void playNextFrame();
    // Whether the first clip takes touches. The second one is seen only as long as it does.
    void setTouchOn() { touch(true); }
    void setTouchOff() { touch(false); }

private:
    std::shared_ptr<ConvertedClip> make(std::string_view name, bool loop, const Task& complete, double frameRate);
    void complete();
    void touch(bool on);

    std::shared_ptr<ConvertedClip> m_oMainClip;
    std::shared_ptr<ConvertedClip> m_oLoopClip;
    Task m_fComplete;
};

}  // namespace marovell
