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
    bool plays = false;    // this game; the others can be invited
    bool signsIn = false;  // whoever sits at the machine can be this one

    std::string email() const { return picture + "@marovell.example"; }
};

// All of them know each other: two dozen who play, and ten times as many who don't.
const std::vector<Person>& people();

// Nothing when there is nobody of that id.
const Person* findPerson(std::string_view id);

}  // namespace marovell
