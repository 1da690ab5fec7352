#pragma once

#include "display/TouchEvent.h"
#include "display/motion/Tween.h"
#include "ui/scroll/CScrollBar.h"
#include "ui/scroll/Scroller.h"

namespace marovell {

// A window on content that is longer than it: a finger drags and throws it, the mouse wheel moves it, and a bar shows
// where it stands. A button in the content is not tapped by a finger that has dragged.
class CScrollArea : public Container {
public:
    void tellTouch(const TouchEvent& touch) override;

    // Nobody here calls this.
    void setVisibleScrollBar(bool visible) { m_bar->visible(visible); }

protected:
    // With `hidesBar` the bar is only seen while the content moves.
    CScrollArea(double width, double height, Orientation orientation, bool isStickTouch = false, bool hidesBar = false);

    // Whether a touch is that of the one finger that moves the content, or may be.
    bool obeys(const TouchEvent& touch) const { return touch.finger == m_finger.value_or(touch.finger); }

    bool isHorizontal() const { return m_scroller.exportProp().orientation == Orientation::HORIZONTAL; }
    void setBar(const std::shared_ptr<CScrollBar>& bar);
    void resize(double width, double height);  // the window, which keeps its percentage of the way
    double room() const;                       // how much longer the content is than the window
    void moveTo(double place);                 // at once, upwards or to the left
    void onTouchTweenUpdate();                 // after the content has moved or changed its size

    virtual void show() = 0;  // brings what is seen to the content's place
    virtual void onRest() {}  // a movement is over
    void onDispose() override;

    CContainer m_content;
    Scroller m_scroller{m_content};
    std::shared_ptr<Container> m_items = std::make_shared<Container>();  // what is seen of the content
    double m_wheelEnd = 0;  // how far the wheel goes; with 0 to the content's end

private:
    void onPress();
    void onMove();
    void onComplete();
    void onMouseWheel(double steps);
    void posScrollBar();

    std::shared_ptr<Node> m_floor;  // takes touches between the items
    std::shared_ptr<CScrollBar> m_bar = std::make_shared<CScrollBar>(0);
    bool m_hidesBar;
    Tween m_fade;  // of the bar
    std::optional<int> m_finger;
};

}  // namespace marovell
