#pragma once

#include "table/tournament/ProgressSound.h"
#include "table/tournament/slot/CSpinAndGoSlotItemMaker.h"
#include "table/tournament/slot/SlotReel.h"
#include "widgets/LayoutView.h"

namespace marovell {

// The slot machine that shows which prize the server has drawn for a spin-and-go. The lever falls, the reel turns and
// stops on the prize; a little later the machine says that the game may begin, and leaves a badge with the prize in the
// table's corner. For a prize that the reel doesn't have it shows nothing and says so at once.
class CSpinAndGoSlotAni : public LayoutView {
public:
    CSpinAndGoSlotAni(int channel, SSlotPrize prize);

    void OnStart(Task allSeated);
    bool IsShow() const { return get("machine").visible(); }

    // The game goes to the background: the machine goes at once, and the badge comes when it is asked for.
    void SkipAnimation();
    bool IsSkipAnimation() const { return m_bSkipAnimation; }
    void ForceCreateTablePrize();

private:
    const CSpinAndGoItem& prizeItem() const { return m_maker.gs_oItemList()[*m_prizeItem]; }
    void onLeverPulled();
    void tick();
    void placeItems();
    void onLanded();
    void leave();
    void showBadge();
    void onDispose() override;

    const SSlotPrize m_prize;
    const CSpinAndGoSlotItemMaker m_maker;
    const std::optional<std::size_t> m_prizeItem;
    std::optional<SlotReel> m_reel;
    std::shared_ptr<CClipEffect> m_shutter, m_lever;
    Task m_allSeated;
    ProgressSound m_progressSound{"fx_rt_spinandgo_slot_progress"};
    StepScope m_steps;
    std::uint32_t m_reelLoop = 0;
    bool m_bSkipAnimation = false;
};

}  // namespace marovell
