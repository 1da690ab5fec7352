#pragma once

#include <array>

#include "display/Container.h"
#include "platform/Timer.h"

namespace marovell {

// The two rows of lamps on a city's sign, of which every other one is lit; they change over once a second. The upper
// row begins at 0,0. All are dark until start().
class Lamps : public Container {
public:
    // `isOpposite` begins with the other half of the lamps.
    explicit Lamps(bool isOpposite = false);

    void start();                    // they change over at once, too
    void stop() { m_timer.stop(); }  // as they are
    void switchOff() { hold(false); }
    void lightAll() { hold(true); }

private:
    void hold(bool areLit);
    void changeOver();

    std::array<std::shared_ptr<Node>, 2> m_halves;
    bool m_bTopOn;
    Timer m_timer{1s};
};

}  // namespace marovell
