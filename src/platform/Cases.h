#pragma once

namespace marovell {

// Joins functions into the one that std::visit calls with whatever a variant holds.
template <class... Functions>
struct Cases : Functions... {
    using Functions::operator()...;
};

}  // namespace marovell
