#pragma once

#include <stdexcept>

namespace marovell {

// Why a server doesn't do what it was asked for, as the game is told.
enum class Refusal {
    alreadyConnected = 786695,
    noTable = 786945,
    notKept = 786949,  // the service itself failed
    unknownAccount = 786950,
    unknownSocialPlayer = 786951,
    notAllowed = 786952,
    tooFewChips = 786953,
    unknownProduct = 786954,  // or a receipt that the store has not written
    knownReceipt = 786955,    // as the game knows it: the purchase was credited already
    gameServerClosed = 1835536,
};

// Ends the handling of a request: nothing of it is booked, and its answer tells why.
struct Refused : std::runtime_error {
    explicit Refused(Refusal refusal);

    int code;
};

}  // namespace marovell
