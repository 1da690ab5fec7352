#pragma once

#include "platform/Timer.h"
#include "platform/storage/Files.h"

namespace marovell {

// By this a second start of the program calls the game that is open already, and hands over the link that it was to
// open. It is a pipe among the player's files, and so rings for him alone.
class Doorbell : public Owner {
public:
    // Without a pipe, which some disks can't have, it never rings.
    explicit Doorbell(const Path& pipe);
    ~Doorbell() override { onDispose(); }

    Callback<void(const std::string& link)> onRing;  // an empty link when there was none

    // Waits until it is heard. False when nobody is at home, or none who answers.
    static bool ring(const Path& pipe, const std::string& link, Duration patience = 5s);

private:
    void listen();
    void onDispose() override;

    int m_pipe;
    std::string m_heard;
    Timer m_timer{100ms};
};

}  // namespace marovell
