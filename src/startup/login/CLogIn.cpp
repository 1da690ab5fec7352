/*
 * Puts up the sign-in screen and changes it between its buttons and its spinner. The constructor
 * sets up services, handlers and the background; startLogin adds the rest once there is a network,
 * then hands over to m_flow. The flow steers the screen back through ShowLoginButtons,
 * playFreeLoading and stopFreeLoading. The buttons exist only after onCreateLoginData, so the
 * first two must not be called earlier.
 */
#include "startup/login/CLogIn.h"

#include <cmath>

#include "base/CDebug.h"
#include "core/CCompositClassManager.h"
#include "core/Constants.h"
#include "display/motion/Ticker.h"
#include "resources/download/CFileLoaderManager.h"
#include "resources/text/LocalizedText.h"
#include "startup/CLoad.h"
#include "startup/CNativeAlertWindow.h"
#include "startup/JOV.h"
#include "startup/Shortcuts.h"
#include "startup/login/Caption.h"
#include "startup/social/CAttributionManager.h"
#include "startup/social/CFBAPI.h"
#include "startup/social/CFBAPIMobile.h"

namespace marovell {
namespace {

constexpr double buttonTop = 529;
constexpr double spinnerWidth = 51, spinnerHeight = 50;
// Half the height, 25, is taken off and 30 added, so the top edge lies 5 below the middle of the
// stage and the spinner's own middle 30 below it.
constexpr double spinnerTop = Constants::STAGE_HEIGHT / 2 - spinnerHeight / 2 + 30;
constexpr Color lavender = 0xC9C4F0;

// What a game on a device has, and one in a web page gets from the page.
void onOnlyMobile() {
    CFBAPI::init(CFBAPIMobile::getInstance());
    CCompositClassManager& services = CCompositClassManager::getInterface();
    services.gs_oNaitiveAlertWindow(std::make_shared<CNativeAlertWindow>());
    services.gs_oFileLoader(std::make_shared<CFileLoaderManager>());
}

}  // namespace

// m_popups is declared before m_flow and has to stay so, because the flow's constructor already
// sets handlers on it.
CLogIn::CLogIn(JOV& parent, const CLoad& load) : m_oLoad(load), m_popups(*this, load), m_flow(*this, m_popups, parent) {
    onOnlyMobile();
    CGlobalInfo::getInstance().gs_bIsGoViral(socialNetwork().supported());
    CAttributionManager::GetInstance().Create();

    // This error comes before the screen is filled, so a retry runs startLogin from its beginning.
    // The handler below repeats the version check alone, with the buttons and the spinner already
    // there.
    m_popups.OnNetworkErrorHandler = {*this, [this] { startLogin(); }};
    m_popups.OnOkBtnErrorClick = {*this, [this] { m_flow.GetAppVersionCheck(); }};
    add(std::make_shared<Image>(load.gs_oLoginBackImage()));
}

void CLogIn::startLogin() {
    // Has to come before onCreateLoginData, which adds a new set of buttons, lines and a spinner
    // each time it is called.
    if (!networkInfo()) return m_popups.showNetworkError();
    onCreateLoginData();
    playFreeLoading();
    m_flow.GetSystemInfo();
}

bool CLogIn::networkInfo() const {
    // Anything but a phone counts as connected without being asked. On a phone, every kind other
    // than wifi and mobile counts as no network.
    if (!device().facts.isPhone()) return true;
    const NetworkKind kind = device().network();
    return kind == NetworkKind::wifi || kind == NetworkKind::mobile;
}

void CLogIn::onCreateLoginData() {
    m_oFacebookBtn = addButton(m_oLoad.gs_oFacebookBtnImage(), m_oLoad.gs_oFacebookBtn2Image(), 614);
    m_oFacebookBtn->name("sign-in-button");
    m_oFacebookBtn->triggered().add({*this, [this](Button&) { m_flow.OnFacebookClick(); }});
    addCaption(*m_oFacebookBtn, {.text = 174, .size = 34, .outline = 0x08205C, .offCentre = {12, 15}});

    m_oGuestBtn = addButton(m_oLoad.gs_oGuestBtnImage(), nullptr, 383);
    m_oGuestBtn->name("guest-button");
    m_oGuestBtn->triggered().add({*this, [this](Button&) { m_flow.OnGuestClick(); }});
    addCaption(*m_oGuestBtn, {.text = 183, .size = 34, .outline = 0x06391A, .offCentre = {0, 15}});

    constexpr int adultsOnly = 1553;
    addLine(localized(adultsOnly), {130, 699, 1074, 40}, 30, HorizontalAlign::center);
    addLine("Ver. " + device().facts.programVersion, {1204, 720, 120, 26}, 16, HorizontalAlign::right);

    const bool isPhone = device().facts.isPhone();
    if (isPhone) device().keepAwake(true);
    // LoginFlow::onMyInfoCallback reads this to decide whether kept keys may be used or the player
    // has to join each time.
    CGlobalInfo::getInstance().gs_bMobileDevice(isPhone);
    CreateFreeLoading();
}

std::shared_ptr<Button> CLogIn::addButton(const TexturePtr& up, const TexturePtr& down, double x) {
    const auto button = std::make_shared<Button>(up, down);
    button->x(x);
    button->y(buttonTop);
    add(button);
    return button;
}

void CLogIn::addLine(std::string_view text, const Rect& box, double size, HorizontalAlign align) {
    const auto line = std::make_shared<TextField>(box.width, box.height, text, "nanumgothic", size, lavender);
    line->horizontalAlign(align);
    line->verticalAlign(VerticalAlign::top);
    line->x(box.x);
    line->y(box.y);
    add(line);
}

void CLogIn::CreateFreeLoading() {
    std::vector<TexturePtr> frames;
    if (const TexturePtr strip = m_oLoad.gs_oFreeLoadingImage()) {
        // Cuts whole frames only: a strip 160 wide gives frames at 0, 51 and 102, and the last 7
        // columns are left out. Without a strip the clip is made with no frames, so the code that
        // shows and hides it still has an object to work on.
        for (double x = 0; x + spinnerWidth <= strip->width(); x += spinnerWidth) {
            frames.push_back(strip->part({x, 0, spinnerWidth, spinnerHeight}));
        }
    }
    m_spinner = std::make_shared<FrameClip>(frames, 24);
    m_spinner->name("spinner");
    // With an even stage width, the odd 51 leaves half a pixel, which rounding takes away.
    m_spinner->x(std::round((Constants::STAGE_WIDTH - spinnerWidth) / 2));
    m_spinner->y(spinnerTop);
    add(m_spinner);
    Ticker::current().add(*m_spinner);
}

void CLogIn::ShowLoginButtons(std::string_view reason) {
    debug("LOG1", "ShowLoginButtons: ", reason);
    stopFreeLoading();
    m_oFacebookBtn->visible(true);
    m_oGuestBtn->visible(true);
}

void CLogIn::playFreeLoading() {
    // The buttons go while a sign-in runs, so the player can't choose a second account in the
    // middle of it.
    m_oFacebookBtn->visible(false);
    m_oGuestBtn->visible(false);
    m_spinner->visible(true);
    m_spinner->play();
}

void CLogIn::stopFreeLoading() {
    // Unlike the buttons, the spinner may still be missing here, when nothing has been created
    // yet.
    if (!m_spinner) return;
    m_spinner->visible(false);
    m_spinner->pause();
}

}  // namespace marovell
