#pragma once

namespace marovell {

class Device;
class Files;
class Loop;
class Network;
class Sound;
class Vault;
struct Phone;

// The services that a world stands on. The desktop fills it with the real ones, a test with ones in memory.
struct Platform {
    Loop& loop;
    Network& network;
    Files& files;
    Vault& vault;
    Sound& sound;
    Device& device;
    Phone& phone;
};

}  // namespace marovell
