#pragma once

#include "table/panels/BettingZones.h"
#include "table/panels/BottomBar.h"
#include "table/panels/CEmoticonUI.h"

namespace marovell {

// The controls around the felt: the betting zones, the emoticons, the bottom bar, and the buttons that lead away from
// the game. Whoever sits at a tournament can't leave at once: his exit is reserved for the end of the hand.
class CBackUI : public TablePart {
public:
    explicit CBackUI(CBlackjackView& view);

    BettingZones& zones() { return m_zones; }
    CEmoticonUI& emoticons() { return m_oEmoticonUI; }
    BottomBar& bottomBar() { return m_bottomBar; }

    // At a free-bet table the store's button takes its place while the player stands.
    void StandUpEnable(bool on);

    void leave();
    bool gs_bReserveExitGame() const { return m_bReserveExitGame; }
    void SetLobbyBtnUnLock() { m_oLobbyBtn->enabled(true); }  // when leaving has failed
    void SetLobbyBtnState(bool usable);

    void OnTutorialStart();

    std::vector<std::shared_ptr<TextField>> GetEmoticonButtons() const;  // the phrases of the quick chat, in order

private:
    void openDialog(std::string_view name, Body body = nullptr);  // which the tutorial doesn't allow
    void onLobby();
    void reserveExit(bool on);
    void coverCorner(bool covered);  // by the column of phrases
    void showExitButtons();
    void showCancelBtn(bool show) { m_oCancelBtn->visible(show); }
    void standUp();
    void ask(const std::string& question, std::function<void()> onYes);
    void onDispose() override;

    BettingZones m_zones;
    CEmoticonUI m_oEmoticonUI;
    BottomBar m_bottomBar;
    std::shared_ptr<Button> m_oLobbyBtn, m_oCancelBtn, m_oStandUpBtn, m_oMoreCoinBtn, m_oFriendsBtn, m_oOptionBtn;
    bool m_bReserveExitGame = false;
    bool m_isCornerCovered = false;
};

}  // namespace marovell
