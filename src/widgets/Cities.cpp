#include "widgets/Cities.h"

#include <stdexcept>

#include "core/CCurrencyFormatter.h"
#include "display/TextField.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"

namespace marovell {

const std::array<City, 4> allCities{{
    {CChannelListManager::ROUND_CHANNEL_RIO1, "rio", "BlackJack_Main_Round_Rio", "City_Name_Rio", "megaRioTitleLight"},
    {CChannelListManager::ROUND_CHANNEL_LASVEGAS1, "las-vegas", "BlackJack_Main_Round_LasVegas", "City_Name_LasVegas",
     "megaLasVegasTitleLight"},
    {CChannelListManager::ROUND_CHANNEL_SYDNEY1, "sydney", "BlackJack_Main_Round_Sydney", "City_Name_Sydney",
     "loundSydneyTitleLight"},
    {CChannelListManager::ROUND_CHANNEL_MACAU1, "macau", "BlackJack_Main_Round_Macau", "City_Name_Macau",
     "loundMacauTitleLight"},
}};

// Rio has only one round.
std::string City::prizeLine() const {
    constexpr int prizeText = 1210;
    using Channels = CChannelListManager;
    const int last = channel == Channels::ROUND_CHANNEL_RIO1 ? channel : channel + 2;
    const std::string prize = std::to_string(Channels::getPreset(last)->oPrize1);
    return localized(prizeText) + " " + CCurrencyFormatter::getInstance().MoneyEllipsisByString(prize, true);
}

const City& cityOf(int channel) {
    const auto found = std::ranges::find(allCities, channel, &City::channel);
    if (found == allCities.end()) throw std::invalid_argument("no city has the channel " + std::to_string(channel));
    return *found;
}

const City* recommendedCity() {
    const auto suits = [](const City& city) { return CChannelListManager::GetRecommendChannel(city.channel); };
    const auto found = std::find_if(allCities.rbegin(), allCities.rend(), suits);
    return found == allCities.rend() ? nullptr : &*found;
}

void showStarBefore(const TextField& prize, Node& star) {
    constexpr double gap = 6;
    star.x(prize.x() + prize.textBounds().x - gap - star.width());
    star.visible(true);
}

}  // namespace marovell
