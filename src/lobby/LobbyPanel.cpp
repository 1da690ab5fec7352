/*
 * Wires what the lobby layouts have in common and turns closing, the ranking and the store into
 * notifications, leaving it to their receivers to act.
 */
#include "lobby/LobbyPanel.h"

#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "lobby/Entrances.h"
#include "state/bodies/STop100Request.h"
#include "widgets/SaleMarks.h"

namespace marovell {

LobbyPanel::LobbyPanel(const std::string& layout) : LayoutView(layout) {
    name("lobby");
    // The call is virtual, so a tap reaches the override of the panel at hand.
    onTap("close", [this] { onClose(); });
    // popIn scales these from nothing, and about this pivot they grow from their middle.
    for (const char* button : {"rules", "top100", "store"}) get(button).centrePivot();
    setSaleIcon(*this, "storeSale", &SaleMarks::inLobby);
}

void LobbyPanel::onClose() {
    sendNotification(SFacadeMessage::TYPE_EVENT_CLOSE_LOBBY);
    sendNotification(SLobbyState::LOBBY_VIEW_HIDE);
}

void LobbyPanel::OnBottomBtnScaleMove(Duration delay) {
    popIn(get("rules"), delay + 300ms);
    popIn(get("top100"), delay + 500ms);
    popIn(get("store"), delay + 700ms);
}

void LobbyPanel::showTop100(int type) {
    sendNotification(SFacadeMessage::DIALOG_SHOW_TOP100, STop100Request{.iType = type, .iLobbyType = type});
}

void LobbyPanel::showStore(int tab) {
    sendNotification(SFacadeMessage::DIALOG_SHOW_STOREVIEW, tab);
}

}  // namespace marovell
