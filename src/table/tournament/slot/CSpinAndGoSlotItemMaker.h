#pragma once

#include <optional>
#include <vector>

#include "state/bodies/SSpinAndGoResult.h"
#include "table/tournament/slot/CSpinAndGoItem.h"

namespace marovell {

// Makes the reel of a spin-and-go: its channel's eleven prizes in an order of chance. Any other channel has none.
class CSpinAndGoSlotItemMaker {
public:
    explicit CSpinAndGoSlotItemMaker(int channel);

    const std::vector<CSpinAndGoItem>& gs_oItemList() const { return m_oItemList; }
    void MakeSlotItems(Container& reel) const;  // a sprite for each, in that order

    // The item with the prize's pay code, or else with its value.
    std::optional<std::size_t> find(const SSlotPrize& prize) const;

private:
    std::vector<CSpinAndGoItem> m_oItemList;
};

}  // namespace marovell
