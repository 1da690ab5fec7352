#pragma once

#include "core/ShownChips.h"
#include "mvc/Notifier.h"
#include "state/RewardChain.h"
#include "widgets/LayoutView.h"

namespace marovell {

class ShareBox;

// After a game: the new level with its bonus, or the city or table that it has opened. It lies on the root view, under
// all popups, and ends itself when it is closed.
class CLevelupDialog : public LayoutView, Notifier {
public:
    static constexpr int TYPE_LEVELUP = RewardChain::POPUP_LEVELUP, TYPE_LEVELUNLOCK = RewardChain::POPUP_UNLOCK;

    CLevelupDialog();

    void onRefresh(int mode = TYPE_LEVELUP);

private:
    void showLevel();
    void showUnlock();
    void close(void (*feed)());
    void finish();
    void onDispose() override;

    ShownChips::HandOut m_handOut = ShownChips::getInstance().handOut();
    std::shared_ptr<ShareBox> m_share;
    BigInt m_toCollect;  // the level's bonus
    int m_readings = 0;  // of the player's chips, when the level was shown
    bool m_isClosing = false;
};

}  // namespace marovell
