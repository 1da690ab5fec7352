/*
 * Counts who is waiting and sends the start and stop notifications for the waiting animation. Each
 * hold is a shared Waiting that adds one to the world's count, and takes it off when its last
 * owner drops it or its time runs out, whichever is first. Leaving a screen resets the count and
 * makes the holds of that screen void.
 */
#include "core/WaitingAnimation.h"

#include "core/Awaited.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"

namespace marovell {
namespace {

struct Holds {
    int count = 0;
    int screen = 0;  // how many there were
};

Holds& holds() {
    return World::current().single<Holds>();
}

void control(std::string_view type) {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_WAITINGMOVIECONTROL, nullptr, type);
}

// May be let go of anywhere, also after its world.
class Waiting : public Owner {
public:
    Waiting() {
        ++holds().count;
        World::current().loop().after(longestWait, {*this, m_end});
        control(SFacadeMessage::TYPE_WAITINGMOVIECONTROL_START);
    }
    ~Waiting() override { m_end(); }

private:
    void end() {
        // The order matters: the screen is compared before the count goes down. With two holds on
        // screen 0, leaveScreen sets the count to 0 and the screen to 1; a new hold makes the
        // count 1, and the old two then end without touching it.
        if (std::exchange(m_isOver, true) || m_screen != holds().screen || --holds().count > 0) return;
        World::current().loop().guard([] { control(SFacadeMessage::TYPE_WAITINGMOVIECONTROL_STOP); });
    }

    const Task m_end{World::current().untilItsEnd(), [this] { end(); }};
    const int m_screen = holds().screen;
    bool m_isOver = false;
};

}  // namespace

WaitingAnimation::Hold WaitingAnimation::hold() {
    return std::make_shared<Waiting>();
}

WaitingAnimation::Hold WaitingAnimation::holdUnlessAtTable() {
    return CGlobalInfo::getInstance().isAtTable() ? nullptr : hold();
}

void WaitingAnimation::leaveScreen() {
    holds() = {.screen = holds().screen + 1};
    control(SFacadeMessage::TYPE_WAITINGMOVIECONTROL_STOP);
}

}  // namespace marovell
