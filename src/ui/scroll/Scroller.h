#pragma once

#include "core/Property.h"
#include "display/Geometry.h"
#include "display/motion/Ease.h"
#include "platform/Loop.h"
#include "platform/Signal.h"
#include "ui/scroll/Easing.h"

namespace marovell {

// Content that is longer than its window, in plain numbers: its place, which is 0 at the start and negative further on,
// and its size.
struct CContainer {
    double x = 0, y = 0;
    double width = 0, height = 0;
};

enum class Orientation { VERTICAL, HORIZONTAL, AUTO };

struct ScrollProp {
    double boundWidth = 100, boundHeight = 100;  // the window
    Orientation orientation = Orientation::AUTO;
    Ease easeType{Easing::Expo_easeOut};
    Duration duration = 500ms;    // of the way to a new percentage
    double holdArea = 10;         // how far a finger must go before the content follows
    bool isStickTouch = false;    // the content never passes its ends
    bool reverse = false;         // content that is narrower than the window rests at its right edge
    double xPerc = 0, yPerc = 0;  // 0 at the start, 100 at the end
};

// Moves content with a finger: it follows, can be pulled a bit beyond its ends, flies on when it is let go, and rests
// within its bounds. The owner hands on the press, each move and the release; places are those of the stage.
class Scroller : public Owner {
public:
    explicit Scroller(CContainer& content) : m_content(content) {}

    // A new percentage, and a window of another size, move the content to where the percentage says.
    void importProp(const ScrollProp& prop);
    const ScrollProp& exportProp() const { return m_prop; }

    void startScroll(Point point);
    void fling();
    void killTween();  // ends every movement; the next point is a press

    // The content has been moved since the last press. Owners who move it themselves say so.
    Property<bool> isHoldAreaDone;
    bool gs_scrolling() const { return isHoldAreaDone(); }

    // Reckons the percentage from the content's place, or with `manual` moves the content to where it says.
    void computeXPerc(bool manual = false) { manual ? moveToPercentage(m_x) : measure(m_x); }
    void computeYPerc(bool manual = false) { manual ? moveToPercentage(m_y) : measure(m_y); }

    // For owners who move the content themselves.
    void onTweenUpdate();
    void onTweenComplete();

    Signal<> MOUSE_DOWN;
    Signal<> MOUSE_MOVE;  // the content has followed the finger
    Signal<> MOUSE_UP;
    Signal<> TOUCH_TWEEN_UPDATE;  // the content has moved by itself
    Signal<> TOUCH_TWEEN_COMPLETE;
    Signal<> TOUCH_TWEEN_DIFF_START;  // the content is beyond its lower end

private:
    // One direction.
    struct Axis {
        double& offset;
        const double& size;
        const double& bound;
        double& percentage;

        // Of the present drag.
        double grip = 0;              // from the content's place to the finger
        double overlap = 0;           // how much longer the content is than the window
        double newer = 0, older = 0;  // where the content was a moment ago, and a moment before

        double room() const { return std::max(size - bound, 0.0); }
    };

    void press(Point point);
    void grip(Point point);
    void drag(Point point);
    void drag(Axis& axis, double finger);
    double pulled(Point point) const;  // the way since the press that counts
    void measure(Axis& axis);
    void moveToPercentage(Axis& axis);
    bool follows(const Axis& axis) const;
    static Duration now();

    CContainer& m_content;
    ScrollProp m_prop;
    Axis m_x{m_content.x, m_content.width, m_prop.boundWidth, m_prop.xPerc};
    Axis m_y{m_content.y, m_content.height, m_prop.boundHeight, m_prop.yPerc};
    Point m_pressed;
    Duration m_newerTime{0}, m_olderTime{0};
    bool m_isDown = false;
};

}  // namespace marovell
