#pragma once

#include "base/BigInt.h"
#include "home/BottomMenu.h"

namespace marovell {

class MissionBanner;
struct CustomEvent;
struct SMissionNotice;

// The player's strip along the upper edge of the home screen and the lobbies: his picture, level and chips, the wheel
// and an offer. The bottom menu is part of it. Which offer it shows is decided when it is made.
class CTopUIView : public LayoutView, Notifier {
public:
    CTopUIView();

    BottomMenu& menu() const { return *m_menu; }

    void Show();  // level and chips as they are now
    void setLevel();
    void setTotalMoney(const BigInt& total);
    void refreshPhoto();
    void showLeague();
    void ChangeEventPackageIcon();  // an offer has been taken, or has run out
    void OnRefreshAnimation();      // after a table

    // The wheel and the offer come and go with the menu.
    void MoveBottomMenu(bool isShown, bool slides = false);

    void setMission(const SMissionNotice& notice);

    void onTutorialStart() { lock(true); }
    void onTutorialEnd() { lock(false); }

private:
    void addPackageIcon();
    void placeWheel();
    void setLevelGage(int percent);
    void SetSpinTheWheel();
    void onChangeMegaCoin(const CustomEvent&) { SetSpinTheWheel(); }
    void lock(bool isLocked);
    void onDispose() override;

    std::shared_ptr<BottomMenu> m_menu = std::make_shared<BottomMenu>();
    std::shared_ptr<Badge> m_spinBadge = std::make_shared<Badge>();
    std::shared_ptr<MissionBanner> m_oMissionBottomUi;
    int m_offer = 0;  // the type of the special offer whose icon it has
    const double m_iMaxGageWid;
    bool m_isMenuShown = true;
};

}  // namespace marovell
