/*
 * Shows a list of any length by moving a fixed set of row objects over it. Scrolling and changes
 * of the list both lead to onRefreshItemVisible(), where RollingRows tells which entry a row
 * stands for and where it lies. The subclass makes and fills the rows, and has to call initList()
 * first for there to be any. At rest the list slides to a whole row.
 */
#include "ui/scroll/CRollScrollList.h"

#include <cmath>

#include "display/motion/Ticker.h"

namespace marovell {

constexpr int spareRows = 8;

CRollScrollList::CRollScrollList(const SRollView& view)
    : CScrollArea(view.width, view.height, view.orientation, view.bStickTouch, !view.bHideNoScroll),
      m_view(view),
      m_places(view.iBufferNum + spareRows, itemLength(), isHorizontal() ? view.width : view.height) {
    // Exported, changed and imported again, so that the window and orientation set by CScrollArea
    // stay as they are.
    ScrollProp prop = m_scroller.exportProp();
    prop.reverse = view.bReverse;
    m_scroller.importProp(prop);
}

void CRollScrollList::initList() {
    if (!m_rows.empty()) return;
    for (int i = 0; i < m_view.iBufferNum + spareRows; ++i) {
        const auto row = makeRow();
        row->m_oCallBack = m_callBack;
        m_items->add(row);
        m_rows.push_back(row);
    }
    initScrollBar();
}

void CRollScrollList::initScrollBar() {
    constexpr double drawnWidth = 2, gap = 2;
    const auto bar = std::make_shared<CScrollBar>(drawnWidth, m_view.strSkinId);
    bar->x(m_view.width - bar->width() - gap);
    setBar(bar);
}

void CRollScrollList::setList(int count) {
    m_count = count;
    m_places.entries(count);
    (isHorizontal() ? m_content.width : m_content.height) = m_places.length();
    // A shorter list may end before the present place. With rows of 100 in a window of 400, going
    // from 10 entries to 6 moves the last rest from -600 to -200, and a list at -600 is brought
    // back to -200. The content's length must be set before, as lastRest() depends on it.
    if (GetListPos() < lastRest()) moveTo(lastRest());
    onRefreshItemVisible(true);
    onTouchTweenUpdate();
}

void CRollScrollList::restart(int count) {
    m_scroller.killTween();
    m_content.x = m_content.y = 0;
    m_places.countForwards();
    setList(count);
}

void CRollScrollList::MoveListReversePos(int index, double gap) {
    constexpr int shortList = 15;
    // Only the pairing of row objects with entries changes; the index still counts from the start
    // of the list.
    if (m_count > shortList) m_places.countBackwards();
    MoveListPos(index, gap);
}

void CRollScrollList::setMask(double width, double height) {
    // The rows must know the new window before resize(), which moves the content and so places
    // them again.
    m_places.viewHeight(isHorizontal() ? width : height);
    resize(width, height);
}

int CRollScrollList::currentEntry() const {
    // With rows of 100, a list at -200 gives 3, as entry 2 is at the top. At -250 it gives 4,
    // whose row begins at 150.
    const int entry = int(std::ceil(1 - GetListPos() / itemLength()));
    return entry < m_count ? entry : -1;
}

void CRollScrollList::onRefreshItemVisible(bool refreshesAll) {
    m_places.move(GetListPos());
    const double middle = m_view.itemHeight * m_view.iBufferNum / 2;
    for (int i = 0; i < int(m_rows.size()); ++i) {
        CRollingItem& row = *m_rows[std::size_t(i)];
        const int entry = m_places.entry(i);
        // A row that keeps its index is normally left alone. After a change of the list the same
        // index may mean another entry, so all visible rows are refreshed.
        const bool isNew = row.idxy() != entry || refreshesAll;
        row.idxy(entry);
        isHorizontal() ? row.x(m_places.place(i)) : row.y(m_places.place(i));
        // Must come before the refresh: a row outside of the entries has nothing to show, and its
        // index must not be used to look one up.
        row.visible(entry >= 0 && entry < m_count);
        if (isNew && row.visible()) refresh(row);
        if (isHorizontal()) continue;
        const auto [scaleX, scaleY] = RollingRows::scale(row.y(), middle, m_view.itemWidth, m_view.itemHeight);
        row.setScale(scaleX, scaleY);
    }
}

void CRollScrollList::onRest() {
    if (isHorizontal() && m_view.bReverse) return;
    // Entries may have gone while it flew.
    const double goal = std::max(RollingRows::snapped(GetListPos(), itemLength()), lastRest());
    // The tween below ends in onTweenComplete(), which reports a rest again; without this the list
    // would keep starting new tweens to the place where it is.
    if (goal == GetListPos()) return;
    Ticker::current()
        .tween(m_scroller, 300ms)
        .to(isHorizontal() ? m_content.x : m_content.y, goal)
        .ease(Easing::Strong_easeOut)
        .onStep({m_scroller, [this] { m_scroller.onTweenUpdate(); }})
        .onEnd({m_scroller, [this] { m_scroller.onTweenComplete(); }});
}

void CRollScrollList::onTimeupdate() {
    for (const auto& row : m_rows) row->onTimeUpdate();
}

}  // namespace marovell
