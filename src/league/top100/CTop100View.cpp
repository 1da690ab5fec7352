/*
 * Runs the popup of weekly rankings: a choice of tab, city or week leads to load, which empties
 * the lists and starts a new paged request. Pages arrive through ReceiveUserList and are gathered
 * by m_paging until the ranking is complete; then the lists are built and the waiting ends.
 * m_paging exists just while a ranking is awaited, so late pages find nothing to go to. One timer
 * limits the waiting, another keeps the remaining time up to date.
 */
#include "league/top100/CTop100View.h"

#include "core/CSpecialBonusManager.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "league/top100/CTop100InfoView.h"
#include "league/top100/CTop100PictureManager.h"
#include "league/top100/CTop100UserList.h"
#include "resources/loading/CGameResourceManager.h"
#include "resources/text/LocalizedText.h"
#include "ui/popup/CDialogManager.h"
#include "ui/scroll/CVRollingList.h"
#include "widgets/TimeTexts.h"

namespace marovell {
namespace {

constexpr int prizeLines = 4;

std::string prizeId(int line) {
    return "prize" + std::to_string(line);
}

}  // namespace

void CTop100View::Opener::open(const STop100Request& request) {
    // A request already stored means that the loading is under way, and its callback will pick up
    // the newer one. If A and then B are asked for meanwhile, only B is shown.
    if (std::exchange(m_request, request)) return;
    const auto loaded = [this] {
        // Emptied here, so that a later call goes through LoadGroup again.
        const STop100Request newest = *std::exchange(m_request, std::nullopt);
        Popup::open<CTop100View>()->onRefresh(newest);
    };
    CGameResourceManager::GetInstance().LoadGroup("top100popup", {*this, loaded});
}

CTop100View::CTop100View()
    : Popup("top100list"), m_tabs(*this, {"freeBetTab", "spinTab", "tournamentTab"}, [this](int tab) { onTab(tab); }) {
    visible(false);
    for (int line = 1; line <= prizeLines; ++line) get<TextField>(prizeId(line)).color(Top100Board::colourOf(line));
    onTap("previousCity", [this] { load(m_board.neighbour(-1), m_bResult); });
    onTap("nextCity", [this] { load(m_board.neighbour(1), m_bResult); });
    onTap("toLastWeek", [this] { load(m_board, true); });
    onTap("toThisWeek", [this] { load(m_board, false); });
    onTap("questions", [] { Popup::open<CTop100InfoView>(); });
    m_requestTimer.onComplete = {*this, [this] { onRequestTimeOut(); }};
    m_textTimer.onTick = {*this, [this] { setTimeLeftText(); }};
    m_textTimer.start();
}

void CTop100View::onClosed() {
    m_textTimer.stop();
    stopWaiting();
    if (const auto questions = Popup::find<CTop100InfoView>()) questions->close();
}

void CTop100View::onRefresh(const STop100Request& request) {
    // A negative lobby type leaves the lobby's board as it was.
    if (request.iLobbyType >= 0) m_lobbyBoard = Top100Board::of(request.iLobbyType);
    load(Top100Board::of(request.iType), request.bResult);
}

void CTop100View::onTab(int tab) {
    // The tournament tab starts with the city of the lobby, or with Rio if the lobby belongs to
    // none. The order of types must match that of the tabs in the constructor.
    const int city = m_lobbyBoard.isCity() ? m_lobbyBoard.type : STop100Request::TYPE_RIO;
    const int types[] = {STop100Request::TYPE_FREE, STop100Request::TYPE_SPIN, city};
    load(Top100Board::of(types[tab]), m_bResult);
}

void CTop100View::load(const Top100Board& board, bool lastWeek) {
    m_waiting = WaitingAnimation::hold();
    m_board = board;
    m_bResult = lastWeek;
    showBoard();
    clearLists();
    m_paging = std::make_unique<Top100Paging>(m_board, lastWeek);
    // The time counts for the whole ranking, since a page that arrives doesn't start it anew.
    m_requestTimer.reset();
    m_requestTimer.start();
}

void CTop100View::showBoard() {
    m_tabs.mark(m_board.tab);
    write("firstHeader", localized(m_board.firstHeader));
    write("secondHeader", localized(m_board.secondHeader));
    write("place", m_board.place > 0 ? localized(m_board.place) : "");
    picture("fourthRanks", "Top100_Prize_4_" + std::to_string(m_board.lastPrizeRank));
    const std::string pendant = m_board.pendant();
    show("pendant", !pendant.empty());
    if (!pendant.empty()) picture("pendant", pendant);
    show("cityChoice", m_board.tab == Top100Board::tournament);
    // The types from Rio to Macau have to be consecutive, as the markers are named by them. For a
    // board outside this range none is lit.
    for (int type = STop100Request::TYPE_RIO; type <= STop100Request::TYPE_MAC; ++type) {
        picture("marker" + std::to_string(type),
                type == m_board.type ? "Popup_Top100_Paging_on" : "Popup_Top100_Paging");
    }
    show("thisWeek", !m_bResult);
    show("lastWeek", m_bResult);
    setTimeLeftText();
}

void CTop100View::setTimeLeftText() {
    write("timeLeft", dayCountdown(CSpecialBonusManager::getInstance().gs_iRemainTop100Time()));
}

void CTop100View::clearLists() {
    for (const char* holder : {"rows", "ownRow"}) {
        // The loop runs over a copy, so that disposing of a list can't disturb it by changing the
        // holder's children.
        for (const auto& list : std::vector(get<Container>(holder).children())) list->dispose();
    }
    // Cleared after the rows are gone, since they borrow these pictures and take them out of their
    // holders when disposed of.
    CTop100PictureManager::GetInstance().Clear();
    for (int line = 1; line <= prizeLines; ++line) write(prizeId(line), "");
}

void CTop100View::ReceiveUserList(const Top100Paging::Page& page) {
    // Also left here when the page belongs to another board, or when it was taken but more are to
    // come.
    if (!m_paging || !m_paging->take(page)) return;
    // The lists must be built before stopWaiting, which destroys the paging they are read from.
    showLists(*m_paging);
    stopWaiting();
    if (!visible()) CDialogManager::setMove(*this);
    visible(true);
}

void CTop100View::showLists(Top100Paging& ranking) {
    const auto own = std::make_shared<CTop100UserList>();
    // Filled by the first page that was taken, so it is set whenever a ranking is complete.
    own->refresh(*ranking.own);
    get<Container>("ownRow").add(own);
    for (const auto& [line, text] : ranking.prizes) {
        // Prizes for other lines have no text field and are passed over.
        if (line >= 1 && line <= prizeLines) write(prizeId(line), text);
    }
    show("track", !ranking.rows.empty());
    if (ranking.rows.empty()) return;
    const auto list = std::make_shared<CVRollingList<CTop100UserList, STop100Entry>>(
        SRollView{.width = 865,
                  .height = 379,
                  .itemWidth = 865,
                  .itemHeight = 92,
                  .strSkinId = "BlackJack_Popup_Scroll_Bar_btn"});
    // The rows can be moved out, as the paging is dropped right afterwards. At 379 / 92 about four
    // rows are in view at a time.
    list->setDataprovide(std::move(ranking.rows));
    get<Container>("rows").add(list);
}

void CTop100View::stopWaiting() {
    // Serves both a complete ranking and the closing of the popup.
    m_requestTimer.stop();
    m_paging.reset();
    m_waiting.reset();
}

void CTop100View::onRequestTimeOut() {
    close();
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                     SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_TITLE_ONEBTN,
                                .strMessage = "The network is not stable.\n\nPlease Try again later."});
}

}  // namespace marovell
