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

    // The rank of the dealer's open card, from 1 to 13, until whoever has him peek sets it to 0.
    Property<int> gs_iDealerCardFirstIndex;
    bool takePeekUnderTen();  // tells whether that is still to come, once

private:
    struct Receiver;

    Duration dealRound(std::vector<Receiver>& receivers, bool isSecond, Duration begin, Duration gap);
    void end();
};

}  // namespace marovell
