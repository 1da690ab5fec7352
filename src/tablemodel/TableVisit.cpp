/*
 * Ties a blackjack table's proxies and commands to one object's lifetime. The constructor prepares
 * the model and registers everything with the facade, start logs in through the model, and
 * disposal destroys the model and then removes the registrations. Since the constructor sends no
 * login, listeners can be registered between it and start.
 */
#include "tablemodel/TableVisit.h"

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "mvc/ProxyCommand.h"
#include "tablemodel/CBlackjackChangeMsgProxy.h"
#include "tablemodel/CBlackjackProxy.h"
#include "tablemodel/CBlackjackVOZNotiProxy.h"

namespace marovell {

namespace {

using CBlackjackChangeMsgCommand = ProxyCommand<CBlackjackChangeMsgProxy, &CBlackjackChangeMsgProxy::ChangeStage>;

class CBlackjackCommand : public Command {
public:
    void execute(const Notification&) override {
        auto* const table = CApplicationFacade::getInstance().retrieveProxy<CBlackjackProxy>(CBlackjackProxy::NAME);
        if (table) table->Init();
    }
};

}  // namespace

TableVisit::TableVisit(std::uint32_t directSeatId, std::shared_ptr<STableInfo> table)
    : m_proxy(std::make_shared<CBlackjackProxy>()) {
    m_proxy->gs_uiDirectSeatId(directSeatId);
    // A null table leaves the proxy's own table info as it was.
    if (table) m_proxy->gs_oCurrentTableInfo(std::move(table));
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    facade.registerCommand<CBlackjackCommand>(BLACKJACK_GAME);
    facade.registerCommand<CBlackjackChangeMsgCommand>(SFacadeMessage::GAMECOMMON_CHANGEMSG);
    facade.registerProxy(m_proxy);
    facade.registerProxy(std::make_shared<CBlackjackChangeMsgProxy>());
}

void TableVisit::start() {
    m_proxy->gs_oGameModel().sendLogIn();
}

void TableVisit::ChangeGame(std::string_view gameId) {
    // The id goes into the proxy first, because the message itself has no body to carry it.
    m_proxy->gs_strChangeGameId(gameId);
    m_proxy->sendNotification(SFacadeMessage::GAMECOMMON_CHANGEMSG, nullptr,
                              SFacadeMessage::GAMECOMMON_EXTERNCHANGEGAME);
}

void TableVisit::onDispose() {
    m_proxy->Destroy();
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    facade.removeCommand(BLACKJACK_GAME);
    facade.removeCommand(SFacadeMessage::GAMECOMMON_CHANGEMSG);
    facade.removeProxy(CBlackjackProxy::NAME);
    facade.removeProxy(CBlackjackChangeMsgProxy::NAME);
    // The constructor doesn't register this one, but its registration ends with the visit all the
    // same.
    facade.removeProxy(CBlackjackVOZNotiProxy::NAME);
}

}  // namespace marovell
