/*
 * Fills the city picture once, in the constructor, from the city of the given channel, and lets
 * the level lock choose between a tinted town with its lamps lit and one with running lamps and a
 * looping title light. Later changes need a new view.
 */
#include "lobby/CCityView.h"

#include "lobby/Entrances.h"
#include "state/CChannelListManager.h"
#include "widgets/Cities.h"
#include "widgets/Lamps.h"
#include "widgets/LevelLock.h"

namespace marovell {

CCityView::CCityView(int channel) : LayoutView("citypicture") {
    const City& city = cityOf(channel);
    picture("building", city.picture);
    picture("cityName", city.namePicture);
    write("prize", city.prizeLine());
    // Addresses are compared, so both functions must hand out the same City object.
    if (recommendedCity() == &city) showStarBefore(get<TextField>("prize"), get("star"));

    const auto lamps = std::make_shared<Lamps>();
    const auto lock = std::make_shared<LevelLock>(CChannelListManager::GetLockLevel(channel));
    get<Container>("lamps").add(lamps);
    get<Container>("lock").add(lock);
    if (lock->check()) {
        lamps->lightAll();
        get("town").tint(lockedTint);
    } else {
        lamps->start();
        loop("titleLight", city.titleLight);
    }
}

}  // namespace marovell
