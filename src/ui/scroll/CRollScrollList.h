#pragma once

#include "ui/scroll/CRollingItem.h"
#include "ui/scroll/CScrollArea.h"
#include "ui/scroll/RollingRows.h"

namespace marovell {

struct SRollView {
    double width, height;  // of the window
    double itemWidth = 130, itemHeight = 130;
    int iBufferNum = 6;  // rows that are seen at once; there are 8 more
    bool bStickTouch = false;
    std::string strSkinId = {};                       // of the scroll bar
    Orientation orientation = Orientation::VERTICAL;  // a horizontal list has no bar
    bool bReverse = false;      // a horizontal list that is shorter than its window rests at the right, and never snaps
    bool bHideNoScroll = true;  // else the bar is only seen while the list moves
};

// What all recycling lists have in common, whatever their rows show: see CVRollingList.
class CRollScrollList : public CScrollArea {
public:
    // What the rows call. It reaches the rows that are made afterwards.
    void gs_callBack(Callback<void(Body)> callback) { m_callBack = std::move(callback); }

    // The place of the first entry: 0 at the start and negative further on.
    double GetListPos() const { return isHorizontal() ? m_content.x : m_content.y; }

    // As if it had moved by itself, and as if it had come to rest.
    void onTweenUpdate() { m_scroller.onTweenUpdate(); }
    void onTweenComplete() { m_scroller.onTweenComplete(); }

    // Nobody here calls these.
    void SetListPos(double place) { moveTo(place); }
    void MoveListPos(int index, double gap = 0) { moveTo(-index * itemLength() - gap); }
    void MoveListReversePos(int index, double gap = 0);  // the same; a long list gives its rows entries from its end
    void resetPosition() { moveTo(0); }
    void setMask(double width, double height);  // another window, for which the rows must be enough
    void onTimeupdate();
    // The list is seen beyond its last entry.
    Signal<>& LIST_EVENT_UPDATELIST() { return m_scroller.TOUCH_TWEEN_DIFF_START; }

protected:
    explicit CRollScrollList(const SRollView& view);

    void initList();           // makes the rows, once
    void setList(int count);   // of entries, in place
    void restart(int count);   // from the first one
    int currentEntry() const;  // whose row begins in the second row's place of the window; negative for none

    virtual std::shared_ptr<CRollingItem> makeRow() = 0;
    virtual void refresh(CRollingItem& row) = 0;

private:
    void initScrollBar();
    void show() override { onRefreshItemVisible(false); }
    void onRefreshItemVisible(bool refreshesAll);
    void onRest() override;
    double lastRest() const { return RollingRows::snapped(room(), itemLength()); }
    double itemLength() const { return isHorizontal() ? m_view.itemWidth : m_view.itemHeight; }

    const SRollView m_view;
    Callback<void(Body)> m_callBack;
    std::vector<std::shared_ptr<CRollingItem>> m_rows;
    RollingRows m_places;
    int m_count = 0;
};

}  // namespace marovell
