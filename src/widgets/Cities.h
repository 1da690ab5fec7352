#pragma once

#include <array>
#include <string>

namespace marovell {

class Node;
class TextField;

// A city of round tournaments, as the home screen and its lobby show it.
struct City {
    int channel;  // of its first round
    const char* name;
    const char* picture;
    const char* namePicture;  // which lies on the picture's sign
    const char* titleLight;

    std::string prizeLine() const;  // what the winner of its last round gets
};

extern const std::array<City, 4> allCities;  // the cheapest first

const City& cityOf(int channel);  // an error unless that is a first round
const City* recommendedCity();    // the dearest that the player has the chips and the level for, if there is one

// Shows the mark of that city in front of its prize line.
void showStarBefore(const TextField& prize, Node& star);

}  // namespace marovell
