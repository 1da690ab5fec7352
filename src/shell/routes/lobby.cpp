// The panels in which the player chooses a table, and their rules.

#include "core/SLobbyState.h"
#include "lobby/CRuleandPrizeView.h"
#include "lobby/CSpinAndGoRuleView.h"
#include "shell/Lobbies.h"
#include "shell/Rejoin.h"
#include "shell/routes/Route.h"
#include "state/bodies/SRejoinNotice.h"
#include "tablemodel/TableNotifications.h"

namespace marovell {
namespace {

Lobbies& lobbiesOf(CJovView& view) {
    return view.get<Lobbies>(view);
}

Route toLobbies(std::string_view notification, void (Lobbies::*action)()) {
    return {notification, [action](CJovView& view) { (lobbiesOf(view).*action)(); }};
}

void hideBehindCover(CJovView& view, const Notification& loading) {
    if (loading.body()) lobbiesOf(view).hidePanels();
}

void showRuleandPrize(const SLobbyData& city) {
    Popup::open<CRuleandPrizeView>()->OnRefresh(city);
}

void ShowSpinAndGoRule() {
    Popup::open<CSpinAndGoRuleView>()->Init();
}

}  // namespace

Routes lobbyRoutes() {
    return {
        {SLobbyState::LOBBY_VIEW_SHOW, [](CJovView& view, const SLobbyData& data) { lobbiesOf(view).ShowLobby(data); }},
        toLobbies(SLobbyState::LOBBY_VIEW_HIDE, &Lobbies::HideLobby),
        toLobbies(SFacadeMessage::TYPE_EVENT_CLOSE_LOBBY, &Lobbies::ClearLobbyData),
        toLobbies(SFacadeMessage::TYPE_EVENT_REFRESH_TICKETCOUNT, &Lobbies::RefreshLobbyTicket),
        toLobbies(ShellMessage::TICKETS_RECEIVED, &Lobbies::onTicketRecevie),
        {SFacadeMessage::TESSARO_LOADING, hideBehindCover},
        {SFacadeMessage::DIALOG_SHOW_RULEANDPRIZE, showRuleandPrize},
        {SFacadeMessage::DIALOG_SHOW_SPINANDGORULE, ShowSpinAndGoRule},
        {SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN,
         [](CJovView& view, const SRejoinNotice& notice) { view.get<Rejoin>().gs_oReserveRejoin(notice); }},
        {TableNotifications::MAINTOGAME_EXITROOMFAIL, [](CJovView& view) { view.get<Rejoin>().forget(); }},
    };
}

}  // namespace marovell
