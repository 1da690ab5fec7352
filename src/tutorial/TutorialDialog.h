#pragma once

#include "core/CustomEvent.h"
#include "tutorial/HostessPopup.h"
#include "tutorial/IHomeTiles.h"
#include "tutorial/TutorialStep.h"

namespace marovell {

// The tutorial on the home screen: the hostess points at free bet and at Rio, offers a first game, and hands out its
// reward. The tile that she speaks of is lifted above the shade. It ends itself with the reward or a refusal.
class TutorialDialog : public Owner, public TutorialStep, Notifier {
public:
    explicit TutorialDialog(IHomeTiles& home);

    // `city` is the one that the player has tapped, and gets when he declines the offer.
    void ShowPopup(int step, const std::string& city = {});
    void Hide();

private:
    struct Tile {
        std::shared_ptr<Node> node;
        std::shared_ptr<CClipEffect> glow = {};
    };

    HostessPopup& open(const std::string& layout, std::string_view lamps, const std::string& text);
    void pointAtFreeBet();
    void pointAtRio();
    void offer(const std::string& city);
    void reward();

    void onTouchGoAhead();
    void askToLeave(const std::string& city);
    void onTouchReward();
    void complete(int reported);

    void lift(Tile& tile);
    void putBack();
    static void light(Tile& tile, bool on);
    void lightTiles(bool on);
    void onMissionClosed(const CustomEvent&);
    void onTileTapped(const CustomEvent&);
    void onDispose() override;

    IHomeTiles& m_home;
    Tile m_freeBet, m_rio;
    Tile* m_lifted = nullptr;
    Point m_placeAtHome;
    std::shared_ptr<HostessPopup> m_popup;
};

}  // namespace marovell
