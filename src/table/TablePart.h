#pragma once

#include <memory>

#include "tablemodel/CBlackjackProxy.h"
#include "ui/clips/CClipEffect.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

class CBlackjackView;
class CGamePlayer;
class TablePieces;

// Base of all that the table's view is made of: panels, dialogs, and the phases of a hand. A part lives as long as its
// view and is disposed with it. It reaches the other parts through the view.
class TablePart : public Owner, protected SBlackjackDefine, protected Notifier {
public:
    virtual void forgetHand() {}  // all that it knows of one hand

protected:
    explicit TablePart(CBlackjackView& view);

    CBlackjackProxy& proxy() const;
    CBlackjackModel& model() const { return proxy().gs_oGameModel(); }
    const SRoomInfo& room() const { return model().gs_myRoominfo(); }
    TablePieces& pieces() const;

    static bool isRoundTournament();  // spin-and-go is one, too
    static bool isSpinAndGo();

    // The player. Until the room knows him, his record is an empty one.
    const SPlayerInfo& me() const;
    bool isMe(std::string_view playerId) const;
    static bool isInHand(const SPlayerInfo* player) { return player && player->gs_bIsAlive && player->gs_bIsPlayer; }

    CGamePlayer* mySeat() const;                    // nothing while he watches
    CGamePlayer* seat(std::uint32_t seatId) const;  // nothing for 0; any other that isn't there is logged
    std::vector<CGamePlayer*> allSeats() const;     // of the layout
    std::vector<CGamePlayer*> tableSeats() const;   // those that this table has

    // Of the table's layout.
    template <class Kind = Node>
    std::shared_ptr<Kind> element(std::string_view id) const {
        return layout().getDisplayObject<Kind>(id);
    }

    Point placeOf(std::string_view id) const;

    static void playTableMusic();  // after the sound of the door

    // Listen for as long as the part lives: to a button, and to a finger that leaves anything else.
    void onTap(Button& button, std::function<void()> action);
    void onRelease(Node& node, std::function<void()> action);

    static void showLoop(CClipEffect& loop, bool on) { on ? loop.allPlayEffect() : loop.allStopEffect(); }

    CBlackjackView& m_view;

private:
    const CGUIManager& layout() const;
};

}  // namespace marovell
