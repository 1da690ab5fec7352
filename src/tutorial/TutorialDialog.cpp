/*
 * Turns a step number into a hostess popup and follows the player's touches from there to the next
 * popup, a mission, a game or the end. The popups go through open(), which first hides what was
 * there, so there is one at a time. A tile is lifted only after open(), because it hangs in the
 * popup that m_popup holds, and putBack() returns it before that popup closes. m_lifted and
 * m_placeAtHome remember which tile is away and where it stood. complete() reports the result and
 * disposes the dialog, and that hides whatever is left.
 */
#include "tutorial/TutorialDialog.h"

#include "core/EventManager.h"
#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "session/proxies/CLobbyChangeMsgProxy.h"
#include "state/PlayerFacts.h"
#include "state/TutorialStatus.h"
#include "state/bodies/EventMissionFace.h"
#include "state/bodies/STutorialReport.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

namespace {

using Status = CTutorialInfoManager;

constexpr std::string_view bulbs = "[F]Tutorial_box_bulb_M";
// In the tile's own coordinates, as the glow becomes a child of the tile and shrinks with it: at
// Rio's scale of 0.83 it sits at about (146, 178) from the tile's corner.
constexpr Point middleOfTile{176, 215};
constexpr double frontCityScale = 0.83;

// Asks whether the player really wants to do without the tutorial.
class CTutorialAlert : public Popup {
public:
    CTutorialAlert(const Task& onClickGoBack, const Task& onClickLeave) : Popup("tutorialleave") {
        constexpr int ifYouLeave = 123, missTicket = 124;
        write("text", localized(ifYouLeave) + ",\n" + localized(missTicket) + ".");
        // Both tasks are copied into the handlers, since the arguments are temporaries of
        // askToLeave(). The handlers don't close the alert themselves: either way leads to
        // TutorialDialog::Hide(), which does.
        onTap("goBack", [onClickGoBack] { onClickGoBack(); });
        onTap("leave", [onClickLeave] { onClickLeave(); });
    }
};

}  // namespace

// Either tile may be null. lift() and light() then do nothing with it, and the popup appears
// without a tile.
TutorialDialog::TutorialDialog(IHomeTiles& home)
    : m_home(home), m_freeBet{home.GetFreebetObject()}, m_rio{home.GetRTObject("BlackJack_Main_Round_Rio")} {
    EventManager& events = EventManager::GetInstance();
    events.addEventListener(CustomEvent::OnClose_EventMissionView, *this, &TutorialDialog::onMissionClosed);
    events.addEventListener(CustomEvent::OnClick_Freebet, *this, &TutorialDialog::onTileTapped);
    events.addEventListener(CustomEvent::OnClick_RTM, *this, &TutorialDialog::onTileTapped);
}

// A step of the table's notices matches none of these and leaves the present popup as it is, since
// only open() hides it.
void TutorialDialog::ShowPopup(int step, const std::string& city) {
    if (step == STEP_FREEBET) pointAtFreeBet();
    if (step == STEP_RTM) pointAtRio();
    if (step == STEP_RTM_START) offer(city);
    if (step == STEP_REWARD) reward();
}

void TutorialDialog::Hide() {
    // First, while the tile is still a child of an open popup; closing the popup before this would
    // leave the tile in a closed one.
    putBack();
    // Found by its type, because askToLeave() keeps no pointer to it.
    if (const auto alert = Popup::find<CTutorialAlert>()) alert->close();
    // m_popup is emptied before the close, so nothing that runs during it can find the old popup
    // here.
    if (const auto popup = std::exchange(m_popup, nullptr)) popup->close();
}

HostessPopup& TutorialDialog::open(const std::string& layout, std::string_view lamps, const std::string& text) {
    // Also brings the last tile home. When free bet leads on to Rio, free bet is returned here
    // before lift() overwrites m_lifted and m_placeAtHome with Rio's.
    Hide();
    m_popup = Popup::open<HostessPopup>(layout, lamps, text);
    return *m_popup;
}

void TutorialDialog::pointAtFreeBet() {
    constexpr int welcome = 113, betAsYouLike = 114;
    open("tutorialfreebet", bulbs, localized(welcome) + "\n" + localized(betAsYouLike) + ".")
        .onBoxTouch(TouchPhase::ended, {*this, [this] { pointAtRio(); }});
    // After open(), whose Hide() would send the tile straight back, and whose popup is needed to
    // hold it.
    lift(m_freeBet);
}

void TutorialDialog::pointAtRio() {
    const auto showMission = [this] {
        Hide();
        // From this level on no mission is shown, so no closing of one would light the tiles; they
        // are lit at once. Below it, onMissionClosed() does that later.
        if (playerLevel() >= EventMissionFace::LEVEL) return lightTiles(true);
        sendNotification(SFacadeMessage::DIALOG_SHOW_EVENTMISSION, int{EventMissionFace::EVENTMISSION_ALERT});
    };
    constexpr int theseAreTournaments = 115, finishWithMost = 116, tourBegins = 117;
    HostessPopup& popup =
        open("tutorialrio", bulbs, localized(theseAreTournaments) + "\n" + localized(finishWithMost) + ".");
    popup.write("hint", localized(tourBegins) + "!");
    popup.onBoxTouch(TouchPhase::ended, {*this, showMission});
    lift(m_rio);
}

void TutorialDialog::offer(const std::string& city) {
    constexpr int hello = 118, seatIsWaiting = 119, playWithMe = 120, itIsFree = 121, everyStep = 122;
    HostessPopup& popup = open("tutorialoffer", bulbs,
                               localized(hello) + ", " + localized(seatIsWaiting) + "\n" + localized(playWithMe) +
                                   "\n" + localized(itIsFree) + ". " + localized(everyStep) + "!");
    popup.onTap("accept", [this] { onTouchGoAhead(); });
    // The city is captured by value, as the button is tapped long after this call has returned.
    popup.onTap("decline", [this, city] { askToLeave(city); });
    lift(m_rio);
}

void TutorialDialog::reward() {
    constexpr int thankYou = 148, ticketToFinal = 149;
    HostessPopup& popup = open("tutorialreward", "Blackjack_Tutorial_Effect_Box_B",
                               localized(thankYou) + ".\n\n" + localized(ticketToFinal) + ".");
    // Waits until the popup has opened before asking for the assets.
    popup.opened = {*this, [] { CLobbyChangeMsgProxy::askForAssets(); }};
    // Takes the start of a touch, where the pointing popups wait for its end.
    popup.onBoxTouch(TouchPhase::began, {*this, [this] { onTouchReward(); }});
}

// Reached from the offer and from the alert. The dialog isn't disposed here, so the same one can
// show the reward after the game.
void TutorialDialog::onTouchGoAhead() {
    Hide();
    tutorialStatus(Status::TUTORIAL_STATUS_PROGRESS);
    sendNotification(SFacadeMessage::TYPE_EVENT_TUTORIAL_LOBBY_START);
    // Without the check, which could offer the tutorial once more instead of opening the city.
    m_home.onEnterGame("1", false);
}

void TutorialDialog::askToLeave(const std::string& city) {
    // With city "3", the refusal is reported and then lobby "3" opens. With an empty city, the
    // tutorial just ends and the player stays on the home screen.
    const auto leave = [this, city] {
        complete(Status::TUTORIAL_STATUS_COMPLETE_ERROR);
        if (!city.empty()) m_home.onEnterGame(city, false);
    };
    // Only the tile goes home. The offer stays open in m_popup until one of the alert's buttons
    // leads to Hide().
    putBack();
    Popup::open<CTutorialAlert>(Task{*this, [this] { onTouchGoAhead(); }}, Task{*this, leave});
}

void TutorialDialog::onTouchReward() {
    // Read before complete(), which overwrites the status. Anything but RESULT means that the game
    // wasn't played to its end, and is reported as an error, though the ticket dialog is shown in
    // both cases.
    const bool hasFinished = tutorialStatus() == Status::TUTORIAL_STATUS_RESULT;
    complete(hasFinished ? Status::TUTORIAL_STATUS_COMPLETE : Status::TUTORIAL_STATUS_COMPLETE_ERROR);
    sendNotification(SFacadeMessage::DIALOG_SHOW_TICKET_AQUIRED);
    if (CJovModel* const model = CJovModel::current()) model->OnGetItemInfoListReq();
}

// The report tells a finished tutorial from a broken-off one, but the stored status becomes
// COMPLETE either way. Disposing comes last, as it hides the popups and puts out the glows.
void TutorialDialog::complete(int reported) {
    sendNotification(SFacadeMessage::TYPE_EVENT_TUTORIAL_COMPLETE,
                     STutorialReport{std::string(Status::TUTORIAL_TYPE_BLACKJACK), reported});
    tutorialStatus(Status::TUTORIAL_STATUS_COMPLETE);
    dispose();
}

// Free bet stays where it is. Rio comes to the front, wherever the row of cities is.
void TutorialDialog::lift(Tile& tile) {
    if (!tile.node) return;
    Node& node = *tile.node;
    m_lifted = &tile;
    // Taken before the position is changed below, for putBack().
    m_placeAtHome = {node.x(), node.y()};
    if (&tile == &m_rio) {
        // Must be off before the matrix and alpha are set, or the row would go on giving the city
        // the size, light and height of its place.
        m_home.SetAutoScale(false);
        node.matrix({frontCityScale, 0, 0, frontCityScale, 0, 0});
        node.x(0);
        node.y(0);
        node.alpha(1);
    }
    m_popup->get<Container>("lifted").add(tile.node);
    light(tile, true);
}

void TutorialDialog::putBack() {
    // Emptied at once, so a second call, such as Hide() from open() and later from onDispose(),
    // does nothing. The node can't be null here, as lift() sets m_lifted only for a tile that has
    // one.
    Tile* const tile = std::exchange(m_lifted, nullptr);
    if (!tile || tile->node->disposed()) return;
    light(*tile, false);
    // Only the position is restored. Rio's scale and alpha are left to the row, which sets them
    // again once auto scale is back on.
    tile->node->x(m_placeAtHome.x);
    tile->node->y(m_placeAtHome.y);
    tile == &m_rio ? m_home.ReturnRTObject(tile->node) : m_home.ReturnFreeBetObject(tile->node);
    // After the return, since auto scale mustn't be on while a city is borrowed.
    m_home.SetAutoScale(true);
}

void TutorialDialog::light(Tile& tile, bool on) {
    // The old glow goes first in any case, so lighting a tile twice doesn't stack two, and
    // switching off needs nothing more.
    if (const auto old = std::exchange(tile.glow, nullptr)) old->dispose();
    auto* const holder = dynamic_cast<Container*>(tile.node.get());
    if (!on || !holder) return;
    tile.glow = std::make_shared<CClipEffect>();
    // The first clip is set to loop, so the glow goes on until it is disposed.
    tile.glow->setEffect("[F]Tutorial_main_light", {}, true);
    tile.glow->x(middleOfTile.x);
    tile.glow->y(middleOfTile.y);
    // Otherwise the glow, a child of the tile, could take the touches that are meant for it.
    tile.glow->touchable(false);
    holder->add(tile.glow);
    // To the bottom of the children, behind the tile's own picture.
    holder->move(*tile.glow, 0);
    tile.glow->OnPlayEffect();
}

void TutorialDialog::onMissionClosed(const CustomEvent&) {
    lightTiles(true);
}

void TutorialDialog::onTileTapped(const CustomEvent&) {
    lightTiles(false);
}

// Only the first mission that is closed lights them, and none after a tile was tapped.
void TutorialDialog::lightTiles(bool on) {
    EventManager::GetInstance().removeEventListener(CustomEvent::OnClose_EventMissionView, *this,
                                                    &TutorialDialog::onMissionClosed);
    for (Tile* tile : {&m_freeBet, &m_rio}) light(*tile, on);
}

void TutorialDialog::onDispose() {
    Hide();
    // The tiles belong to the home screen and outlive the dialog, so their glows have to be taken
    // off them.
    lightTiles(false);
}

}  // namespace marovell
