#pragma once

#include <functional>
#include <string_view>
#include <type_traits>
#include <vector>

#include "core/SFacadeMessage.h"
#include "shell/CJovView.h"

namespace marovell {

// What happens on a notification. The handler takes what it needs of the root view and the notification's body, in this
// order; a body of another type is an error. Take the Notification for the type, or for a body that may be missing.
//
//     {SFacadeMessage::DIALOG_SHOW_OPTIONVIEW, [] { Popup::open<COptionView>(); }},
//     {SFacadeMessage::DIALOG_SHOW_TOP100, [](const STop100Request& list) { Popup::open<CTop100View>(list); }},
//     {SFacadeMessage::DIALOG_HIDE_LEAGUE_CHANGE, [](CJovView& view) { view.release<CLeagueChangeView>(); }},
class Route {
public:
    template <class Handler>
    Route(std::string_view name, Handler handler) : notification(name), follow(bind(std::function{handler})) {}

    std::string_view notification;
    std::function<void(CJovView&, const Notification&)> follow;

private:
    template <class... Arguments>
    static auto bind(std::function<void(Arguments...)> handler) {
        return [handler]([[maybe_unused]] CJovView& view, [[maybe_unused]] const Notification& sent) {
            handler(argument<std::remove_cvref_t<Arguments>>(view, sent)...);
        };
    }

    template <class Argument>
    static auto& argument(CJovView& view, const Notification& sent) {
        if constexpr (std::is_same_v<Argument, CJovView>) {
            return view;
        } else if constexpr (std::is_same_v<Argument, Notification>) {
            return sent;
        } else {
            return sent.body<Argument>();
        }
    }
};

using Routes = std::vector<Route>;

// One file for each area. Several may route the same notification; they are followed in this order.
Routes sessionRoutes();
Routes homeRoutes();
Routes lobbyRoutes();
Routes tableRoutes();
Routes tutorialRoutes();
Routes leagueRoutes();
Routes resultsRoutes();
Routes storeRoutes();
Routes friendsRoutes();
Routes rewardsRoutes();
Routes dialogsRoutes();

// What the areas of the shell tell each other, each without a body.
struct ShellMessage {
    static constexpr std::string_view HOME_SHOWN = "shell_home_shown";  // with its top bar; also after each table
    static constexpr std::string_view TICKETS_RECEIVED = "shell_tickets_received";  // those asked for on the way home
    static constexpr std::string_view MONEY_CHANGED = "shell_money_changed";        // in the player's record
    static constexpr std::string_view SECOND_PASSED = "shell_second_passed";
    static constexpr std::string_view SIGNING_OUT = "shell_signing_out";  // all screens are still there
};

}  // namespace marovell
