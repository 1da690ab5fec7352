#pragma once

#include <memory>

#include "mvc/Mediator.h"

namespace marovell {

class CJovView;

// Has the root view show what others ask for by notifications, and leads the player back to the sign-in page when the
// session has ended.
class CJovMediator : public Mediator {
public:
    static constexpr const char* NAME = "tessaromediator";
    explicit CJovMediator(std::shared_ptr<CJovView> view);

    std::vector<std::string_view> listNotificationInterests() const override;
    void handleNotification(const Notification& notification) override;

    void setMyInfoByGlobalInfo();  // shows the player's record as it is now

private:
    void onDispose() override;

    struct Route;
    static const Route routes[];

    void Init(const Notification&);
    void onLoading(const Notification& notification);
    void onLoadingClose(const Notification&);
    void onLoadingText(const Notification& notification);
    void onHome(const Notification&);
    void onAlert(const Notification& notification);
    void onMoneyChange(const Notification& notification);
    void onMoneySet(const Notification&);
    void onFirstPage(const Notification& notification);
    void onSignedInElsewhere(const Notification&);
    void onError(const Notification&);
    void onConnectionLost(const Notification& notification);

    const std::shared_ptr<CJovView> m_view;
};

}  // namespace marovell
