#pragma once

#include "display/motion/Tween.h"
#include "table/TablePart.h"
#include "ui/money/CStageMoneyChange.h"
#include "widgets/ShareBox.h"

namespace marovell {

// The banner that comes down over everything when a hand has raised the player's level: the level, its bonus and what
// it opens. Showing it credits the bonus. While cards lie on the table it is away, so that the dealer's are seen. It
// leaves when it has been on show for three seconds. A player of the social network can share it, so for him they only
// begin once he has bet past it.
class CLevelUpDlg : public TablePart {
public:
    explicit CLevelUpDlg(CBlackjackView& view);

    void ShowPopup(const SGameResult& result);  // nothing without a new level and a bonus
    void giveWay();                             // to the cards
    void comeBack();                            // if it has given way

private:
    template <class Kind = Node>
    std::shared_ptr<Kind> inBanner(std::string_view id) const;

    void open();
    void slideDown();
    void slideUp();
    void close();
    void credit(const BigInt& bonus);
    void collect();
    void onDispose() override;

    std::shared_ptr<Container> m_oBanner;
    std::shared_ptr<ShareBox> m_share;
    std::uint32_t m_uiCurrentMyLevel;  // that was shown last
    CStageMoneyChange m_bonusCount;
    Timer m_oAutoClose{100ms, 30};  // rests while the banner is away
    Tween m_slide;
    bool m_hasGivenWay = false;
};

}  // namespace marovell
