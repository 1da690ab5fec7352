#pragma once

#include <memory>

#include "mvc/Mediator.h"
#include "platform/Timer.h"
#include "session/IInboxController.h"
#include "shell/CEventMediator.h"
#include "shell/routes/Route.h"

namespace marovell {

// Follows the routes of all areas, and tells of every second, wherever the player is. Its end is that of the root view.
class CJovMediator : public Mediator {
public:
    static constexpr const char* NAME = "tessaromediator";
    explicit CJovMediator(std::shared_ptr<CJovView> view);

    std::vector<std::string_view> listNotificationInterests() const override;
    void handleNotification(const Notification& notification) override;

    // Nobody here calls these.
    CEventMediator& gs_oEventMediator() { return m_oEventMediator; }
    static IInboxController& gs_oInboxDialogMediator() { return IInboxController::current(); }

private:
    void onDispose() override;

    const std::shared_ptr<CJovView> m_view;
    Routes m_routes;
    CEventMediator m_oEventMediator;
    Timer m_seconds{1s};
};

}  // namespace marovell
