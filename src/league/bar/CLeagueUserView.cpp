/*
 * Runs the sliding ranking bar: what it shows, when it moves and when it asks the league manager
 * for news. OnRefresh() builds either the short locked bar or the full one with a ranking strip,
 * and the strip's presence tells the two apart from then on. slide() starts the animated moves and
 * rest() ends them, sending off the request left in m_afterSlide. The handle's enabled state
 * doubles as the busy flag, and the running time-out tells waiting for an answer from showing a
 * change. A hide at a bad moment is noted in m_bAppointmentHideDlg until hideIfDue().
 */
#include "league/bar/CLeagueUserView.h"

#include "display/motion/Ticker.h"
#include "league/LeagueLooks.h"
#include "resources/text/LocalizedText.h"
#include "session/CLeagueManager.h"
#include "state/PlayerFacts.h"

namespace marovell {
namespace {

constexpr Duration barSlideTime = 300ms, rankingPatience = 1s, pinMessageStay = 1s, pinMessageFade = 800ms;
constexpr int textLevelTooLow = 343, textNoLeague = 445, textPinned = 441, textUnpinned = 442;

const CLeagueInfo* currentLeague() {
    return CLeagueManager::GetInstance().GetLeagueInfo();
}

}  // namespace

CLeagueUserView::CLeagueUserView() {
    m_clock.onTick = {*this, [this] { getRemainTime(); }};
    m_listRefresh.onTick = {*this, [this] { reqRefreshList(); }};
}

void CLeagueUserView::onDispose() {
    m_clock.stop();
    m_listRefresh.stop();
    Container::onDispose();
}

void CLeagueUserView::OnRefresh() {
    if (m_strip) return OnRefreshUserList();
    if (m_oMain) return;
    const CLeagueInfo* const league = currentLeague();
    if (!league || playerLevel() < CLeagueManager::MIN_LEVEL) return createLocked(league);
    createFull(*league);
}

void CLeagueUserView::createMain(const std::string& layout, const CLeagueInfo* league) {
    constexpr double gap = 6;
    add(m_oMain = std::make_shared<LayoutView>(layout));
    m_oMain->write("leagueName", league ? league::title(*league) : "JOV");
    // The bool serves as an index: false puts the name first, true the word. The second text is
    // placed by the width of the first, so the name has to be written before this.
    const char* const texts[] = {"leagueName", "leagueWord"};
    const TextField& first = m_oMain->get<TextField>(texts[league::isWordFirst()]);
    Node& second = m_oMain->get(texts[!league::isWordFirst()]);
    second.x(first.x() + first.textBounds().width + gap);
    m_oMain->onTap("leagueHandle", [this] { onMoveStart(); });
    m_oMain->onTap("leagueInfo", [this] { onInfoBtn(); });
}

void CLeagueUserView::createLocked(const CLeagueInfo* league) {
    createMain("leaguebarlocked", league);
    const bool isTooLow = playerLevel() < CLeagueManager::MIN_LEVEL;
    m_oMain->show("lock", isTooLow);
    m_oMain->show("searching", !isTooLow);
    m_oMain->write("leagueLocked", localized(isTooLow ? textLevelTooLow : textNoLeague));
    // m_isDown is true from the start, so a locked bar is first seen down and then slides up.
    slide(false);
}

void CLeagueUserView::createFull(const CLeagueInfo& league) {
    createMain("leaguebar", &league);
    league::showBadge(*m_oMain, league);
    // Repeats the letter to make a Roman numeral: index 0 gives "I", index 2 gives "III".
    m_oMain->picture("step", "League_Icon_" + std::string(league::stepIndex(league) + 1, 'I'));
    // The strip must be set before RefreshLeagueInfo(), which writes the prize pool only when
    // there is one.
    m_oMain->get<Container>("ranking").add(m_strip = std::make_shared<RankingStrip>(league.UserList()));
    RefreshLeagueInfo();
    m_oMain->onTap("leagueLeft", [this] { m_strip->OnMovePos(CUserListItem::SLOT_SIZE); });
    m_oMain->onTap("leagueRight", [this] { m_strip->OnMovePos(-CUserListItem::SLOT_SIZE); });
    createTime();
    m_listRefresh.start();
}

void CLeagueUserView::refreshPhoto() {
    if (m_strip) m_strip->refreshPhoto();
}

void CLeagueUserView::createTime() {
    m_oMain->onTap("leaguePin", [this] { onClickPin(); });
    getRemainTime();
    m_clock.start();
}

void CLeagueUserView::RefreshLeagueInfo() {
    if (m_strip && currentLeague()) m_oMain->write("prizePool", league::amountText(currentLeague()->Prize()));
}

void CLeagueUserView::getRemainTime() {
    if (currentLeague()) m_oMain->write("leagueClock", league::clockText(currentLeague()->EndDate()));
}

void CLeagueUserView::onInfoBtn() {
    CLeagueInfomationView::showOver(*this, m_oInfoView, {*this, [this] { hideIfDue(); }});
}

void CLeagueUserView::onClickPin() {
    pin(!m_isPinned);
    m_oMain->write("pinText", localized(m_isPinned ? textPinned : textUnpinned));
    Node& message = m_oMain->get("pinMessage");
    // A fade left over from the last tap would go on dimming the message that is shown afresh
    // here.
    Ticker::current().stop(message);
    message.alpha(1);
    Ticker::current().tween(message, pinMessageFade).delay(pinMessageStay).alpha(0).ease("linear");
}

void CLeagueUserView::pin(bool pinned) {
    if (!m_strip) return;
    m_isPinned = pinned;
    m_oMain->show("pinned", pinned);
    m_oMain->show("unpinned", !pinned);
}

void CLeagueUserView::ShowDialog(Duration delay, bool bReqPrizePool) {
    if (!m_strip || m_isPinned) return;
    m_bAppointmentHideDlg = false;
    // Kept for rest() when the bar is up or still on its way down. Only a bar that already hangs
    // still sends it at once, and std::exchange then puts the defaults back, so that the delay and
    // the prize pool are not asked for again after a later slide.
    m_afterSlide = {delay, bReqPrizePool};
    if (!m_isDown) return slide(true);
    if (!m_slide.running()) requestLater(std::exchange(m_afterSlide, {}));
}

void CLeagueUserView::HideDialog(bool bImmediately) {
    if (!m_oMain || m_isPinned) return;
    // Busy without a running time-out means that a change of rank is being shown, which is worth
    // waiting for; a mere wait for an answer is not. The hide is then only noted, and hideIfDue()
    // repeats it when the change or the information is over.
    const bool showsChange = isBusy() && !m_answerTimeOut.running();
    m_bAppointmentHideDlg = showsChange || (m_oInfoView && m_oInfoView->visible());
    if (m_bAppointmentHideDlg) return;
    m_delayedRequest.stop();
    if (!m_isDown) return;
    if (!bImmediately) return slide(false);
    m_isDown = false;
    m_slide.stop();
    // Stopping the slide means its end task can't be counted on, so the end position and rest()
    // are set by hand. No "league_view_change" goes out on this way.
    m_oMain->y(upperY());
    rest();
}

void CLeagueUserView::hideIfDue() {
    if (m_bAppointmentHideDlg) HideDialog(false);
}

void CLeagueUserView::onMoveStart() {
    if (m_slide.running()) return;
    // Moving the bar by hand undoes the pin, as a pinned bar would ignore the table's ShowDialog()
    // and HideDialog().
    pin(false);
    slide(!m_isDown);
}

void CLeagueUserView::slide(bool down) {
    // Set at the start of the move, so isDown() tells where the bar is heading, and a request that
    // falls due during a slide up is dropped.
    m_isDown = down;
    if (m_strip && !down) m_oMain->show("hanging", false);
    m_slide.stop();
    const Task onMoveComplete{*this, [this] { rest(); }};
    m_slide =
        Ticker::current().tween(*m_oMain, barSlideTime).y(down ? 0 : upperY()).ease("easeInOut").onEnd(onMoveComplete);
    sendNotification("league_view_change", std::string(down ? "down" : "up"));  // to the table, if there is one
}

void CLeagueUserView::rest() {
    m_oMain->show("upArrow", m_isDown);
    m_oMain->show("downArrow", !m_isDown);
    if (!m_strip) return;
    m_oMain->show("hanging", m_isDown);
    if (m_isDown) requestLater(std::exchange(m_afterSlide, {}));
}

void CLeagueUserView::requestLater(Request request) {
    const Task ask{*this, [this, request] { onRequestUserList(request.bReqPrizePool); }};
    m_delayedRequest = Ticker::current().call(request.delay, ask);
}

void CLeagueUserView::onRequestUserList(bool bReqPrizePool) {
    m_delayedRequest.stop();  // a later one has nothing more to ask
    // reqRefreshList() does nothing while the bar is busy, so the flag has to be cleared first.
    busy(false);
    if (!m_isDown) return;
    reqRefreshList();
    if (bReqPrizePool) CLeagueManager::GetInstance().ReqPrizePool();
}

void CLeagueUserView::reqRefreshList() {
    if (!m_isDown || isBusy()) return;
    busy(true);
    m_answerTimeOut.stop();
    // If no answer comes within a second, the handle is released, so a lost one can't block the
    // bar.
    m_answerTimeOut = Ticker::current().call(rankingPatience, {*this, [this] { busy(false); }});
    CLeagueManager::GetInstance().ReqUserList();
}

void CLeagueUserView::OnRefreshUserList() {
    if (m_answerTimeOut.running()) busy(false);
    // Stopped before busy(true) below, or it would free the handle in the middle of the change and
    // make HideDialog() take the change for a wait.
    m_answerTimeOut.stop();
    m_strip->allCompletedMove();
    if (!visible() || !m_isDown || !currentLeague()) return;
    const auto shown = [this] {
        busy(false);
        hideIfDue();
    };
    busy(true);
    m_strip->startChangeUserList(currentLeague()->UserList(), {*this, shown});
}

}  // namespace marovell
