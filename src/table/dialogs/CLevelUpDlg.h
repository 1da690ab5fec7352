#pragma once

#include "display/motion/Tween.h"
#include "table/TablePart.h"
#include "ui/money/CStageMoneyChange.h"
#include "widgets/ShareBox.h"

namespace marovell {

// The banner that comes down over everything when a hand has raised the player's level: the level, its bonus and what
// it opens. Showing it credits the bonus. A player of the social network can share it, so for him it stays until he
// collects the bonus; for others it leaves after three seconds.
class CLevelUpDlg : public TablePart {
public:
    explicit CLevelUpDlg(CBlackjackView& view);

    void ShowPopup(const SGameResult& result);  // nothing without a new level and a bonus

private:
    template <class Kind = Node>
    std::shared_ptr<Kind> inBanner(std::string_view id) const;

    void open();
    void close();
    void credit(const BigInt& bonus);
    void collect();
    void onDispose() override;

    std::shared_ptr<Container> m_oBanner;
    std::shared_ptr<ShareBox> m_share;
    std::uint32_t m_uiCurrentMyLevel;  // that was shown last
    CStageMoneyChange m_bonusCount;
    Timer m_oAutoClose{3s, 1};
    Tween m_slide;
};

}  // namespace marovell
