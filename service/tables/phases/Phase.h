#pragma once

#include "service/tables/Alarm.h"
#include "service/tables/Codes.h"
#include "service/tables/Messages.h"
#include "service/tables/Room.h"

namespace marovell::tables {

// What a table is busy with. A phase takes the requests that belong to it and refuses the others; the table sends the
// refusal. It ends by the loop and never inside a request, so that whoever leaves is gone before play goes on.
//
// By itself it is the phase in which nothing happens.
class Phase : public Owner {
public:
    explicit Phase(Room& room) : m_room(room) {}

    Task onDone;
    virtual void begin() {}

    virtual Result bet(Guest&, const InitBetting_Req&) { return outOfTurn; }
    virtual Result rebet(Guest&, const ReInitBetting_Req&) { return outOfTurn; }
    virtual Result confirm(Guest&, const InitBettingComplete_Req&) { return outOfTurn; }
    virtual Result insure(Guest& guest, const SelectInsurance_Req& request);  // a late one is declined
    virtual Result decide(Guest& guest, const BettingInfo_Req& request);      // a late one gets no answer
    virtual void ready(Guest&, Ready) {}
    virtual void askAgain(Guest&) {}  // whatever he is to decide; a refusal takes his buttons away

    // The tutorial's pupil plays no more in this hand, so his turns end by themselves.
    void hurry();

    // He is about to give up his seat or the room.
    virtual void leave(Guest&, Witness) {}

protected:
    void doneAfter(Duration time) { m_alarm.set(time, onDone); }

    // The tutorial has no limit, as long as its pupil follows the hand.
    void limitTime(Duration time, std::function<void()> timeUp);

    Room& m_room;
    Alarm m_alarm{m_room.onFailure};

private:
    void onDispose() override { m_alarm.dispose(); }

    std::function<void()> m_timeUp;  // while it waits without a limit
};

// Lets some time pass.
class Pause : public Phase {
public:
    Pause(Room& room, Duration time) : Phase(room), m_time(time) {}
    void begin() override { doneAfter(m_time); }

private:
    Duration m_time;
};

}  // namespace marovell::tables
