#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SBettingInfoAns;
struct SBettingResult;

// A split: the later hands make room, the second card goes to the new hand, and every bettor stakes as much again on
// it. The queue is locked meanwhile, and then released.
class CSplitAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    // Of an answer, whose hand is the new one. The seat's split count has been raised before. It runs once, however
    // many bettors the answer has, until the screen sets the flag again.
    void Start(const SBettingInfoAns& answer);
    Property<bool> gs_bOnceCardAni{true};

private:
    using Results = std::vector<SBettingResult>;

    bool canSplit(const CGamePlayer& seat, std::uint32_t newHand) const;
    void BeforSplitAni(CGamePlayer& seat, std::uint32_t newHand);
    void moveUp(CGamePlayer& seat, std::uint32_t hand);
    void NextSplitAni(CGamePlayer& seat, std::uint32_t newHand, const Results& results);
    void NextSplitAniEnd(CGamePlayer& seat, std::uint32_t newHand, const Results& results);
    void NewHandToChipBetting(CGamePlayer& seat, std::uint32_t newHand, const Results& results);
    void NewHandChipBetQueueCall();
};

}  // namespace marovell
