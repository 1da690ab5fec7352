#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

class SPlayerHands;
struct SCardsInfo;

// A further card for a player's hand. A split hand that waits first changes places with the one in play. The queue is
// released a second after the card, or when a bust has been paid for.
class CHandsChangeAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    void Start(const SCardsInfo& card);

private:
    void hit(CGamePlayer& seat, const SCardsInfo& card);
    void CardAnimationEnd(CGamePlayer& seat, std::uint32_t hand, std::uint32_t total);
    void HandsChangeAni(CGamePlayer& seat, SPlayerHands& next, const SCardsInfo& card);
    Duration slide(SPlayerHands& hand, std::uint32_t spot, Duration start, Task onArrived);
    void MainToSplitMoveEnd(SPlayerHands& played);
    void SplitToMainMoveEnd(CGamePlayer& seat, const SCardsInfo& card);
    void release(std::string_view reason, Duration delay = 1s);
};

}  // namespace marovell
