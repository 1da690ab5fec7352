/*
 * Shows a bare signed-in screen, with the player's id and a button to sign out. A press of the
 * button sets the logout flag and sends GOTO_FIRSTPAGE through the facade. The mediator that Start
 * registers picks that up and passes it to the parent layer. Disposal removes the mediator under
 * the same name, so each shell registers its own.
 */
#include "startup/PlainShell.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/Constants.h"
#include "core/SFacadeMessage.h"
#include "display/Button.h"
#include "display/Plate.h"
#include "display/Quad.h"
#include "startup/CMain.h"
#include "startup/JOV.h"

namespace marovell {
namespace {

class PlainMediator : public Mediator {
public:
    PlainMediator() : Mediator("plainmediator") {}
    std::vector<std::string_view> listNotificationInterests() const override {
        return {SFacadeMessage::GOTO_FIRSTPAGE};
    }
    void handleNotification(const Notification& notification) override {
        // The body has to be sent as a bool, as the sign-out button does, because it is read back
        // as that type.
        CApplicationFacade::getInstance().gs_oParentLayer()->FacebookLogOut(notification.body<bool>());
    }
};

class PlainShell : public Shell {
    void Start(CMain& parent, Container& rootView) override {
        CApplicationFacade::getInstance().registerMediator(std::make_shared<PlainMediator>());
        const CGlobalInfo& global = CGlobalInfo::getInstance();
        // The id is read once, while the text is built, so the account must be in the app record
        // before Start runs.
        const auto who =
            std::make_shared<TextField>(Constants::STAGE_WIDTH, 60, "Player " + global.gs_oMobileAppInfo().gs_strUID(),
                                        "nanumgothicbold", 40, 0xFFF4D6);
        who->y(270);
        who->horizontalAlign(HorizontalAlign::center);
        rootView.add(who);

        const auto button =
            std::make_shared<Button>(drawPlates(220, 72, {{{0, 0, 220, 72}, 17, Ink(0x3FA9FF), Ink(0x0E3FA6)}}, 2));
        button->name("sign-out-button");
        // 220 is the width given to drawPlates above; the two have to change together or the
        // button leaves the middle.
        button->x((Constants::STAGE_WIDTH - 220) / 2);
        button->y(370);
        button->label().text("SIGN OUT");
        button->label().font("nanumgothicbold");
        button->label().size(26);
        button->label().color(0xFFF4D6);
        button->triggered().add({*this, [](Button&) {
                                     bool askedByPlayer = true;
                                     // Set before the notification goes out:
                                     // LoginFlow::OnFacebookLogOut looks at this flag to tell a
                                     // real sign-out from a change between the guest and the
                                     // social account.
                                     CGlobalInfo::getInstance().gs_bLogout(true);
                                     CApplicationFacade::getInstance().sendNotification(SFacadeMessage::GOTO_FIRSTPAGE,
                                                                                        askedByPlayer);
                                 }});
        rootView.add(button);
        // Last, so that the sign-in screen goes away only when the text and the button are in
        // place.
        parent.gs_oDocument().RemoveChild();
    }
    void onDispose() override {
        CApplicationFacade::getInstance().removeMediator("plainmediator");
        CGlobalInfo::getInstance().clear();
    }
};

}  // namespace

ShellFactory plainShell() {
    return {.makeRootView =
                [] {
                    const auto room = std::make_shared<Container>();
                    // The background goes in first and so lies behind whatever Start adds to this
                    // root later.
                    room->add(std::make_shared<Quad>(Constants::STAGE_WIDTH, Constants::STAGE_HEIGHT, 0x15124A));
                    return room;
                },
            .makeShell = [] { return std::make_shared<PlainShell>(); }};
}

}  // namespace marovell
