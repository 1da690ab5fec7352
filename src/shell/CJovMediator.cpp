/*
 * Gathers the routes of all areas into one list and runs those that match a notification against
 * the root view. The list also yields the names to listen for, so a route needs no second entry
 * elsewhere.
 */
#include "shell/CJovMediator.h"

namespace marovell {

CJovMediator::CJovMediator(std::shared_ptr<CJovView> view) : Mediator(NAME), m_view(std::move(view)) {
    for (const auto area : {sessionRoutes, homeRoutes, lobbyRoutes, tableRoutes, tutorialRoutes, leagueRoutes,
                            resultsRoutes, storeRoutes, friendsRoutes, rewardsRoutes, dialogsRoutes}) {
        for (Route& route : area()) m_routes.push_back(std::move(route));
    }
    m_seconds.onTick = {*this, [this] { sendNotification(ShellMessage::SECOND_PASSED); }};
    m_seconds.start();
}

std::vector<std::string_view> CJovMediator::listNotificationInterests() const {
    std::vector<std::string_view> names;
    for (const Route& route : m_routes) names.push_back(route.notification);
    return names;
}

void CJovMediator::handleNotification(const Notification& notification) {
    for (const Route& route : m_routes) {
        // The search goes on after a match, as several routes may share a name. The view is
        // checked each time because a route may dispose it.
        if (route.notification == notification.name() && !m_view->disposed()) route.follow(*m_view, notification);
    }
}

void CJovMediator::onDispose() {
    m_seconds.dispose();
    // Handed straight to the routes, and before the view is disposed, since handleNotification
    // skips a disposed one.
    handleNotification(Notification(ShellMessage::SIGNING_OUT));
    m_view->dispose();
}

}  // namespace marovell
