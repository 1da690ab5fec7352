#pragma once

#include <memory>

#include "core/IMain.h"
#include "core/Property.h"
#include "mvc/Facade.h"
#include "platform/World.h"

namespace marovell {

class CommonConnector;
class Container;
class Stage;

// The game's facade: beside commands, proxies and mediators, it knows the connections to the servers, the layers of the
// display and the table that is played. It makes none of them; what isn't set reads as nothing. Connections and layers
// are made anew for every sign-in.
class CApplicationFacade : public Facade {
public:
    static CApplicationFacade& getInstance() { return World::current().single<CApplicationFacade>(); }

    Property<std::shared_ptr<CommonConnector>> gs_oGLSConnector;  // to the list of servers
    Property<std::shared_ptr<CommonConnector>> gs_oVOZConnector;  // to the platform server
    Property<std::shared_ptr<CommonConnector>> gs_oGameSock;      // to the table's game server

    Property<std::shared_ptr<Stage>> gs_oStage;
    Property<std::shared_ptr<IMain>> gs_oParentLayer;

    // From the lowest to the highest.
    Property<std::shared_ptr<Container>> gs_oHomeLayer;
    Property<std::shared_ptr<Container>> gs_oGameLayer;
    Property<std::shared_ptr<Container>> gs_oFriendListLayer;
    Property<std::shared_ptr<Container>> gs_oDialogLayer;
    Property<std::shared_ptr<Container>> gs_oNotiLayer;
    Property<std::shared_ptr<Container>> gs_oLoadingLayer;
    Property<std::shared_ptr<Container>> gs_oAlertLayer;

    // The table that is played. Reads as nothing once it is disposed.
    std::shared_ptr<Owner> gs_oCurrentGame() const {
        return m_oCurrentGame && !m_oCurrentGame->disposed() ? m_oCurrentGame : nullptr;
    }
    void gs_oCurrentGame(std::shared_ptr<Owner> game) { m_oCurrentGame = std::move(game); }

private:
    friend class World;
    CApplicationFacade() = default;

    std::shared_ptr<Owner> m_oCurrentGame;
};

}  // namespace marovell
