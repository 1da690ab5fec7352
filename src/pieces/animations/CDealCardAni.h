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

    // Whether the dealer is still to look at his hole card, under an open ten or under an ace. Each is told once.
    bool takePeekUnderTen() { return m_iDealerCardFirstIndex >= 10 && std::exchange(m_iDealerCardFirstIndex, 0); }
    bool takePeekUnderAce() { return m_iDealerCardFirstIndex == 1 && std::exchange(m_iDealerCardFirstIndex, 0); }

private:
    struct Receiver;

    Duration dealRound(std::vector<Receiver>& receivers, bool isSecond, Duration begin, Duration gap);
    void end();

    int m_iDealerCardFirstIndex = 0;  // the rank of his open card, from 1 to 13, until he peeks
};

}  // namespace marovell
