/*
 * Gives each clip a container of its own, whose first child the end task takes to be the clip and
 * steps back one frame.
 */
#include "league/LeagueEffects.h"

#include "ui/clips/CClipEffect.h"

namespace marovell::league {

void playAndStay(Container& holder, std::string_view clip) {
    const auto place = std::make_shared<Container>();
    holder.add(place);
    const auto stay = [&place = *place] { static_cast<CClipEffect&>(*place.children().front()).playPrevFrame(); };
    CClipEffect::playIn(*place, clip, {}, {*place, stay});
}

}  // namespace marovell::league
