#pragma once

#include "widgets/Lamps.h"
#include "widgets/LayoutView.h"

namespace marovell {

// A place to play as a tile of 364 x 451: its city in an arch, and a sign on which lamps blink and light passes over
// the name. It swells under a finger, and is at the home screen's size once the finger has left.
class CityTile : public LayoutView {
public:
    static constexpr double restingScale = 0.8;

    void SetScale(double scaleX, double scaleY);  // about its middle
    void OnEffectStart() { m_lamps->start(); }
    void OnEffectEnd() { m_lamps->stop(); }

protected:
    struct Look {
        const char* name;  // of its button
        const char *picture, *cityName;
        const char* titleLight;
        int text;
        bool hasOppositeLamps;
    };
    CityTile(const Look& look, Task tapped);

private:
    void onTouch(const TouchEvent& touch);

    std::shared_ptr<Lamps> m_lamps;
};

}  // namespace marovell
