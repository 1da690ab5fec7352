/*
 * Leads the player from the facts of the device through the version check and the stored
 * credentials to an account, and from there into the game. A kept account goes straight to
 * AuthFlow; a new one passes JoinFlow first, is stored, and then goes the same way, so CMain is
 * made only after auth has succeeded. gs_bFBLogin says which of the two accounts is meant, and
 * decides which keys and social id are used; it has to be set before either request.
 * OnFacebookLogOut undoes all this and enters the flow again at a point that fits the reason.
 */
#include "startup/login/LoginFlow.h"

#include "base/CDebug.h"
#include "core/Credentials.h"
#include "core/WaitingAnimation.h"
#include "core/WebAnswer.h"
#include "display/NativeDialog.h"
#include "resources/text/LocalizedText.h"
#include "startup/CMain.h"
#include "startup/JOV.h"
#include "startup/Shortcuts.h"
#include "startup/WebPages.h"
#include "startup/login/AccountKeys.h"
#include "startup/login/CLogIn.h"
#include "startup/login/LoginPopups.h"
#include "startup/push/CLocalPushManager.h"
#include "startup/push/CPushManager.h"
#include "startup/social/CAttributionManager.h"
#include "startup/social/CFBAPIMobile.h"

namespace marovell {
namespace {

constexpr int underMaintenance = 1;     // as a service status
constexpr int unknownAccount = 786950;  // as an error code
constexpr int restricted = 90;          // as an account status, and everything above

constexpr int textOk = 189, textNotKept = 1603, textWhoPlays = 1604, textEarlier = 1605, textLatest = 1606;

Credentials& credentials() {
    return Credentials::getInstance();
}

// Which accounts the device knows, and which of them goes first.
struct LogInInfo {
    enum Priority { facebook = 1, guest, none };

    bool bFacebookInfo = facebookKeys.areAllSet();
    bool bGuestInfo = guestKeys.areAllSet();
    // Has to stay below the two flags, since members are initialised in the order of their
    // declaration. When both accounts are known, the social one wins.
    Priority iPriority = bFacebookInfo ? facebook : bGuestInfo ? guest : none;
};

LogInInfo GetLogInInfo() {
    // Making the record reads the store, so every call sees the keys as they are at that moment,
    // also right after a clear().
    return {};
}

const AccountKeys& keysInUse() {
    return global().gs_bFBLogin() ? facebookKeys : guestKeys;
}

// Who the player is in the social network; nobody while a guest signs in.
std::string socialId() {
    return global().gs_bFBLogin() ? CFBAPIMobile::getInstance().gs_oGetMyFBUserInfo().gs_strUID : "";
}

std::string socialToken() {
    return global().gs_bFBLogin() ? CFBAPIMobile::getInstance().gs_strAccessToken() : "";
}

}  // namespace

LoginFlow::LoginFlow(CLogIn& screen, LoginPopups& popups, JOV& document)
    : m_screen(screen), m_popups(popups), m_document(document) {
    m_social.onKnown = {*this, [this] { onMyInfoCallback(); }};
    m_social.onFailed = {*this, [this](const std::string& reason) { m_screen.ShowLoginButtons(reason); }};
    m_popups.onOpenAgain = {*this, [this] { StarFlow(); }};
    m_popups.onPlayAsNew = {*this, [this] { playAsNew(); }};
    credentials().notKept.add({*this, [this] { tellOfFullDisk(); }});
}

void LoginFlow::tellOfFullDisk() {
    // While the last notice is still there, further failures to store add no second one on top.
    if (!m_notice.expired()) return;
    m_notice = NativeDialog::show("", localized(textNotKept), {{"OK", localized(textOk)}}, nullptr);
}

void LoginFlow::GetSystemInfo() {
    const DeviceFacts& facts = device().facts;
    // The record is filled before any of the ways out below, because the join and auth requests
    // take their fields from it.
    app().gs_strAppVersion = facts.programVersion;
    app().gs_strOS = facts.system.empty() ? "111" : facts.system;
    app().gs_strDeviceVersion = facts.systemVersion.empty() ? "111" : facts.systemVersion;
    app().gs_strDeviceName = facts.name;
    app().gs_strDeviceModel = facts.model;
    app().gs_strDeviceLang = facts.locale;
    app().gs_strUDID = facts.id;
    if (!facts.isPhone()) return GetAppVersionCheck();

    auto& notifications = *global().gs_oLocalPushManager();
    notifications.Init();
    // On iOS the system's own permission counts, elsewhere the game's stored option. Without
    // either, the flow goes on to the version check and doesn't ask.
    const bool wantsPush = facts.isIos() ? notifications.GetAuthorisationStatus() == CLocalPushManager::AUTHORISED
                                         : global().getCookieOption("pushnotification");
    if (!wantsPush) return GetAppVersionCheck();
    // Set before the request, so that an answer given at once is already expected.
    m_bAwaitsPush = true;
    notifications.RequestAuthorisation({*this, [this] { onResPushAuthorisation(); }});
}

// The player may change his mind later, too; that is no reason to sign him in again.
void LoginFlow::onResPushAuthorisation() {
    // Reads and clears the flag in one step: the first answer passes, and any later one stops
    // here.
    if (!std::exchange(m_bAwaitsPush, false)) return;
    global().gs_oPushManager()->Init({*this, [this](bool succeeded) { CallbackAppVersionCheck(succeeded); }});
}

void LoginFlow::GetAppVersionCheck() {
    global().GetAppVersionCheck({*this, [this](bool succeeded) { CallbackAppVersionCheck(succeeded); }});
}

void LoginFlow::CallbackAppVersionCheck(bool succeeded) {
    // The order matters. Maintenance is told even when the check failed, and the versions are
    // compared only after a success. A minimum of 12 stops version 11, while version 12 goes on.
    if (app().gs_iServiceStatus == underMaintenance) {
        m_popups.MaintenanceDlgCallback();
    } else if (!succeeded) {
        debug("ERROR", "CallbackAppVersionCheck PHP failed");
        m_popups.showMaintenanceError();
    } else if (app().gs_nMinAppVersionNum > app().gs_nAppVersion()) {
        m_popups.showVersionUpdate();
    } else {
        StarFlow();
    }
}

void LoginFlow::StarFlow() {
    // Credentials opened earlier in this run stay in use, so a sign-in after a sign-out doesn't
    // read them again.
    if (credentials().areOpen()) return signInAsKnown();
    credentials().open({*this, [this] { onCredentialsRead(); }});
}

void LoginFlow::onCredentialsRead() {
    // The callback comes after a failure too, so the state is asked once more. The popup is told
    // whether they are locked.
    if (!credentials().areOpen()) return m_popups.showClosedAccount(credentials().areLocked());
    if (!credentials().isEarlierBack()) return signInAsKnown();
    const auto decide = [this](int button) {
        // Button 0 is "Earlier", by its place in the list below. The choice has to be settled
        // before signInAsKnown, which looks at the stored keys.
        credentials().decide(button == 0);
        signInAsKnown();
    };
    NativeDialog::show("", localized(textWhoPlays),
                       {{"Earlier", localized(textEarlier), NativeDialog::Answer::tap},
                        {"Latest", localized(textLatest), NativeDialog::Answer::tap}},
                       {*this, decide});
}

void LoginFlow::playAsNew() {
    credentials().beginAnew();
    // No sign-in follows by itself; the player picks an account with the buttons.
    m_screen.ShowLoginButtons("the account can't be opened");
}

void LoginFlow::signInAsKnown() {
    switch (GetLogInInfo().iPriority) {
        case LogInInfo::facebook:
            // The social network has to say who is signed in before the kept keys can be compared
            // with him. A guest needs no such step.
            return OnFacebookClick();
        case LogInInfo::guest:
            return signInAsGuest();
        case LogInInfo::none:
            return m_screen.ShowLoginButtons("no account is known");
    }
}

void LoginFlow::signInAsGuest() {
    global().gs_bFBLogin(false);
    // Doesn't check the keys; each caller has made sure that the guest's are all set.
    guestKeys.use();
    AuthFlow();
}

void LoginFlow::OnGuestClick() {
    debug("LOG1", "OnGuestClick");
    m_screen.playFreeLoading();
    // A known guest is used again. Joining would ask the server for a new guest account.
    if (GetLogInInfo().bGuestInfo) return signInAsGuest();
    global().gs_bFBLogin(false);
    JoinFlow();
}

void LoginFlow::OnFacebookClick() {
    debug("LOG1", "OnFacebookClick");
    // Set before the network is asked, because socialId() stays empty without it and the kept keys
    // would never match.
    global().gs_bFBLogin(true);
    m_screen.playFreeLoading();
    m_social.start();
}

// A phone goes by the keys that it has kept, when they are this player's.
void LoginFlow::onMyInfoCallback() {
    debug("LOG1", "onMyInfoCallback");
    if (!global().gs_bMobileDevice()) return WebFacebookInitCompleteCallback();
    const bool isKnown =
        GetLogInInfo().bFacebookInfo && global().getCookietoString(facebookKeys.socialId) == socialId();
    if (!isKnown) return JoinFlow();
    facebookKeys.use();
    AuthFlow();
}

// Any other device joins each time.
void LoginFlow::WebFacebookInitCompleteCallback() {
    debug("LOG1", "WebFacebookInitCompleteCallback:");
    JoinFlow();
}

void LoginFlow::JoinFlow() {
    // For a guest both values are empty, which makes this a request for a guest account.
    m_joinLoader.load(WebPages::join(socialId(), socialToken()),
                      {*this, [this](const HttpAnswer& answer) { OnJoinInfoCallback(answer); }});
}

void LoginFlow::OnJoinInfoCallback(const HttpAnswer& answer) {
    // When nothing arrived the buttons come back for another try; an answer that refuses leads to
    // the error popup below.
    if (!answer.arrived()) return m_screen.ShowLoginButtons("joinMobile.php: " + answer.error);
    debug("LOG7", "OnJoinInfoCallback :", WebPages::withoutSecrets(answer.body));
    const WebAnswer joined(answer.body);
    if (!joined.succeeded()) {
        debug("ERROR", "OnJoinInfoCallback fail", joined.text("errorMsg"));
        return m_popups.showMaintenanceError();
    }
    app().gs_strUID(joined.text("uid"));
    app().gs_iAccountSite = joined.integer("accountSite");
    app().gs_strpHurnAccessToken = joined.text("pHurnAccessToken");
    app().gs_strUDID = joined.text("udid");
    // Comes before keepAccount, so that it can't wipe keys that were just stored.
    if (joined.integer("isFBSwitched") != 0) guestKeys.clear();
    // Stored before auth is tried, so if that fails the next sign-in can use this account without
    // joining again.
    keepAccount();
    credentials().claim();
    AuthFlow();
    CAttributionManager::GetInstance().LinkIdentity(app().gs_strUID(), socialId().empty() ? "guest" : socialId());
}

void LoginFlow::keepAccount() const {
    const AccountKeys& keys = keysInUse();
    global().setCookietoString(keys.uid, app().gs_strUID());
    global().setCookietoString(keys.token, app().gs_strpHurnAccessToken);
    // guestKeys has no names for the two social values, so there is nothing to store them under.
    if (!global().gs_bFBLogin()) return;
    global().setCookietoString(keys.socialId, socialId());
    global().setCookietoString(keys.socialToken, socialToken());
}

void LoginFlow::AuthFlow() {
    // The account is read from the app record, so use() or a join must have put it there.
    m_authLoader.load(WebPages::auth(app().gs_strPushDeviceToken),
                      {*this, [this](const HttpAnswer& answer) { OnAuthInfoCallback(answer); }});
}

void LoginFlow::OnAuthInfoCallback(const HttpAnswer& answer) {
    debug("LOG7", "OnAuthInfoCallback :", answer.arrived() ? WebPages::withoutSecrets(answer.body) : answer.error);
    const WebAnswer admitted(answer.body);
    if (!admitted.succeeded()) {
        debug("ERROR", "OnAuthInfoCallback fail ", admitted.text("errorMsg"));
        const bool isUnknown = admitted.integer("errorCode") == unknownAccount;
        // Only for an unknown account is forget() called. If it returns true, the flow starts over
        // with what is stored then.
        if (isUnknown && credentials().forget()) return StarFlow();
        // Otherwise the keys go, or each later sign-in would offer the server the same unknown
        // account.
        if (isUnknown) keysInUse().clear();
        return m_popups.showMaintenanceError();
    }
    // 89 passes and 90 is stopped, before anything from the answer is taken into the record.
    if (admitted.integer("accountStatus") >= restricted) return m_popups.showRestirictionPopup();

    app().gs_strUID(admitted.text("uid"));
    app().gs_iAccountSite = admitted.integer("accountSite");
    app().gs_strpHurnAccessToken = admitted.text("pHurnAccessToken");
    app().gs_strhurnAccessToken = admitted.text("hurnAccessToken");
    app().gs_strUDID = admitted.text("udid");
    app().gs_nWebAccessKey = admitted.number("webAccessKey");
    credentials().claim();
    StartHome();
}

void LoginFlow::StartHome() {
    debug("LOG1", "StartHome In");
    m_oMain = std::make_shared<CMain>(m_document, m_screen);
    m_oMain->OnInit();
    // The spinner turns until OnInit has returned; purchases left open are looked at once the game
    // exists.
    m_screen.stopFreeLoading();
    m_pendingPurchases.InappPendingProcess();
}

void LoginFlow::OnFacebookLogOut(bool logOutButtonClicked) {
    WaitingAnimation::leaveScreen();
    // The sign-in, join and auth are all cancelled before the game is disposed, so that a late
    // answer can't start another one during the sign-out.
    m_social.cancel();
    CFBAPIMobile::getInstance().gs_strAccessToken("");
    m_joinLoader.cancel();
    m_authLoader.cancel();
    m_document.AddChild();
    // m_oMain is already null while dispose runs, so a call that comes back here finds nothing to
    // dispose twice. The local pointer keeps the game alive until dispose returns.
    if (const auto main = std::exchange(m_oMain, nullptr)) main->dispose();
    global().gs_bErrorGotoLoginScene(false);
    global().gs_bErrorDuplicatedLogin(false);

    // Without a click the player is signed in again with what is kept. A click with gs_bLogout set
    // signs out and shows the buttons; without it, the click changes from the social account to
    // the guest or the other way round.
    if (!logOutButtonClicked) {
        StarFlow();
    } else if (global().gs_bLogout()) {
        // Reset at once, or the next change of account would be taken for a sign-out.
        global().gs_bLogout(false);
        m_social.logOut();
        facebookKeys.clear();
        m_screen.ShowLoginButtons("signed out");
    } else if (global().gs_bFBLogin()) {
        leaveFacebook();
    } else {
        OnFacebookClick();
    }
}

// The player goes on as a guest.
void LoginFlow::leaveFacebook() {
    m_social.logOut();
    // As the social account goes first, keys left here would bring it back at the next start in
    // place of the guest.
    facebookKeys.clear();
    if (GetLogInInfo().bGuestInfo) {
        signInAsGuest();
    } else {
        m_screen.ShowLoginButtons("no guest is known");
    }
}

}  // namespace marovell
