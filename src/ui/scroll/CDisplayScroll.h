#pragma once

#include "core/Property.h"
#include "ui/scroll/CScrollArea.h"

namespace marovell {

// Shows something that is larger than its place, such as a grid of avatars. What is shown stays the screen's: it is not
// disposed with the view.
class CDisplayScroll : public CScrollArea {
public:
    // Unless `bHideNoScroll` is set, the bar is only seen while the content moves.
    CDisplayScroll(double width, double height, const std::shared_ptr<Node>& oDisplay, bool bStickTouch = false,
                   Orientation orientation = Orientation::VERTICAL, bool bHideNoScroll = true);

    // The wheel goes to the end, or to `nLastItemPosY` when that is above 0.
    void setScrollBar(double x, double width, const std::string& strSkinId = {}, double nLastItemPosY = 0);

    void OnReset();  // shows the start

    const std::shared_ptr<Container>& gs_oContainer() const { return m_items; }

    // It is dragged or thrown. Both ends of that are told.
    Property<bool> gs_bMove;
    Signal<> EVENT_SCROLLMOVE;
    Signal<> EVENT_SCROLLCOMPLETE;

    void tellTouch(const TouchEvent& touch) override;

    // Nobody here calls these.
    void onResizeScrollBar();  // after what is shown has changed its size
    void SetClipRect(double x, double y, double width, double height) { clip(Rect{x, y, width, height}); }
    void MoveList(double positionX);  // throws it sideways, as a finger that moves so far at once
    void MoveListLast();              // shows the end

private:
    void measure();
    void show() override;
    void onRest() override;
    void onDispose() override;

    Point m_pressed;
};

}  // namespace marovell
