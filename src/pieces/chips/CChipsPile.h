#pragma once

#include <vector>

#include "core/Property.h"
#include "pieces/chips/CSmallChip.h"
#include "pieces/chips/ChipLabel.h"

namespace marovell {

// How a pile flies. Each chip takes 0.2 s, the bottom one first; it has landed when the top one has.
struct SChipFlight {
    static constexpr Duration CHIP_TIME = 200ms, STAGGER = 25ms;

    Point target;
    Duration stagger = STAGGER;
    double startAlpha = 1, endAlpha = 1;
    Task onLanded = {};
    Task onStep = {};  // each frame, while the top chip is in the air
};

// An amount as a column of chips, the most valuable at the bottom, with a label under it. The pile itself stays at its
// parent's origin: chips and label stand at the anchor.
class CChipsPile : public PooledPiece {
public:
    static constexpr double CHIP_STEP = 5;  // from one chip up to the next

    CChipsPile();

    void Init(Point anchor);
    void Reset();  // no chips, no amount, no flight

    // Shows an amount at once, and tells so. Only the chips that differ are changed.
    void ChipsPile(const BigInt& amount, const Task& onPiled = {});

    // It lands once, also without chips or when its amount changes on the way; but not when it is reset.
    void PileChipsToMove(const SChipFlight& flight);

    // Writing the anchor moves the label. The chips follow with the next amount.
    Point gs_poAnchor() const { return m_poAnchor; }
    void gs_poAnchor(Point anchor);

    Property<int> gs_MAXCHIP_COUNT{25};
    Property<bool> gs_bMyChip;
    int gs_iNewAddChipCount() const { return m_iNewAddChipCount; }  // by the last change of the amount
    int gs_iViewChipCount() const { return int(m_vChip.size()); }
    double gs_nPileChipEndPosY() const { return m_nPileChipEndPosY; }
    const std::vector<std::shared_ptr<CSmallChip>>& chips() const { return m_vChip; }  // from the bottom up
    ChipLabel& label() { return *m_oLabel; }

private:
    void onReturn() override { Reset(); }
    void onDispose() override;
    void SetChips(ChipCounts wanted);  // gives back those too many, and borrows those missing
    void AddChipsSort();               // stacks them at the anchor
    void OnShadow();
    void ClearMyChipShadow();

    std::shared_ptr<ChipLabel> m_oLabel = std::make_shared<ChipLabel>();
    std::vector<std::shared_ptr<CSmallChip>> m_vChip;
    BigInt m_llAmount;
    Point m_poAnchor;
    int m_iNewAddChipCount = 0;
    double m_nPileChipEndPosY = 0;
    double m_nAlpha = 1;  // of the chips when their flight is over
    StepScope m_flights;
};

}  // namespace marovell
