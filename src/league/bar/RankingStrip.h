#pragma once

#include "league/bar/CUserListItem.h"
#include "mvc/Notifier.h"

namespace marovell {

class CClipEffect;

// The slots of the ranking bar, five of them in view. A drag scrolls them, and a tap asks for a player's profile. When
// the player's rank has changed, his slot is lifted and travels to its new place, and the others close up.
class RankingStrip : public Container, Notifier {
public:
    using Rows = std::vector<CLeagueUserInfo>;

    static constexpr double USER_LIST_START_POS = 531;  // the left edge of what is in view

    explicit RankingStrip(const Rows& rows);

    // Calls back when it shows the rows: at once, or after the player's slot has moved.
    void startChangeUserList(const Rows& rows, Task shown);
    void allCompletedMove();  // at once, if there is one
    void refreshPhoto();      // the player's own

    void OnMovePos(double nMoveX);  // to the right, as far as there are slots

private:
    // The way of the player's slot, by places from 0.
    struct Move {
        int from, to;
        Rows rows;
        Task shown;
        std::shared_ptr<CUserListItem> slot;

        bool rises() const { return to < from; }
    };

    void chageUserList(const Rows& rows);
    void ResetUserListPos();
    void scrollTo(double x);
    double scrollFor(int place) const;  // with that slot in the middle, as far as the ends allow
    double bounded(double x) const;
    void showSlotsNearby();
    void onTouchHandler(const TouchEvent& touch);
    void ShowUserProfile(double x);

    void startScaleListItemUp();
    void onEndScaleListItemUp();
    void scrollUnderSlot();
    void onEndMoveSlot();
    void travel();
    void onCompleteMoveSlot();
    void closeUp();
    void celebrate(const Move& move);
    CClipEffect& flash(std::string_view clip, const Node& slot);
    Task next(void (RankingStrip::*step)());

    const std::shared_ptr<Container> m_oUserListMC = std::make_shared<Container>();
    const std::shared_ptr<Container> m_oUserListTempMC = std::make_shared<Container>();  // above it, and not cut off
    std::vector<std::shared_ptr<CUserListItem>> m_slots;  // only those near the view are visible
    Rows m_rows;
    std::optional<Move> m_move;
    double m_fingerX = 0, m_fingerWay = 0;
};

}  // namespace marovell
