/*
 * Gives a factory for a shell whose one button sends a notification through the facade; a mediator
 * registered in Start receives it and asks the parent layer to log out. The mediator lives from
 * Start to onDispose, so the button works only in between.
 */
#pragma once

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "display/Button.h"
#include "startup/CMain.h"
#include "startup/JOV.h"
#include "startup/Shell.h"

namespace marovell {

// Takes the place of the game where a test is about the sign-in alone: an empty room with a button to sign out.
class PlainShell : public Shell {
public:
    static ShellFactory factory() {
        return {.makeRootView = [] { return std::make_shared<Container>(); },
                .makeShell = [] { return std::make_shared<PlainShell>(); }};
    }

private:
    struct Exit : Mediator {
        Exit() : Mediator("exit") {}
        std::vector<std::string_view> listNotificationInterests() const override {
            return {SFacadeMessage::GOTO_FIRSTPAGE};
        }
        void handleNotification(const Notification& notification) override {
            CApplicationFacade::getInstance().gs_oParentLayer()->FacebookLogOut(notification.body<bool>());
        }
    };

    static void signOut(Button&) {
        // The body has to be a bool, as handleNotification reads it with body<bool>().
        bool askedByPlayer = true;
        // Set before the notification is sent, so whoever handles that finds the flag in place.
        CGlobalInfo::getInstance().gs_bLogout(true);
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, askedByPlayer);
    }

    void Start(CMain& parent, Container& rootView) override {
        CApplicationFacade::getInstance().registerMediator(std::make_shared<Exit>());
        const auto button = std::make_shared<Button>();
        button->name("sign-out-button");
        button->triggered().add({*this, signOut});
        rootView.add(button);
        parent.gs_oDocument().RemoveChild();
    }
    void onDispose() override {
        // The name has to stay the one that Exit hands to Mediator.
        CApplicationFacade::getInstance().removeMediator("exit");
        CGlobalInfo::getInstance().clear();
    }
};

}  // namespace marovell
