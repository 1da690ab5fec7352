#pragma once

#include "core/Property.h"
#include "display/Node.h"
#include "display/motion/Tween.h"

namespace marovell {

// Makes a switch of two pictures that a screen shows already: a tap on the box brings the mark, and a tap on the mark
// takes it away. The pictures stay the screen's, which makes them touchable and has the mark look as it does at first.
class CCheckButton : public Owner {
public:
    // Told of each change that the player makes.
    using Listener = Callback<void(bool on, const std::string& name)>;

    CCheckButton(std::shared_ptr<Node> box, std::shared_ptr<Node> mark, Listener listener, std::string name);

    bool gs_bCheckFlag() const { return m_bCheckFlag; }
    void Check() { show(true); }
    void UnCheck() { show(false); }
    void OnCheckState();  // switches it off as a tap does, and tells it

    Property<bool> gs_bEnable{true};   // whether taps do anything
    Property<std::string> gs_strText;  // for the owner's use

    double gs_nAlpha() const { return m_nAlpha; }
    void gs_nAlpha(double alpha);

private:
    void onBox(const TouchEvent& touch);
    void onMark(const TouchEvent& touch);
    void show(bool on);
    void tell(bool on);
    void onDispose() override;

    std::shared_ptr<Node> m_oCheckBack, m_oCheckBtn;
    Listener m_fCallback;
    std::string m_strName;
    bool m_bCheckFlag = false;
    double m_nAlpha = 1;
    Tween m_tween;
};

}  // namespace marovell
