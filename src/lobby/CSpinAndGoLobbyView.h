#pragma once

#include "lobby/LobbyPanel.h"

namespace marovell {

class CityTile;
class ShareBox;

// The lobby of spin-and-go: three cabinets of rising buy-ins. The dearest that the player's chips recommend has a star,
// and a beginner is shown where to join. Whether he shares his games is stored as he leaves.
class CSpinAndGoLobbyView : public LobbyPanel {
public:
    CSpinAndGoLobbyView();

    void SetChannelData(const SLobbyData& data);

private:
    static constexpr int cabinets = 3;

    int channelOf(int cabinet) const;  // from 1
    void startAnimation();
    void showStar();
    void onRoundGameStart(int cabinet);
    void onClose() override;

    const std::shared_ptr<ShareBox> m_share;
    const std::shared_ptr<CityTile> m_tile;
};

}  // namespace marovell
