#include "home/CTopUIView.h"

#include "core/CApplicationFacade.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/EventManager.h"
#include "core/SFacadeMessage.h"
#include "home/MissionBanner.h"
#include "platform/Letters.h"
#include "session/CMegaWheelManager.h"
#include "state/CMissionManager.h"
#include "state/CPromotionManager.h"
#include "state/PlayerFacts.h"
#include "state/bodies/SSpecialOfferRequest.h"
#include "state/bodies/SUserProfileRequest.h"
#include "widgets/LevelGauge.h"
#include "widgets/OpenControl.h"
#include "widgets/OwnPicture.h"
#include "widgets/Popup.h"

namespace marovell {

CTopUIView::CTopUIView() : LayoutView("topuidata"), m_iMaxGageWid(get("gauge").width()) {
    get<Container>("bottomMenu").add(m_menu);
    get<Container>("wheelBadge").add(m_spinBadge);
    loop("wheelIcon", "[F]Main_Btn_SpinTheWheel");
    get<Button>("wheel").clickSound(false);
    onTap("wheel", [this] { sendNotification(SFacadeMessage::DIALOG_SHOW_MEGAWHEEL); });
    onTap("buy", [this] { sendNotification(SFacadeMessage::DIALOG_SHOW_STOREVIEW); });
    onTap("player", [this] {
        const SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
        sendNotification(SFacadeMessage::DIALOG_SHOW_USER_PROFILE, SUserProfileRequest{app.gs_strUID()});
    });
    EventManager::GetInstance().addEventListener(CustomEvent::onChangeMegaCoin, *this, &CTopUIView::onChangeMegaCoin);
    refreshPhoto();
    showLeague();
    addPackageIcon();
    SetSpinTheWheel();
    Show();
}

void CTopUIView::showLeague() {
    const std::string honour = ownLeagueFrame();
    const bool isPlain = honour.empty();
    if (!isPlain) picture("leagueFrame", "Home_" + honour);
    show("leagueFrame", !isPlain);
    show("frame", isPlain);
    // The other place leaves room for crown and wings.
    const SControlInfo& place = *m_oGUI.getChildInfo(isPlain ? "player" : "playerInLeagueFrame");
    get("player").matrix({.a = place.look.scale, .d = place.look.scale, .tx = place.nX, .ty = place.nY});
    m_menu->SetTimeBonusRatio();
}

void CTopUIView::addPackageIcon() {
    constexpr int specialOfferLevel = 3;
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const CPromotionManager& promotions = CPromotionManager::GetInstance();
    const struct {
        bool applies;
        const char* clip;
        int offer;
    } icons[] = {
        {promotions.GetStatus(CPromotionManager::EASTERDAY), "[F]Main_Happy_Easter_Icon", 0},
        {promotions.GetStatus(CPromotionManager::PATRICK), "[F]Main_StPatricksDay_icon", 0},
        {global.gs_bGreetingPackage(), "greetingEffectIcon", SSpecialOfferRequest::TYPE_GREETING},
        {playerLevel() >= specialOfferLevel && global.gs_bSpecialPackage(), "[F]Main_SpecialOffer_Icon",
         SSpecialOfferRequest::TYPE_SPECIALOFFER},
    };
    const auto icon = std::ranges::find_if(icons, [](const auto& each) { return each.applies; });
    if (icon == std::end(icons)) return placeWheel();
    m_offer = icon->offer;
    loop("packageIcon", icon->clip);
    show("package");
    onTap("package", [this] {
        if (m_offer == 0) return sendNotification(SFacadeMessage::DIALOG_SHOW_PROMOTION_PACKAGE);
        sendNotification(SFacadeMessage::DIALOG_SHOW_SPECIALOFFER, SSpecialOfferRequest{m_offer});
    });
}

void CTopUIView::ChangeEventPackageIcon() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    if (m_offer == SSpecialOfferRequest::TYPE_GREETING) show("package", global.gs_bGreetingPackage());
    if (m_offer == SSpecialOfferRequest::TYPE_SPECIALOFFER) show("package", global.gs_bSpecialPackage());
    placeWheel();
}

// Beside the offer, or in its place while there is none.
void CTopUIView::placeWheel() {
    get("wheel").x(m_oGUI.getChildInfo(get("package").visible() ? "wheel" : "package")->nX);
}

void CTopUIView::Show() {
    setLevel();
    setTotalMoney(CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney);
}

void CTopUIView::setTotalMoney(const BigInt& money) {
    // What he has just bought may still be on its way here when it is spent on another device.
    const BigInt total = std::max(money, BigInt());
    constexpr int mostDigits = 14;
    const auto& formatter = CCurrencyFormatter::getInstance();
    write("chips", inSmallLetters(formatter.NumberEllipsisLongByString(total.toString(), mostDigits)));
}

void CTopUIView::setLevel() {
    constexpr int levelWithoutEvent = 7;
    const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    write("level", player.gs_strLevel);
    setLevelGage(levelPercent(player.gs_llLevelExp, player.gs_llMinLevelExp, player.gs_llMaxLevelExp));
    if (playerLevel() >= levelWithoutEvent) CMissionManager::getinstance().gs_bEventMission(false);
    m_menu->ShowEventBanner(false);
}

void CTopUIView::setLevelGage(int percent) {
    drawLevelGauge(get("gauge"), get("gaugeLight"), percent, m_iMaxGageWid);
    write("percent", std::to_string(percent) + "%");
}

void CTopUIView::refreshPhoto() {
    constexpr double side = 84;
    showOwnPicture(get<Container>("photo"), side);
}

// It is there until the player has bought a wheel today, and while he has spins.
void CTopUIView::SetSpinTheWheel() {
    const CMegaWheelManager& wheel = CMegaWheelManager::GetInstance();
    show("wheel", m_isMenuShown && (wheel.Count() == 0 || wheel.Coin() > 0));
    m_spinBadge->count(int(wheel.Coin()));
}

void CTopUIView::OnRefreshAnimation() {
    replayLoops();
    m_menu->replayLoops();
    SetSpinTheWheel();
}

void CTopUIView::MoveBottomMenu(bool isShown, bool slides) {
    m_isMenuShown = isShown;
    m_menu->move(isShown, slides);
    show("packageHolder", isShown);
    SetSpinTheWheel();
}

void CTopUIView::setMission(const SMissionNotice& notice) {
    if (!m_oMissionBottomUi) {
        m_oMissionBottomUi = std::make_shared<MissionBanner>();
        CApplicationFacade::getInstance().gs_oNotiLayer()->add(m_oMissionBottomUi);
    }
    m_oMissionBottomUi->tell(notice, m_isMenuShown && !Popup::find<Popup>());
}

void CTopUIView::lock(bool isLocked) {
    for (const char* id : {"player", "buy"}) openControl(get(id), !isLocked);
    m_menu->lock(isLocked);
}

void CTopUIView::onDispose() {
    if (m_oMissionBottomUi) m_oMissionBottomUi->dispose();
    LayoutView::onDispose();
}

}  // namespace marovell
