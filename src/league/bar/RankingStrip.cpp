/*
 * Shows ranking slots through a clipped window five slots wide, scrolls them by finger and
 * animates the player's change of place. The scrolling list and an unclipped container above it
 * share one x, which scrollTo keeps equal, except while the list glides under a lifted slot. A
 * move is a chain of tweens, each step handing over to the following one through next(), and
 * m_move is set as long as it lasts. allCompletedMove ends the chain, whether it has run out or is
 * cut short, and deals out the final rows.
 */
#include "league/bar/RankingStrip.h"

#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "display/motion/Ticker.h"
#include "state/bodies/SUserProfileRequest.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {
namespace {

constexpr double slotWidth = CUserListItem::SLOT_SIZE;
constexpr int slotsInView = 5, slotsAhead = 3;  // whose pictures are fetched before they are seen
constexpr double dragGain = 1.5, tapWay = 5;
constexpr double liftedScale = 1.25, travelScale = 1.15;
// A move that needs both scrolling and travelling takes 260 + 260 + 500 + 500 + 100 + 260 = 1880
// ms.
constexpr Duration liftTime = 260ms, travelTime = 500ms, pauseOnArrival = 100ms, flashLife = 1s;

// Negative when the player isn't among them.
int ownPlace(const RankingStrip::Rows& rows) {
    const auto own = std::ranges::find_if(rows, CUserListItem::isOwn);
    return own == rows.end() ? -1 : int(own - rows.begin());
}

}  // namespace

RankingStrip::RankingStrip(const Rows& rows) {
    const auto window = std::make_shared<Container>();
    window->clip(Rect{USER_LIST_START_POS, 0, slotsInView * slotWidth, CUserListItem::HEIGHT});
    window->add(m_oUserListMC);
    add(window);
    add(m_oUserListTempMC);
    m_oUserListTempMC->touchable(false);
    m_oUserListMC->x(USER_LIST_START_POS);
    m_oUserListMC->touched().add({*this, [this](const TouchEvent& touch) { onTouchHandler(touch); }});
    chageUserList(rows);
    ResetUserListPos();
}

// ResetUserListPos has to follow, since it fits the position to the new number of rows and decides
// which slots are visible. Slots are added but never removed; those past the last row stay hidden.
void RankingStrip::chageUserList(const Rows& rows) {
    m_rows = rows;
    while (m_slots.size() < rows.size()) m_oUserListMC->add(m_slots.emplace_back(std::make_shared<CUserListItem>()));
    const int own = ownPlace(rows);
    for (int place = 0; place < int(rows.size()); ++place) {
        CUserListItem* const slot = m_slots[place].get();
        slot->OnRefresh(rows[place]);
        slot->MakeLine(own < 0 ? 0 : rows[own].m_iRank);
        slot->RefreshIndex(place);
    }
}

void RankingStrip::refreshPhoto() {
    for (const auto& slot : m_slots) {
        if (!slot->IsMe()) continue;
        slot->OnRefresh(slot->GetUserInfo());
        slot->showPicture();
    }
}

void RankingStrip::ResetUserListPos() {
    const int own = ownPlace(m_rows);
    // Without the player the position is kept, but it still passes through scrollTo, as fewer rows
    // narrow the bounds.
    scrollTo(own < 0 ? m_oUserListMC->x() : scrollFor(own));
}

void RankingStrip::OnMovePos(double nMoveX) {
    // A drag during a move would shift the upper container and the travelling slot with it.
    if (!m_move) scrollTo(m_oUserListMC->x() + nMoveX);
}

void RankingStrip::scrollTo(double x) {
    m_oUserListMC->x(bounded(x));
    m_oUserListTempMC->x(m_oUserListMC->x());
    showSlotsNearby();
}

double RankingStrip::scrollFor(int place) const {
    // Two slots stand left of the middle one, so place 7 gives 531 - 5 * slotWidth. Places 0 and 1
    // would land right of the start and are held at 531.
    return bounded(USER_LIST_START_POS - (place - slotsInView / 2) * slotWidth);
}

double RankingStrip::bounded(double x) const {
    // With 12 rows 7 are hidden, and x runs from 531 - 7 * slotWidth to 531. With five rows or
    // fewer both ends are 531; a negative count would put the lower limit of the clamp above the
    // upper one.
    const int hidden = std::max(int(m_rows.size()) - slotsInView, 0);
    return std::clamp(x, USER_LIST_START_POS - hidden * slotWidth, USER_LIST_START_POS);
}

// The others are hidden, since each would cost its draw calls.
void RankingStrip::showSlotsNearby() {
    // Scrolled by 5 slots in 20 rows, first is 5 and the slots 2 to 12 count as near. The lifted
    // slot stays visible wherever its old index lies.
    const int first = int((USER_LIST_START_POS - m_oUserListMC->x()) / slotWidth);
    const int end = std::min(first + slotsInView + slotsAhead, int(m_rows.size()));
    for (const auto& slot : m_slots) {
        const bool isNearby = slot->GetIndex() >= first - slotsAhead && slot->GetIndex() < end;
        slot->visible(isNearby || (m_move && m_move->slot == slot));
        if (isNearby) slot->showPicture();
    }
}

void RankingStrip::onTouchHandler(const TouchEvent& touch) {
    // The stored x is replaced in each phase, so the first move is measured from where the finger
    // came down.
    const double step = touch.place.x - std::exchange(m_fingerX, touch.place.x);
    if (touch.phase == TouchPhase::began) {
        m_fingerWay = 0;
    } else if (touch.phase == TouchPhase::moved) {
        // Both directions add up: 4 to the right and 4 back make 8, which is no tap any more.
        m_fingerWay += std::abs(step);
        OnMovePos(step * dragGain);
    } else if (m_fingerWay < tapWay) {
        ShowUserProfile(touch.in(*m_oUserListMC).x);
    }
}

void RankingStrip::ShowUserProfile(double x) {
    // Rounding down turns an x just left of the first slot into -1, which is refused, where a
    // plain cast would give 0.
    const int place = int(std::floor(x / slotWidth));
    if (place < 0 || place >= int(m_rows.size())) return;
    const CUserListItem& slot = *m_slots[place];
    const int avatar = slot.IsMe() ? CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId : 0;
    sendNotification(SFacadeMessage::DIALOG_SHOW_USER_PROFILE,
                     SUserProfileRequest{slot.GetUserInfo().m_oUID.toString(), avatar});
}

// Until the player's slot has arrived, the others show their new ranks in their old slots.
void RankingStrip::startChangeUserList(const Rows& rows, Task shown) {
    // A running move is finished first, callback included, so that m_rows holds its final rows
    // when the old place is read.
    allCompletedMove();
    const int from = ownPlace(m_rows), to = ownPlace(rows);
    // The old place must exist among the new rows too: of 6 rows 5 are left after the erase below,
    // and 5 is the last position where one can be inserted.
    const bool moves = from >= 0 && to >= 0 && from != to && from < int(rows.size());
    Rows meanwhile = rows;
    if (moves) {
        // From 7 to 4, his new row is taken out at 4, the rows meant for 5 to 7 slide to 4 to 6,
        // and his old row goes in at 7. It is read from m_rows, so chageUserList must come later.
        meanwhile.erase(meanwhile.begin() + to);
        meanwhile.insert(meanwhile.begin() + from, m_rows[from]);
    }
    chageUserList(meanwhile);
    ResetUserListPos();
    if (!moves) return shown();
    m_move = Move{from, to, rows, std::move(shown), m_slots[from]};
    startScaleListItemUp();
}

Task RankingStrip::next(void (RankingStrip::*step)()) {
    return {*this, [this, step] { (this->*step)(); }};
}

// All of it runs on the Ticker, since the bar moves between home and table while it does.
void RankingStrip::startScaleListItemUp() {
    // Both containers have the same x here, so the slot stays where it is on the screen, but the
    // window no longer cuts it off as it grows.
    m_oUserListTempMC->add(m_move->slot);
    const Task settle = next(&RankingStrip::onEndScaleListItemUp);
    Ticker::current().tween(*m_move->slot, liftTime).scale(liftedScale).ease("easeInOut").onEnd(settle);
}

void RankingStrip::onEndScaleListItemUp() {
    CUserListItem& slot = *m_move->slot;
    if (m_move->rises()) flash("[F]Leage_UP_effect", slot);
    const Task scroll = next(&RankingStrip::scrollUnderSlot);
    Ticker::current().tween(slot, liftTime).scale(travelScale).ease("easeInOut").onEnd(scroll);
}

void RankingStrip::scrollUnderSlot() {
    // Only the list glides, while the slot in the upper container stands still. From place 1 to 0
    // both positions are 531, and the slot travels at once.
    const double goal = scrollFor(m_move->to);
    if (goal == m_oUserListMC->x()) return travel();
    Ticker::current()
        .tween(*m_oUserListMC, travelTime)
        .x(goal)
        .ease("easeInOut")
        .onStep(next(&RankingStrip::showSlotsNearby))
        .onEnd(next(&RankingStrip::onEndMoveSlot));
}

void RankingStrip::onEndMoveSlot() {
    CUserListItem& slot = *m_move->slot;
    // This must come before scrollTo, which sets the upper container to the list's x. If the list
    // went from 531 to 431, the slot gains the 100 that its container is about to lose, and
    // doesn't jump.
    slot.x(slot.x() + m_oUserListTempMC->x() - m_oUserListMC->x());
    scrollTo(m_oUserListMC->x());
    travel();
}

void RankingStrip::travel() {
    CUserListItem& slot = *m_move->slot;
    const double goal = CUserListItem::middleOf(m_move->to);
    // Where the list could be centred on both places, the scrolling has already covered the whole
    // way. Near the ends a part is left to travel.
    const Duration time = std::abs(slot.x() - goal) < 1 ? 0s : travelTime;
    Ticker::current().tween(slot, time).x(goal).ease("easeInOut").onEnd(next(&RankingStrip::onCompleteMoveSlot));
}

void RankingStrip::onCompleteMoveSlot() {
    Ticker::current().tween(*this, pauseOnArrival).onEnd(next(&RankingStrip::closeUp));
}

void RankingStrip::closeUp() {
    const int step = m_move->rises() ? 1 : -1;
    // From 7 to 4, the slots 4, 5 and 6 go one place to the right; from 4 to 7, the slots 7, 6 and
    // 5 go one to the left. Either way the gap at the new place opens and the one at the old place
    // is filled.
    for (int place = m_move->to; place != m_move->from; place += step) {
        Ticker::current().tween(*m_slots[place], liftTime).x(CUserListItem::middleOf(place + step)).ease("easeOut");
    }
    Ticker::current()
        .tween(*m_move->slot, liftTime)
        .scale(1)
        .ease("easeOut")
        .onEnd(next(&RankingStrip::allCompletedMove));
}

void RankingStrip::allCompletedMove() {
    if (!m_move) return;
    // Emptied before the rest, so that the slots are shown as without a move and the callback can
    // start another change.
    const Move move = *std::exchange(m_move, std::nullopt);
    Ticker::current().stop(*this);
    Ticker::current().stop(*m_oUserListMC);
    // The order in m_slots doesn't change during a move, so the final rows are dealt out by place
    // again below. Tweens still running would pull the slots away from there.
    for (const auto& slot : m_slots) Ticker::current().stop(*slot);
    move.slot->scaleX(1);
    move.slot->scaleY(1);
    m_oUserListMC->add(move.slot);
    chageUserList(move.rows);
    ResetUserListPos();
    celebrate(move);
    move.shown();
}

// After a rise light runs along the line, as far as there are slots in view on each side.
void RankingStrip::celebrate(const Move& move) {
    const CUserListItem& slot = *m_slots[move.to];
    flash("[F]Leage_UPnDown_effect", slot);
    if (!move.rises()) return;
    const int before = move.to, behind = int(m_rows.size()) - 1 - move.to;
    // Of 12 rows, place 1 gives min(1, 10, 2) = 1 and the clip ending in 2. Place 10 gives min(10,
    // 1, 2) = 1 and the same clip, but mirrored, since more slots lie before it.
    const int fromEdge = std::min({before, behind, slotsInView / 2});
    CClipEffect& line = flash("[F]_jov_Leage_UP_effect_Line_" + std::to_string(fromEdge + 1), slot);
    if (fromEdge < before) line.scaleX(-1);
}

// It is taken away in time also when the stage's clock has dropped it.
CClipEffect& RankingStrip::flash(std::string_view clip, const Node& slot) {
    CClipEffect& effect = CClipEffect::playIn(*m_oUserListTempMC, clip);
    effect.x(slot.x());
    effect.y(slot.y());
    World::current().loop().after(flashLife, {effect, [&effect] { effect.dispose(); }});
    return effect;
}

}  // namespace marovell
