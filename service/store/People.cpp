#include "service/store/People.h"

#include <algorithm>

namespace marovell {

const std::vector<Person>& people() {
    static const std::vector<Person> people = {
        {"100000000000001", "Fay Fox", "fay", true},          {"100000000000002", "Ole Otter", "ole", true},
        {"100000000000003", "Cleo Cat", "cleo", true},        {"100000000000004", "Tico Toucan", "tico", true},
        {"100000000000005", "Pia Panda", "pia", true},        {"invitable-100000000000006", "Finn Fox", "finn"},
        {"invitable-100000000000007", "Olga Otter", "olga"},  {"invitable-100000000000008", "Carlo Cat", "carlo"},
        {"invitable-100000000000009", "Tara Toucan", "tara"}, {"invitable-100000000000010", "Pavel Panda", "pavel"},
        {"invitable-100000000000011", "Flora Fox", "flora"},  {"invitable-100000000000012", "Otto Otter", "otto"},
    };
    return people;
}

const Person* findPerson(std::string_view id) {
    const auto found = std::ranges::find(people(), id, &Person::id);
    return found == people().end() ? nullptr : &*found;
}

}  // namespace marovell
