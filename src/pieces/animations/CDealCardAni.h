#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SDealCard;

// The deal: a quick round of first cards and a slower one of second cards, the dealer's last and his second face down.
// The queue has been locked for it. It is unlocked and released at the end; under a ten, after the dealer has peeked.
class CDealCardAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    void Start(const SDealCard& deal);

    // The rank of the dealer's open card, from 1 to 13, until he looks at his hole card.
    Property<int> gs_iDealerCardFirstIndex;

    // Whether he is still to look, under an open ten or under an ace. Each is told once.
    bool takePeekUnderTen() { return gs_iDealerCardFirstIndex() >= 10 && std::exchange(gs_iDealerCardFirstIndex(), 0); }
    bool takePeekUnderAce() { return gs_iDealerCardFirstIndex() == 1 && std::exchange(gs_iDealerCardFirstIndex(), 0); }

private:
    struct Receiver;

    Duration dealRound(std::vector<Receiver>& receivers, bool isSecond, Duration begin, Duration gap);
    void end();
};

}  // namespace marovell
