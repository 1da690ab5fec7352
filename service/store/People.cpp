#include "service/store/People.h"

#include <algorithm>

namespace marovell {
namespace {

constexpr std::int64_t firstSocialId = 100'000'000'000'001;
constexpr int whoSignIn = 5;
constexpr int whoPlay = 24;
constexpr int whoCanBeInvited = 240;

const struct {
    const char* name;
    std::vector<const char*> pictures;
} families[] = {{"Fox", {"fay", "finn", "flora"}},
                {"Otter", {"ole", "olga", "otto"}},
                {"Cat", {"cleo", "carlo"}},
                {"Toucan", {"tico", "tara"}},
                {"Panda", {"pia", "pavel"}}};

// Their count has no factor in common with that of the families, so that each name comes once.
constexpr const char* firstNames[] = {
    "Fay",  "Ole",  "Cleo",  "Tico",  "Pia",  "Finn", "Olga",      "Carlo",       "Tara", "Pavel", "Flora",
    "Otto", "Alma", "Ben",   "Dora",  "Emil", "Gina", "Hank",      "Ida",         "Jack", "Kim",   "Lars",
    "Maya", "Ned",  "Rita",  "Saul",  "Una",  "Val",  "Wendy",     "Yves",        "Zita", "Abe",   "Bella",
    "Dirk", "Eva",  "Gil",   "Holly", "Igor", "June", "Kurt",      "Lily",        "Max",  "Nina",  "Rex",
    "Susi", "Uli",  "Vicky", "Walt",  "Yoko", "Zack", "Annabella", "Bartholomew", "Elsa"};

Person personNumbered(int nth) {
    const auto& family = families[nth % std::size(families)];
    const bool plays = nth < whoPlay;
    return {.id = (plays ? "" : "invitable-") + std::to_string(firstSocialId + nth),
            .name = std::string(firstNames[nth % std::size(firstNames)]) + " " + family.name,
            .picture = family.pictures[nth / std::size(families) % family.pictures.size()],
            .plays = plays,
            .signsIn = nth < whoSignIn};
}

}  // namespace

const std::vector<Person>& people() {
    static const std::vector<Person> people = [] {
        std::vector<Person> all;
        for (int nth = 0; nth < whoPlay + whoCanBeInvited; ++nth) all.push_back(personNumbered(nth));
        return all;
    }();
    return people;
}

const Person* findPerson(std::string_view id) {
    const auto found = std::ranges::find(people(), id, &Person::id);
    return found == people().end() ? nullptr : &*found;
}

}  // namespace marovell
