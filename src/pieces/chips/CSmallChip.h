#pragma once

#include "display/Image.h"
#include "pieces/PiecePools.h"
#include "pieces/StepScope.h"
#include "pieces/chips/ChipKinds.h"

namespace marovell {

// One chip on the table. Its origin is the upper left corner of a round chip; a wider plaque has the same middle.
class CSmallChip : public PooledPiece {
public:
    static constexpr double WIDTH = 24, HEIGHT = 22;

    explicit CSmallChip(const ChipKind& kind);

    static std::shared_ptr<CSmallChip> Borrow(const ChipKind& kind);
    void GiveBack();

    const ChipKind& kind() const { return m_kind; }
    void SetTexture(const std::string& name);  // of its kind
    Image& gs_oShadow() { return *m_oShadow; }
    Image& gs_oMyChip() { return *m_oMyChip; }  // seen by no one: while it is visible, the chip is the player's own
    StepScope& motion() { return m_motion; }    // ends when it is given back

    // Nobody here calls this.
    Image& gs_oChip() { return *m_oChip; }

private:
    void onLoan() override;
    void onReturn() override { m_motion.end(); }

    const ChipKind& m_kind;
    std::shared_ptr<Image> m_oShadow, m_oChip, m_oMyChip;
    StepScope m_motion;
};

}  // namespace marovell
