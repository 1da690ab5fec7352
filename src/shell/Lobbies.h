#pragma once

#include <optional>
#include <vector>

#include "platform/Owner.h"
#include "state/bodies/SLobbyData.h"

namespace marovell {

class CJovView;
class LobbyPanel;

// Lays the lobby panels over the home screen and takes them away. A lobby that the player has left for a table, and
// hasn't closed, opens again when he is back.
class Lobbies : public Owner {
public:
    explicit Lobbies(CJovView& view) : m_view(view) {}

    void ShowLobby(const SLobbyData& data);
    void HideLobby();
    void hidePanels();  // and leaves the home screen as it is
    void ClearLobbyData() { m_oBeforeData.reset(); }

    void RefreshLobbyTicket();
    void onTicketRecevie();  // those that were asked for on the way home

    // Nobody here calls this.
    void clearLobby();  // disposes the panels, and the home screen with its bar

private:
    template <class Panel>
    Panel& panel();
    void showCityOrFreeBet(const SLobbyData& data);
    void offerToRejoin(LobbyPanel& panel, bool isSpinAndGo);
    std::vector<LobbyPanel*> panels() const;  // as far as they have been made
    void coverHome(bool isCovered);

    CJovView& m_view;
    std::optional<SLobbyData> m_oBeforeData;
};

}  // namespace marovell
