/*
 * Shows the first round and the final of a city as two cards and joins the player to either.
 * refresh stores the two channels, from which prices, locks, the arrow and the joins are looked
 * up, so it has to run before the other calls. A ticket for the final shifts the way in from the
 * first card to the second. Without one, a tap on the final asks for a purchase and doesn't start
 * a game.
 */
#include "lobby/RoundCards.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "lobby/CCityView.h"
#include "lobby/Entrances.h"
#include "lobby/LobbyPanel.h"
#include "platform/Letters.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "state/CChannelListManager.h"
#include "state/CInventoryManager.h"
#include "state/CPaymentManager.h"
#include "state/PlayerFacts.h"
#include "state/TutorialStatus.h"
#include "widgets/Affording.h"
#include "widgets/CPendantView.h"
#include "widgets/SaleMarks.h"
#include "widgets/ShareBox.h"

namespace marovell {
namespace {

const SChannelPreset& presetOf(int channel) {
    return CChannelListManager::gs_oHashChannelInfo().at(channel);
}

std::string shortAmount(std::int64_t amount) {
    return CCurrencyFormatter::getInstance().NumberEllipsisByString(std::to_string(amount));
}

std::string buyInOf(int channel) {
    return inSmallLetters(shortAmount(presetOf(channel).obuyinMoney));
}

// May be null: then ticketPriceOf gives an empty text and joinFinal does nothing.
const SPaymentInfo* ticketOnSale(int channel) {
    return CPaymentManager::getInstance().GetTicketInfo(presetOf(channel).strproductcode);
}

std::string ticketPriceOf(int channel) {
    const SPaymentInfo* const ticket = ticketOnSale(channel);
    return ticket ? ticket->price() : "";
}

}  // namespace

RoundCards::RoundCards(LobbyPanel& panel)
    : LayoutView("roundcards"),
      m_panel(panel),
      m_share(ShareBox::in(*this, "share", SDefine::FEED_COOKIE_RTM_START, ShareBox::Stores::atEachTap)),
      m_pendant(std::make_shared<CPendantView>(CPendantView::STATE_LOBBY)) {
    constexpr int secondText = 332, prizeText = 77, ticketText = 76, colon = 1608;
    const std::string firstPrize = prizeCaption(1);
    for (const std::string card : {"first", "final"}) {
        write(card + "PrizeCaption", firstPrize);
        write(card + "SecondPrize", "+" + localized(secondText) + " " + localized(prizeText));
        loop(card + "Glow", "lobbyjoineffect");
        soundsLikeJoining(get<Button>(card + "Join"));
    }
    write("ticketNote", firstPrize + localized(colon) + localized(ticketText));
    onTap("firstJoin", [this] { joinFirstRound(); });
    onTap("finalJoin", [this] { joinFinal(); });
    loop("sky", "lobbyfireworks");
    loop("arrow", "tutorialArrawLeft");
    setSaleIcon(*this, "ticketSale", &SaleMarks::onTicket);
    get<Container>("pendant").add(m_pendant);
}

void RoundCards::refresh(const SLobbyData& data, bool isRepeat) {
    constexpr double farLeft = -449;
    // isRepeat compares only the game, so the channel is checked too, before it is overwritten.
    const bool keepsCity = isRepeat && m_first == data.iChannelCode;
    m_first = data.iChannelCode;
    m_final = data.iChannelCode2;
    fillCard("first", presetOf(m_first));
    // Filled even for a city without a final, so the second code needs a preset as well.
    fillCard("final", presetOf(m_final));
    OnRound2Check(hasFinal());
    showEntries();

    m_share->refresh();
    if (m_share->ticked()) m_share->store();  // the table shares only what is stored
    m_pendant->onRefresh(m_first);
    slideIn(get("oLeftRoundMc"), farLeft);
    // The same city keeps its picture and its loops; the cards above are brought up to date in any
    // case.
    if (keepsCity) return;
    showCity();
    replayLoops();
}

void RoundCards::leave() {
    constexpr double nearlyGone = -409;
    slideOut(get("oLeftRoundMc"), nearlyGone);
}

void RoundCards::OnRound2Check(bool hasFinal) {
    show("final", hasFinal);
    show("winsTicket", hasFinal);
    show("onlyRound", !hasFinal);
    show("logo", !hasFinal);  // in the room above a single card
    get("first").y(m_oGUI.getChildInfo(hasFinal ? "firstOfTwo" : "firstAlone")->nY);
}

void RoundCards::fillCard(const std::string& card, const SChannelPreset& round) {
    write(card + "Prize", shortAmount(round.oPrize1));
    // The seats come from the global setting, not from the round's preset.
    write(card + "Players", std::to_string(CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer()));
    show(card + "SecondPrize", round.oPrize2 > 0);
}

// With a ticket, the first round closes and the final glows, showing the ticket instead of a
// price. Without one, both are open and only the first glows, the final's tap being a purchase. A
// locked city closes both.
void RoundCards::showEntries() {
    write("firstEntry", isTutorialChannel(m_first) ? "" : buyInOf(m_first));
    // A tutorial channel names no buy-in, as joinFirstRound doesn't check for one.
    show("firstJoinPlain", isTutorialChannel(m_first));
    write("finalEntry", holdsTicket() ? "" : ticketPriceOf(m_final));
    show("heldTicket", holdsTicket());
    show("sale", !holdsTicket());
    open("first", !isLocked() && !holdsTicket(), true);
    open("final", !isLocked(), holdsTicket());
    get("heldTicket").tint(get("finalJoin").tint());
}

void RoundCards::open(const std::string& card, bool isOpen, bool glows) {
    constexpr Color covered = 0x4D4D4D;
    Button& join = get<Button>(card + "Join");
    join.enabled(isOpen);
    join.tint(isOpen ? white : covered);
    show(card + "Glow", isOpen && glows);
}

void RoundCards::showCity() {
    // A city view draws its state only when made, so another city needs a new one.
    if (m_city) m_city->dispose();
    m_city = std::make_shared<CCityView>(m_first);
    get<Container>("city").add(m_city);
}

void RoundCards::pointAtOpenRound() {
    if (isLocked()) return removeArrow();
    pointAt(holdsTicket() ? "final" : "first");
}

// The glow's height within its card is added to the card's own: with the card at 200 and its glow
// at 50, the arrow stands at 250.
void RoundCards::pointAt(const std::string& card) {
    get("arrow").y(get(card).y() + get(card + "Glow").y());
    show("arrow");
}

bool RoundCards::hasFinal() const {
    return m_first != CChannelListManager::ROUND_CHANNEL_RIO1;
}

bool RoundCards::isLocked() const {
    // The first round's channel decides for the whole city, the final included.
    return !CChannelListManager::isActivationChannel(m_first, playerLevel());
}

bool RoundCards::holdsTicket() const {
    const SInventoryInfo* const ticket =
        CInventoryManager::getInstance().getGameTicket(presetOf(m_final).strproductcode);
    // False for a city without a final, whatever the inventory holds, and for a ticket whose count
    // is 0.
    return hasFinal() && ticket && ticket->nCurCnt > 0;
}

void RoundCards::joinFirstRound() {
    // In the tutorial the left side is true already, so affordsOrShops isn't called.
    if (isTutorialChannel(m_first) || affordsOrShops(presetOf(m_first).obuyinMoney)) OnRoundGameStart(true);
}

void RoundCards::joinFinal() {
    if (holdsTicket()) return OnRoundGameStart(false);
    if (const SPaymentInfo* const ticket = ticketOnSale(m_final)) buy(*ticket);
}

void RoundCards::buy(const SPaymentInfo& ticket) {
    const auto& purchases = CGlobalInfo::getInstance().gs_oInAppManager();
    // Without a purchase manager the tap does nothing. The callback belongs to the session model
    // rather than to this view, so it doesn't depend on the view still being there.
    if (purchases) purchases->onBuyInApp(ticket, {*CJovModel::current(), onBuyTicket}, true);
}

void RoundCards::OnRoundGameStart(bool bFirst) {
    m_panel.games().OnGameStart(bFirst ? m_first : m_final);
}

// The panel may have gone by then. The list of items will have it refreshed.
void RoundCards::onBuyTicket(int errorCode) {
    if (errorCode != 0) return debug("LOG1", "the ticket was not bought: " + std::to_string(errorCode));
    CJovModel::current()->OnGetItemInfoListReq();
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_TICKET_AQUIRED);
}

}  // namespace marovell
