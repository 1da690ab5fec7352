#include "dialogs/options/COptionView.h"

#include "core/CGlobalInfo.h"
#include "core/GameSound.h"
#include "core/SFacadeMessage.h"
#include "display/FullScreen.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "resources/text/LocalizedText.h"
#include "startup/WebPages.h"
#include "startup/push/CPushManager.h"

namespace marovell {

// Where a switch is stored, and the ids of its faces.
struct COptionView::Switch {
    std::string_view option;
    std::string_view onButton, offButton, litOn, litOff;
};

const COptionView::Switch COptionView::sound{GameSound::EFFECTMUSIC, "oSoundOnbtn", "oSoundOffBtn", "oSoundOnImg",
                                             "soundOffImg"};
const COptionView::Switch COptionView::music{GameSound::EFFECTBGM, "oMusicOnbtn", "oMusicOffBtn", "oMusicOnImg",
                                             "musicOffImg"};
const COptionView::Switch COptionView::chat{EMOTICON_AND_CHAT, "oEmoticonOnbtn", "oEmoticonOffBtn", "oEmotionOnImg",
                                            "oEmoticonOffImg"};
const COptionView::Switch COptionView::push{PUSHNOTIFICATION, "oPushNotificationOnbtn", "oPushNotificationOffBtn",
                                            "oPushNotificationOnImg", "pushNotificationOffImg"};

namespace {

enum OptionText { chatWord = 28, emotionWord = 29, fullScreenWord = 30, pushWord = 32, notificationWord = 33 };

// What an open dialog was told last.
struct ReportedFullScreen {
    bool on = false;
};

// A phone's push service must run too. A desktop has none to ask, so there it is off until the player switches it on.
bool isPushOn() {
    if (!World::current().platform().device.facts.isPhone()) {
        return CGlobalInfo::getInstance().getCookietoString(COptionView::PUSHNOTIFICATION) == "true";
    }
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    return global.getCookieOption(COptionView::PUSHNOTIFICATION) && global.gs_oPushManager()->IsEnabled();
}

void openPolicy() {
    World::current().platform().device.open(WebPages::onServer("/jov//Jov-Privacy-Policy.html"));
}

// A browser allows it only when a finger is lifted.
void onClickFullScreen(const TouchEvent& touch) {
    FullScreen& screen = FullScreen::current();
    if (touch.phase == TouchPhase::ended) screen.request(!screen.on());
}

}  // namespace

COptionView::COptionView() : Popup("optiondata") {
    onSwitch(sound, &COptionView::onSoundCookie);
    onSwitch(music, &COptionView::onMusicCookie);
    onSwitch(chat, &COptionView::onEmoticonCookie);
    write("chatCaption", localized(chatWord) + "/\n" + localized(emotionWord));
    onTap("copyId", copyId);
    onTap("policy", openPolicy);
    onTap("askForHelp", [this] { sendNotification(SFacadeMessage::DIALOG_SHOW_SUPPORT); });
    onTap("logOut", [this] { logOut(); });
    get<Button>("logOut").clickSound(false);

    if (CGlobalInfo::getInstance().gs_bWeb()) {
        turnIntoWebDialog();
    } else {
        onSwitch(push, &COptionView::onPushNotificationCookie);
        write("pushCaption", localized(pushWord) + "\n" + localized(notificationWord));
    }
}

void COptionView::turnIntoWebDialog() {
    write("pushCaption", localized(fullScreenWord));
    picture("pushIcon", "Option_FullScreen");
    for (const auto id : {push.onButton, push.offButton}) get(id).touched().add({*this, onClickFullScreen});
    get<Button>("logOut").enabled(false);
    get("logOut").touchable(false);
}

void COptionView::refresh() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    m_bChangePush = false;
    write("oFbIdTxt", global.gs_oMobileAppInfo().gs_strUID());
    show("JOV_Popup_Option_Icon_Facebook", global.gs_bFacebookPage());
    for (const Switch& row : {sound, chat, music}) showSwitch(row, global.getCookieOption(row.option));
    refreshFourthRow();
}

void COptionView::refreshFourthRow() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    if (global.gs_bWeb()) {
        global.setCookieOption(PUSHNOTIFICATION, false);
        showSwitch(push, World::current().single<ReportedFullScreen>().on);
    } else if (global.gs_oMobileAppInfo().gs_bIosType) {
        show("push", false);
    } else {
        store(push, isPushOn());
    }
}

void COptionView::changeFullscreen(bool bFullScreen) {
    if (!CGlobalInfo::getInstance().gs_bWeb()) return;
    World::current().single<ReportedFullScreen>().on = bFullScreen;
    showSwitch(push, bFullScreen);
}

void COptionView::onSwitch(const Switch& row, void (COptionView::*handler)(bool)) {
    for (const bool on : {true, false}) {
        onTap(on ? row.onButton : row.offButton, [this, &row, handler, on] {
            store(row, on);
            (this->*handler)(on);
        });
    }
}

void COptionView::showSwitch(const Switch& row, bool on) {
    for (const auto id : {row.litOn, row.offButton}) show(id, on);
    for (const auto id : {row.litOff, row.onButton}) show(id, !on);
}

void COptionView::store(const Switch& row, bool on) {
    showSwitch(row, on);
    CGlobalInfo::getInstance().setCookieOption(row.option, on);
}

void COptionView::onSoundCookie(bool) {
    GameSound::followOptions();
}

void COptionView::onMusicCookie(bool on) {
    GameSound::followOptions();
    if (on) GameSound::playMusic("bgm_lobby");
}

void COptionView::onEmoticonCookie(bool on) {
    CGlobalInfo::getInstance().gs_bOptionEmoticonAndChat(on);
}

void COptionView::onPushNotificationCookie(bool) {
    m_bChangePush = !m_bChangePush;
}

void COptionView::dismiss() {
    if (m_bChangePush) {
        sendNotification(SFacadeMessage::TYPE_EVENT_PUSHNOTIFICATION_CHANGE,
                         CGlobalInfo::getInstance().getCookieOption(PUSHNOTIFICATION));
    }
    close();
}

void COptionView::copyId() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    if (!global.gs_bWeb()) World::current().platform().device.copyText(global.gs_oMobileAppInfo().gs_strUID());
}

void COptionView::logOut() {
    dismiss();
    CGlobalInfo::getInstance().gs_bLogout(true);
    sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, true);
}

}  // namespace marovell
