#pragma once

#include "core/CustomEvent.h"
#include "table/TablePart.h"

namespace marovell {

// What shows the player of a tournament where to look: the arrow over his zone when it is his turn to bet, and in the
// tutorial a tapping glove. The tutorial follows the table by the events that are sent here.
class TableGuide : public TablePart {
public:
    explicit TableGuide(CBlackjackView& view);

    // In the tutorial the player has all the time he needs, and only the controls that its steps leave him.
    void beginTutorial();
    bool isTutorial() const { return m_oMyTurnClickEffect != nullptr; }

    // These do nothing outside of the tutorial. An event carries the number of the hand.
    void announce(std::string_view event);
    void takeOverTurn(std::string_view event);
    void onHandStarted();
    void HideTutorialNoti() {}

    // The matching screen has come up, has laid out its cards, and has brought the players to their seats.
    void onTableOpened() {}
    void onSeatsDrawn() {}
    void onSeatsTaken(const Task& goOn) { goOn(); }

    void pointAtMyZone(std::uint32_t seatId);
    void ShowMyTurnEffect(bool onceMore);
    void HideMyTurnEffect();
    void HideBetClickEffect();

private:
    void showBetClickEffect(Point mark);

    std::shared_ptr<Container> m_layer;
    std::shared_ptr<CClipEffect> m_oMyturnEffect, m_oMyTurnClickEffect, m_oMyTurnClickOnceMoreEffect;
};

}  // namespace marovell
