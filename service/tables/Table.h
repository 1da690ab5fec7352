#pragma once

#include <memory>
#include <optional>

#include "service/tables/Game.h"
#include "service/tables/Rigging.h"
#include "service/tables/phases/Phase.h"

namespace marovell::tables {

// A table: lets persons in and out, takes their requests, and leads each hand through its phases. Who sits where, and
// when a hand begins, is left to its two kinds. It ends when no person is there or has a bet in play, or nobody came.
// When one of its steps fails it closes, so that nobody waits for ever; the open stakes go back at the next start.
class Table : public Owner {
public:
    struct Setting {
        std::uint32_t id;
        const Channel& channel;
        Uid maker;
        bool onlyForMaker;
        Bank& bank;
        Rigging& rigging;
        rules::Chance chance;
    };

    Task onEnd;

    const Room& room() const { return m_room; }
    Uid maker() const { return m_maker; }
    bool visited() const { return m_visited; }
    bool listed() const { return !m_onlyForMaker && hasPlace(); }  // another person could join

    Result admits(Uid person) const;
    void join(Uid person, Line line);                  // who is admitted; he gets the snapshot
    void receive(Uid sender, const IKivMsg& request);  // whatever ids it names
    void askAgain(Uid person);                         // his answer was refused on the way
    void lose(Uid person);                             // his connection has ended
    void breakUp();                                    // at once: the service ends

protected:
    explicit Table(Setting setting);

    virtual bool hasPlace() const = 0;
    virtual bool canAfford(Uid person) const = 0;
    virtual Result giveSeat(Guest& person, int asked) = 0;
    virtual void vacate(Guest&, Witness) {}  // he is about to give up his seat
    virtual void review() = 0;               // somebody came, sat down, stood up or went

    virtual bool takesBackEntries() const { return true; }                             // or has taken none
    virtual std::shared_ptr<Phase> openBetting(Game& game, StartGame_Noti start) = 0;  // and tells of the start

    virtual void handSettled() {}  // its results were just told
    virtual void handShown() = 0;

    // Goes on with `next` when the phase is done.
    void run(std::shared_ptr<Phase> phase, std::function<void()> next);
    void startHandAfter(Duration time);
    bool mayStartHand() const { return !m_room.seated().empty(); }
    void endHandOfBots();  // at once, unless persons have bet too, or its result is being shown
    bool idle() const { return !m_phase->onDone; }
    bool handRuns() const { return m_game.has_value(); }

    void addBot(int seat);
    void seat(Guest& guest, int seat);
    void standUp(Guest& guest);
    void showOut(Guest& guest, Witness witness = Witness::table);
    void changed();  // reviews the table, or ends it
    void close();    // sends all persons away without any booking

    Room m_room;
    Rigging& m_rigging;
    rules::Chance m_chance;
    const bool m_onlyForMaker;
    int m_hand = 0;  // the number of the last one that began

private:
    void onDispose() override;

    // Requests.
    void onSitDown(Guest& guest, const SitDown_Req& request);
    void onSeatsDrawn(Guest& guest, const SitDownAniOK_Req& request);
    void onStandUp(Guest& guest, const StandUp_Req& request);
    void onExit(Guest& guest, const ExitRoom_Req& request);
    void onExitMatching(Guest& guest, const ExitMatching_Req& request);
    void letGo(Guest& guest, bool knowsWhatHeLeaves);
    void onReady(Guest& guest, const IamReadyForGameState_Req& request);
    void onChat(Guest& guest, const ChatMsg_Req& request);
    void onRoomChange(Guest& guest, const ChangeRoomInfo_Req& request);
    template <class Request, class Answer, Result (Phase::*take)(Guest&, const Request&)>
    void toPhase(Guest& guest, const Request& request);
    void obeyCardCommand(std::string_view line);
    void withdraw(Guest& guest, Witness witness);

    // The steps of a hand, in their order.
    void startHand();
    void deal();
    void offerInsurance();
    void playHands();
    void playDealer();
    void settle();
    void endHand();
    void rest();

    Uid m_maker;
    bool m_visited = false;
    rules::Shoe m_shoe;
    std::optional<Game> m_game;
    std::shared_ptr<Phase> m_phase;
};

}  // namespace marovell::tables
