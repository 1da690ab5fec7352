#pragma once

namespace marovell {

// Why a server doesn't do what it was asked for, as the game is told.
enum class Refusal {
    alreadyConnected = 786695,
    notKept = 786949,  // the service itself failed
    unknownAccount = 786950,
    unknownSocialPlayer = 786951,
    notOwned = 786952,
    forgedReceipt = 786954,
    knownReceipt = 786955,  // as the game knows it: the purchase was credited already
};

}  // namespace marovell
