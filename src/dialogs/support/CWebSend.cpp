/*
 * Sends the support form to the web server and handles the one answer to it. send keeps the
 * waiting hold and the callback as members because the answer comes later, in OnComplete, which
 * lets go of the hold and tells the outcome. The callback runs only after a success.
 */
#include "dialogs/support/CWebSend.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/WebAnswer.h"
#include "core/records/SAlertInfo.h"
#include "resources/text/LocalizedText.h"
#include "startup/WebPages.h"

namespace marovell {

void CWebSend::send(const std::string& strEmail, const std::string& strCategory, const std::string& strContext,
                    Task oSuccCallBack) {
    m_waiting = WaitingAnimation::hold();
    m_fAccepted = std::move(oSuccCallBack);
    const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    const SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    const Fields form = {{"fbid", player.gs_strFbid}, {"uid", app.gs_strUID()},
                         {"name", player.gs_strName}, {"email", strEmail},
                         {"category", strCategory},   {"hurnAccessToken", app.gs_strhurnAccessToken},
                         {"context", strContext},     {"clientInfo", ""}};
    m_loader.load({.method = "POST", .url = WebPages::onServer("/jov/zenDesk/sendSupport.php"), .form = form},
                  {*this, [this](const HttpAnswer& answer) { OnComplete(answer); }});
}

void CWebSend::OnComplete(const HttpAnswer& answer) {
    constexpr int submitted = 13, weWillAnswer = 14, thankYou = 15;
    // Let go before any of the ways out below, so that none of them leaves the overlay standing.
    m_waiting.reset();
    if (!answer.ok()) return tell("IOError");
    const WebAnswer reply(answer.body);
    if (!reply.isJson() || reply.isNull()) return;
    if (!reply.succeeded()) return tell(reply.text("errorMsg"));
    tell(localized(submitted) + "\n" + localized(weWillAnswer) + "\n" + localized(thankYou) + ".");
    // Comes last because it may close the form that owns this sender; no member should be touched
    // after it.
    m_fAccepted();
}

void CWebSend::tell(const std::string& message) {
    CApplicationFacade::getInstance().sendNotification(
        SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
        SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_ONEBTN, .strTitle = message, .strMessage = message});
}

}  // namespace marovell
