#pragma once

#include "widgets/Popup.h"

namespace marovell {

// The options: four switches, and the player's account with the ways to the support, the privacy policy and the
// sign-out. The device keeps the switches. The fourth is for push notifications and takes effect when the dialog
// closes; iOS has none, and in a browser it is for the full screen.
class COptionView : public Popup {
public:
    static constexpr std::string_view EMOTICON_AND_CHAT = "emoticon_and_chat", PUSHNOTIFICATION = "pushnotification";

    COptionView();

    void refresh() override;
    void changeFullscreen(bool bFullScreen);

private:
    struct Switch;
    static const Switch sound, music, chat, push;

    void onSwitch(const Switch& row, void (COptionView::*handler)(bool));
    void showSwitch(const Switch& row, bool on);
    void store(const Switch& row, bool on);
    void refreshFourthRow();
    void turnIntoWebDialog();

    void onSoundCookie(bool on);
    void onMusicCookie(bool on);
    void onEmoticonCookie(bool on);
    void onPushNotificationCookie(bool on);
    static void copyId();
    void logOut();
    void dismiss() override;

    bool m_bChangePush = false;  // it was switched an odd number of times
};

}  // namespace marovell
