#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "platform/Listener.h"
#include "protocol/CommonConnector.h"
#include "support/TestWorld.h"

namespace marovell {

// Answers each message with what a test has prepared for it, on a port and in a world of its own.
class ScriptedServer : public Owner {
public:
    explicit ScriptedServer(std::shared_ptr<TestGround> ground) : world(std::move(ground)) {
        const WorldScope scope(world);
        listener = std::make_unique<Listener>();
        listener->onAccept = {*this, [this](std::shared_ptr<Socket> socket) {
                                  connector = std::make_unique<CommonConnector>("Server", std::move(socket));
                                  for (const auto& [request, answer] : answers) {
                                      connector->AddDispatcherFunc(*request, *this, &ScriptedServer::receive);
                                  }
                              }};
    }

    template <class Request, class Answer>
    Answer& on() {
        const auto answer = std::make_shared<Answer>();
        answers.emplace_back(std::make_shared<Request>(), answer);
        return *answer;
    }

    template <class Request>
    const Request* heard() const {
        const auto found = requests.find(std::string(Request::msgname));
        return found == requests.end() ? nullptr : static_cast<const Request*>(found->second.get());
    }

    TestWorld world;
    std::unique_ptr<Listener> listener;
    std::unique_ptr<CommonConnector> connector;  // to the client who came last

private:
    void receive(const ConnectorEvent& event) {
        requests[std::string(event.type)] = event.kivMsg;
        for (const auto& [request, answer] : answers) {
            if (answer && request->GetMessageID() == event.kivMsg->GetMessageID()) connector->Send(*answer);
        }
    }

    std::vector<std::pair<std::shared_ptr<IKivMsg>, std::shared_ptr<IKivMsg>>> answers;
    std::map<std::string, std::shared_ptr<const IKivMsg>> requests;  // the last of each class
};

// Writes down the notifications that the session sends: alerts by their message, others by name and type.
class Listening : public Mediator {
public:
    Listening() : Mediator("listening") {}

    std::vector<std::string_view> listNotificationInterests() const override {
        return {SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, SFacadeMessage::MAIN_SOCKET_CLOSE_MESSAGE,
                SFacadeMessage::GAMECOMMON_CHANGEMSG,    SFacadeMessage::MAIN_CHANGEMSG,
                SFacadeMessage::GOTO_FIRSTPAGE,          SFacadeMessage::MAIN_REFRESH_MYMONEY,
                SFacadeMessage::MAIN_TO_GAME_NOTI};
    }
    void handleNotification(const Notification& notification) override {
        if (const auto* alert = notification.body().as<SAlertInfo>()) {
            press = alert->oOkCallBackFunc;
            log += "alert " + alert->strMessage + "|";
        } else {
            log += notification.name() + " " + notification.type() + "|";
        }
    }
    std::string take() { return std::exchange(log, {}); }

    std::string log;
    Task press;  // the last alert's button
};

// A client with a server that plays all parts.
struct SessionWorld {
    SessionWorld() {
        facade().registerMediator(listening);
        SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
        app.gs_strGLSServerIP = "list";
        app.gs_iGLSServerPort = server.listener->port();
        app.gs_strUID("12345");
    }
    static CApplicationFacade& facade() { return CApplicationFacade::getInstance(); }

    TestWorld world;
    ScriptedServer server{world.ground};
    std::shared_ptr<Listening> listening = std::make_shared<Listening>();
};

}  // namespace marovell
