#pragma once

#include "core/CustomEvent.h"
#include "table/TablePart.h"

namespace marovell {

class TutorialManager;
class TutorialNotice;

// What shows the player of a tournament where to look: the arrow over his zone when it is his turn to bet, and in the
// tutorial a tapping glove. The hostess explains his first tournament, be it the tutorial or not. The tutorial follows
// the table by the events that are sent here.
class TableGuide : public TablePart {
public:
    explicit TableGuide(CBlackjackView& view);
    ~TableGuide() override;

    // In the tutorial the player has all the time he needs, and only the controls that its steps leave him.
    bool isTutorial() const { return gs_oTutorialManager() != nullptr; }
    TutorialManager* gs_oTutorialManager() const { return m_oTutorialManager.get(); }

    // These do nothing outside of the tutorial. An event carries the number of the hand.
    void announce(std::string_view event);
    void takeOverTurn(std::string_view event);

    void onHandStarted();
    bool hasHostess() const { return m_oTutorialView != nullptr; }
    void ShowTutorialNoti(int step, bool hasButton = false, const std::string& text = {}, Task callback = {});
    void HideTutorialNoti();
    void raiseHostess();  // above whatever was added after her

    // The matching screen has come up, has laid out its cards, and has brought the players to their seats.
    void onTableOpened();
    void onSeatsDrawn();
    void onSeatsTaken(const Task& goOn);

    void pointAtMyZone(std::uint32_t seatId);
    void ShowMyTurnEffect(bool onceMore);
    void HideMyTurnEffect();
    void HideBetClickEffect();

private:
    void beginTutorial();
    void onDispose() override;
    void showBetClickEffect(Point mark);

    std::shared_ptr<Container> m_layer;
    std::shared_ptr<CClipEffect> m_oMyturnEffect, m_oMyTurnClickEffect, m_oMyTurnClickOnceMoreEffect;
    std::shared_ptr<TutorialNotice> m_oTutorialView;
    std::unique_ptr<TutorialManager> m_oTutorialManager;
    bool m_bGuideMode = false;  // his first tournament
};

}  // namespace marovell
