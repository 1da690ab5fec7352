/*
 * Turns a channel number into the title of a tournament table by putting the city's and the
 * round's pictures into fixed places of the layout, which keep their ids whatever they show.
 */
#include "table/tournament/RoundTitle.h"

#include "pieces/Props.h"
#include "state/CChannelListManager.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

void setRoundTitle(const CGUIManager& layout, int channel) {
    constexpr std::array cities{"01_RiodeJaneiro", "02_LasVegas", "03_Sydney", "04_Macau", "05_Tokyo", "06_MonteCarlo"};
    const std::string prefix = "BlackJack_Table_Round_";
    const auto image = [&](const char* id) -> Image& { return *layout.getDisplayObject<Image>(prefix + id); };

    // Channel 3005 gives 3 - 1 = 2, Sydney. Below 1000 the -1 wraps to a huge unsigned number, and
    // from 7000 on the list is exceeded; both fall back to the first city.
    const auto number = std::size_t(channel / 1000 - 1);
    const std::size_t city = number < cities.size() ? number : 0;
    const bool isFinal = CChannelListManager::bisFinalRound(channel);
    const bool hasCityIcon = isFinal && city > 0;

    layout.getDisplayObject("oRoundTitle")->visible(true);
    props::show(image("Txt_02_LasVegas"), prefix + "Txt_" + cities[city]);
    props::show(image("1"), prefix + (isFinal ? "2" : "1"));
    image("Line_R1").visible(!isFinal);
    image("Line_R2").visible(isFinal);
    if (hasCityIcon) props::show(image("Icon_02_LasVegas"), prefix + "Icon_" + cities[city]);
    image("Icon_02_LasVegas").visible(hasCityIcon);
    image("Icon_01_JOV").visible(!hasCityIcon);
    for (const char* icon : {"Icon_01_JOV", "Icon_02_LasVegas"}) image(icon).alpha(0.7);
}

}  // namespace marovell
