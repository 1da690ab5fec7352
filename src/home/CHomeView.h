#pragma once

#include "home/RowMotion.h"
#include "mvc/Notifier.h"
#include "tutorial/IHomeTiles.h"
#include "widgets/LayoutView.h"

namespace marovell {

class CGameElent;
class CityTile;

// The hub of the game: the tiles of free bet and spin-and-go, and a window on the row of tournament cities, which the
// player swipes or steps with the arrows. The row comes to rest on a city, which is lit and the only one that takes a
// tap. A tap asks for a lobby with LOBBY_VIEW_SHOW.
class CHomeView : public LayoutView, public IHomeTiles, Notifier {
public:
    CHomeView();
    ~CHomeView() override;

    void onEnterGame(const std::string& index, bool tutorialCheck = true) override;
    void onTicketOnMoveCity(int lobby);  // 1 to 4

    void onlockMove(bool lock);                    // only the backdrop is seen while a lobby is open
    void onRefresh();                              // the player's level may have changed
    void onRePlayCityMotion(bool replay = false);  // with `replay` all lights begin anew

    void onTutorialStart() { tutorialMode(true); }
    void onTutorialEnd() { tutorialMode(false); }
    std::shared_ptr<Node> GetRTObject(std::string_view picture) const override;
    void ReturnRTObject(const std::shared_ptr<Node>& city) override { m_row.add(city); }
    std::shared_ptr<Node> GetFreebetObject() const override { return m_oGUI.getDisplayObject("oFreeBetContain"); }
    void ReturnFreeBetObject(const std::shared_ptr<Node>& tile) override { get<Container>("tiles").add(tile, 0); }
    void SetAutoScale(bool on) override { m_bAutoScale = on; }

private:
    void addTile(std::string_view holder, std::shared_ptr<CityTile> tile);
    void addCities();
    void recommendCity();
    void onFreeBetEnterGame();
    void tutorialMode(bool on);

    void onRowTouch(const TouchEvent& touch);
    void onFrame();
    void setMove(int city);
    void forceMove(int city);
    void setScale();
    void bringToFront(const std::shared_ptr<Container>& city);

    Container& m_row;
    RowMotion m_motion;
    std::vector<std::unique_ptr<CGameElent>> m_vGameElent;
    std::vector<std::shared_ptr<CityTile>> m_tiles;
    bool m_bAutoScale = true;
    bool m_bTutorialMode = false;
};

}  // namespace marovell
