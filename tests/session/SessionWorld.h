#pragma once

#include <gmock/gmock.h>

#include <map>
#include <string>
#include <vector>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "platform/network/Listener.h"
#include "protocol/CommonConnector.h"
#include "protocol/MessageClass.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "session/proxies/CCommonProxy.h"
#include "session/proxies/CJovProxy.h"
#include "startup/social/CFBAPI.h"
#include "startup/social/CFBAPIMobile.h"
#include "support/MemoryCookies.h"
#include "support/TestWorld.h"

namespace marovell {

// Hears every message, and answers with what a test has prepared for it; on a port and in a world of its own.
class ScriptedServer : public Owner {
public:
    explicit ScriptedServer(std::shared_ptr<TestGround> ground) : world(std::move(ground)) {
        const WorldScope scope(world);
        listener = std::make_unique<Listener>();
        listener->onAccept = {*this, [this](std::shared_ptr<Socket> socket) { accept(std::move(socket)); }};
    }

    template <class Request, class Answer>
    Answer& on() {
        const auto answer = std::make_shared<Answer>();
        m_answers[Request::msgid] = answer;
        return *answer;
    }

    template <class Request>
    void forget() {  // how to answer it
        m_answers.erase(Request::msgid);
    }

    // The last of its class.
    template <class Request>
    const Request* heard() const {
        const auto found = m_requests.find(Request::msgid);
        return found == m_requests.end() ? nullptr : static_cast<const Request*>(found->second.get());
    }

    // The short names of all since the last call, each with a blank behind it.
    std::string take() { return std::exchange(m_names, {}); }

    TestWorld world;
    std::unique_ptr<Listener> listener;
    std::unique_ptr<CommonConnector> connector;  // to the client who came last

private:
    void accept(std::shared_ptr<Socket> socket) {
        connector = std::make_unique<CommonConnector>("Server", std::move(socket));
        for (const MessageClass* type : messageCatalogue()) {
            const std::string_view name = type->msgname;
            if (name.find('_') == name.npos || name.ends_with("_Res") != name.ends_with("AliveCheck_Res")) continue;
            connector->AddDispatcherFunc(*type->create(), *this, &ScriptedServer::receive);
        }
    }
    void receive(const ConnectorEvent& event) {
        m_names.append(event.type.substr(event.type.rfind(':') + 1)) += ' ';
        m_requests[event.kivMsg->GetMessageID()] = event.kivMsg;
        if (const auto& answer = m_answers[event.kivMsg->GetMessageID()]) connector->Send(*answer);
    }

    std::map<std::uint32_t, std::shared_ptr<const IKivMsg>> m_answers, m_requests;
    std::string m_names;
};

// Writes down the notifications that the session sends: alerts by their message, the waiting animation as "wait" and
// "stop", others by name, type and a plain body.
class Listening : public Mediator {
public:
    Listening() : Mediator("listening") {}

    std::vector<std::string_view> listNotificationInterests() const override {
        using M = SFacadeMessage;
        return {M::DIALOG_SHOW_ALERTDIALOG,
                M::MAIN_SOCKET_CLOSE_MESSAGE,
                M::GAMECOMMON_CHANGEMSG,
                M::MAIN_CHANGEMSG,
                M::GOTO_FIRSTPAGE,
                M::MAIN_REFRESH_MYMONEY,
                M::MAIN_TO_GAME_NOTI,
                M::MAIN_REFRESH_MYLEVELUP,
                M::MAIN_VOZ_NOTI_FROM_ESSSERVER,
                M::DIALOG_SHOW_NOTIFICATION,
                M::DIALOG_WAITINGMOVIECONTROL,
                M::TYPE_EVENT_START_EVENTPAGE,
                M::TYPE_EVENT_REFRESH_TICKETCOUNT,
                M::TYPE_EVENT_AVATARCHANGE,
                M::DIALOG_SHOW_MISSION,
                M::DIALOG_SHOW_PROFILE,
                M::TYPE_EVENT_REFRESH_TOP100_USERLIST,
                M::MAIN_SHOW_FANPAGE_LIKE_RESULT,
                M::DIALOG_INBOXOPEN,
                M::MAIN_REFRESH_FRIEND_INFO,
                M::MAIN_FRIENDLIST_REFRESH,
                M::DIALOG_SHOW_LEAGUE_USER_LIST,
                M::DIALOG_SHOW_LEAGUE_RESULT,
                M::DIALOG_SHOW_LEAGUE_CHANGE,
                M::DIALOG_REFRESH_LEAGUE_USER_LIST,
                M::DIALOG_DESTROY_LEAGUE};
    }
    void handleNotification(const Notification& notification) override {
        const Body& body = notification.body();
        if (const auto* alert = body.as<SAlertInfo>()) {
            press = alert->oOkCallBackFunc;
            log += "alert " + alert->strMessage;
        } else if (notification.name() == SFacadeMessage::DIALOG_WAITINGMOVIECONTROL) {
            log += notification.type() == SFacadeMessage::TYPE_WAITINGMOVIECONTROL_START ? "wait" : "stop";
        } else {
            log += notification.name() + " " + notification.type();
            if (const auto* text = body.as<std::string>()) log += *text;
            if (const auto* number = body.as<int>()) log += std::to_string(*number);
        }
        log += "|";
    }
    std::string take() { return std::exchange(log, {}); }

    std::string log;
    Task press;  // the last alert's button
};

// A client with a server that plays all parts.
struct SessionWorld {
    SessionWorld() {
        facade().registerMediator(listening);
        CFBAPI::init(CFBAPIMobile::getInstance());
        CGlobalInfo::getInstance().gs_oCookieManager(std::make_shared<MemoryCookies>());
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

// The same with the models of a session, which can begin anew.
class WithModels : public testing::Test, protected SessionWorld {
protected:
    WithModels() {
        loadNumbersAsTexts();
        beginSession();
    }

    void loadNumbersAsTexts() {
        std::string table = "Key,Default\r\n";
        for (const int key : {1, 4, 6, 7, 18, 153, 156, 161, 162, 293, 432, 438}) {
            table += std::to_string(key) + "," + std::to_string(key) + "\r\n";
        }
        world.files.write("/program/table.csv", table);
        LocalizedText::GetInstance().Load("../table.csv", "en");
        world.loop.advance(1s);
    }

    void beginSession() {
        if (proxy) proxy->dispose();
        facade().registerProxy(proxy = std::make_shared<CJovProxy>());
        proxy->Start(Notification("start"));
        facade().registerProxy(std::make_shared<CCommonProxy>());
    }
    CJovModel& model() { return *proxy->gs_oTessaroModel(); }

    // Lets all messages arrive, and tells what the shell has heard.
    std::string settle() {
        world.loop.advance(1s);
        return listening->take();
    }
    std::string push(const IKivMsg& message) {
        server.connector->Send(message);
        return settle();
    }
    Task write(const std::string& word) {
        return {world, [this, word] { listening->log += word + "|"; }};
    }

    CGlobalInfo& global = CGlobalInfo::getInstance();
    std::shared_ptr<CJovProxy> proxy;
};

// The same with the connection to the platform server.
class Connected : public WithModels {
protected:
    Connected() { connect(*facade().gs_oVOZConnector()); }

    void connect(CommonConnector& connector) {
        connector.Connect("server", server.listener->port(), {});
        world.loop.advance(1s);
    }
};

}  // namespace marovell
