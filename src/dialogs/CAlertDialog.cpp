#include "dialogs/CAlertDialog.h"

#include <algorithm>

#include "core/SFacadeMessage.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"

namespace marovell {
namespace {

constexpr const char *noHeading = "", *ownTitle = "title", *notice = "NOTICE";
constexpr int noticeText = 1551, signedInElsewhereText = 150;
constexpr const char* cancel = "BlackJack_Popup_Btn_Calcel";

// What is seen of the window for each type of request.
struct Look {
    std::string_view type;
    const char* heading;
    const char* message;
    std::array<const char*, 2> buttons;
};
constexpr Look looks[] = {
    {SAlertInfo::ALERT_TYPE_TITLE_ONEBTN, ownTitle, "otxtType1", {"ok"}},
    {SAlertInfo::ALERT_TYPE_ONEBTN, noHeading, "otxtType1", {"ok"}},
    {SAlertInfo::ALERT_TYPE_TWOBTN, noHeading, "otxtType1", {"no", "yes"}},
    {SAlertInfo::ALERT_TYPE_NOTIEC, notice, "otxtType2", {"ok"}},
    {SAlertInfo::ALERT_TYPE_CONFIRM, noHeading, "otxtType1", {cancel, "confirm"}},
    {SAlertInfo::ALERT_TYPE_CLOSE, notice, "otxtType2", {"close"}},
    {SAlertInfo::ALERT_TYPE_NORMAL, noHeading, "otxtType3", {"ok"}},
};

// How messages begin that come in the system's own words; some go on with a name or a number.
constexpr std::pair<std::string_view, int> ownWords[] = {
    {"Disconnected ", 1578},
    {"Please try again.", 1579},
    {"Cannot show profile.", 1580},
    {"The network is not stable.\n\nPlease Try again later.", 1581},
    {"inbox fail", 1582},
    {"league prize fail", 1583},
    {"IOError", 1584},
    {"Oops! Unable to start.\nTry again?", 1586},
    {"Uh-oh! Unable to get in.\nTry again?", 1643},
    {"JoinChannel_Ans errorCode:", 1587},
    {"Network connection was lost.", 1593},
};

std::string inPlayersLanguage(const SAlertInfo& alert) {
    const std::string& message = alert.strMessage;
    const bool isSignedInElsewhere = alert.strType == SAlertInfo::ALERT_TYPE_ONEBTN &&
                                     message == SFacadeMessage::MAIN_ERROR_MESSAGE_DUPLICATE_CONNECT;
    if (isSignedInElsewhere) return localized(signedInElsewhereText);
    for (const auto& [words, text] : ownWords) {
        if (message.starts_with(words)) return localized(text) + message.substr(words.size());
    }
    return message;
}

}  // namespace

CAlertDialog::CAlertDialog(Task close) : m_close(std::move(close)) {
    m_oGUI.addXML(CAssetManager::getInstance().getXml("alertpopupdata"), *this);
    for (const char* id : {"ok", "close", "yes", "confirm"}) addButton(id, &SAlertInfo::oOkCallBackFunc);
    for (const char* id : {"no", cancel}) addButton(id, &SAlertInfo::oCancelCallBackFunc);

    const SAlertInfo empty{.strType = SAlertInfo::ALERT_TYPE_ONEBTN};
    setAlert(&empty);
}

void CAlertDialog::addButton(const char* id, Task SAlertInfo::* function) {
    m_oGUI.getDisplayObject(id)->name(std::string("alert-") + id);
    m_oGUI.addEvent(id, {*this, [this, function](Button&) { answer(function); }});
}

void CAlertDialog::setAlert(const SAlertInfo* alert) {
    m_alert = alert ? *alert : SAlertInfo();
    const auto look = std::ranges::find(looks, m_alert.strType, &Look::type);
    if (look == std::end(looks)) return;

    for (const auto& part : m_oGUI.getDisplayObject<Container>("oMainPopup")->children()) part->visible(false);
    show("Alert_Panel");
    const std::string heading = look->heading == ownTitle ? m_alert.strTitle : look->heading;
    heading.empty() ? show("bell") : show("title", heading == notice ? localized(noticeText) : heading);
    show(look->message, inPlayersLanguage(m_alert));
    for (const char* button : look->buttons) {
        if (button) show(button);
    }
}

void CAlertDialog::show(const char* id, std::string_view words) {
    const auto part = m_oGUI.getDisplayObject(id);
    part->visible(true);
    if (auto* const field = dynamic_cast<TextField*>(part.get())) field->text(words);
}

void CAlertDialog::answer(Task SAlertInfo::* function) {
    const Task answered = m_alert.*function;
    m_close();
    removeFromParent();
    answered();
}

void CAlertDialog::onDispose() {
    m_oGUI.dispose();
    Container::onDispose();
}

}  // namespace marovell
