#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// Somebody in the practice social network.
struct Person {
    std::string id;
    std::string name;
    std::string picture;
    bool plays = false;  // this game; the others can be invited
};

// All of them know each other.
const std::vector<Person>& people();

// Nothing when there is nobody of that id.
const Person* findPerson(std::string_view id);

}  // namespace marovell
