#include "dialogs/profile/CProfilePopupView.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "dialogs/profile/ProfilePictures.h"
#include "resources/text/LocalizedText.h"
#include "state/CPaymentManager.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {
namespace {

constexpr std::string_view lineUnderBonus = "BlackJack_Popup_Result_Line";

std::string avatarBoughtText() {
    constexpr int avatar = 49, purchased = 57, thankYou = 58;
    return exclaimed(localized(avatar) + localized(purchased)) + " " + exclaimed(localized(thankYou));
}

void tellOfAvatarChange() {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::TYPE_EVENT_AVATARCHANGE);
}

}  // namespace

CProfilePopupView::CProfilePopupView()
    : Popup("profilepopupdata"),
      m_lineLight(std::make_shared<CClipEffect>(Task{*this, [this] { show(lineUnderBonus); }})) {
    constexpr int question = 56, buyWord = 168;
    write("question", localized(question) + "?");
    write("buyAvatar", localized(buyWord) + "\n10K");
    onTap("buyAvatar", [this] { buy(); });
    onTap("connect", [this] { sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, true); });
    onTap("closeThanks", [this] { close(); });

    m_lineLight->setEffect("Line_light_blue");
    get<Container>("lineLight").add(m_lineLight);
    loop("medalLight", "[F]FaceBookSignIn_IconLight_re");
    loop("titleLight", "facebooksignin_titlelight");
    for (const char* id : {"avatarLight", "signInLight"}) loop(id, "Back_one_re");
}

void CProfilePopupView::OnRefresh(const SProfilePopupRequest& request) {
    m_product = request.info;
    get<Button>("buyAvatar").enabled(true);
    if (m_product) write("oBuyMoneytxt", avatarPriceText(*m_product));
    show("oAvatarBuyMc", request.iType == SProfilePopupRequest::AVATABUY);
    show("oFacebookSigninMc", request.iType == SProfilePopupRequest::FACEBOOKSINGIN);
    show("oThankforMc", request.iType == SProfilePopupRequest::ITEMPURCHASED);
    show("close", request.iType != SProfilePopupRequest::ITEMPURCHASED);
    if (request.iType == SProfilePopupRequest::AVATABUY) showAvatar(request.iAvatarid);
    if (request.iType == SProfilePopupRequest::FACEBOOKSINGIN) showSignIn();
}

void CProfilePopupView::showAvatar(int avatar) {
    constexpr double side = 120;
    showAvatarIn(get<Container>("oPhotoContainer"), side, avatar);
}

void CProfilePopupView::showSignIn() {
    show(lineUnderBonus, false);
    m_lineLight->OnPlayEffect();
}

void CProfilePopupView::buy() {
    if (!m_product) return;
    get<Button>("buyAvatar").enabled(false);  // until the answer closes it: a second purchase would fail
    const std::string& token = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strhurnAccessToken;
    CPaymentManager::getInstance().sendAvartaShop(
        m_product->strProductName, token, Awaited<void(int)>::atAnyTime(World::current().untilItsEnd(), onPurchase));
}

// The popup may have been closed meanwhile.
void CProfilePopupView::onPurchase(int errorCode) {
    constexpr int failed = 1585;
    CApplicationFacade::getInstance().sendNotification(
        SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
        SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_CLOSE,
                   .strTitle = "Go to the home",
                   .strMessage = errorCode == 0 ? avatarBoughtText() : localized(failed),
                   .oOkCallBackFunc = {CGlobalInfo::getInstance(), tellOfAvatarChange}});
    if (const auto popup = find<CProfilePopupView>()) popup->close();
}

}  // namespace marovell
