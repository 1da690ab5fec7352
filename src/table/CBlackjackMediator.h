#pragma once

#include <memory>

#include "mvc/Mediator.h"

namespace marovell {

class CBlackjackProxy;
class CBlackjackView;

// Where the table's notifications reach its screen: it makes the view when the table has been joined, and hands each
// later notification to one of the view's parts. Without a view they do nothing.
class CBlackjackMediator : public Mediator {
public:
    static constexpr const char* NAME = "blackjack_gamemediator";
    explicit CBlackjackMediator(std::shared_ptr<CBlackjackProxy> proxy);

    std::vector<std::string_view> listNotificationInterests() const override;
    void handleNotification(const Notification& notification) override;

    const std::shared_ptr<CBlackjackView>& view() const { return m_oGameView; }

private:
    void Init();
    void onDispose() override;

    const std::shared_ptr<CBlackjackProxy> m_oGameProxy;
    std::shared_ptr<CBlackjackView> m_oGameView;
};

}  // namespace marovell
