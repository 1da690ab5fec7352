#pragma once

namespace marovell {

class Loop;
class Network;

// The services that a world stands on. The desktop fills it with the real ones, a test with ones in memory.
struct Platform {
    Loop& loop;
    Network& network;
};

}  // namespace marovell
