#pragma once

namespace marovell {

// What the shell shows above everything while the player waits for an answer. A screen starts it before its request,
// and the handler of the answer stops it.
struct WaitingAnimation {
    static void start();
    static void stop();
};

}  // namespace marovell
