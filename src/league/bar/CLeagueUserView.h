#pragma once

#include "display/motion/Tween.h"
#include "league/bar/RankingStrip.h"
#include "platform/Timer.h"
#include "session/ILeagueUserView.h"
#include "widgets/CLeagueInfomationView.h"

namespace marovell {

// The bar that hangs over the home screen and the table: the player's league, its prize pool, the time left and the
// ranking. Its handle slides it up and down, and so does the table unless it is pinned. While it is down it asks for
// the ranking every minute. Below the league's level, or without a league, it is a short bar that only says so.
//
// Its times are those of the loop and the Ticker, which go on when it moves between home and table.
class CLeagueUserView : public Container, public ILeagueUserView, Notifier {
public:
    CLeagueUserView();

    void OnRefresh();  // builds it the first time; later it shows the newest ranking, if it is down
    void refreshPhoto();

    std::shared_ptr<Node> node() override { return std::static_pointer_cast<Node>(shared_from_this()); }
    bool isDown() const override { return m_oMain && m_isDown; }
    void ShowDialog(Duration delay, bool bReqPrizePool) override;
    void HideDialog(bool bImmediately) override;  // once the player has seen his change of rank, or what he reads
    void CancelHideDialog() override { m_bAppointmentHideDlg = false; }
    void RefreshLeagueInfo() override;

private:
    // What is asked for once the bar is down.
    struct Request {
        Duration delay = 500ms;
        bool bReqPrizePool = false;
    };

    void createMain(const std::string& layout, const CLeagueInfo* league);
    void createLocked(const CLeagueInfo* league);
    void createFull(const CLeagueInfo& league);
    void createTime();
    void onDispose() override;
    void getRemainTime();
    void onInfoBtn();
    void onClickPin();
    void pin(bool pinned);

    void onMoveStart();
    void slide(bool down);
    void rest();
    void hideIfDue();
    double upperY() const { return -m_oMain->get("League_Top_Back").height(); }

    void requestLater(Request request);
    void onRequestUserList(bool bReqPrizePool);
    void reqRefreshList();
    void OnRefreshUserList();

    // The handle takes no taps while the bar waits for the ranking or shows a change.
    bool isBusy() const { return !m_oMain->get<Button>("leagueHandle").enabled(); }
    void busy(bool busy) { m_oMain->get<Button>("leagueHandle").enabled(!busy); }

    std::shared_ptr<LayoutView> m_oMain;    // what slides
    std::shared_ptr<RankingStrip> m_strip;  // none on a locked bar
    std::shared_ptr<CLeagueInfomationView> m_oInfoView;
    bool m_isDown = true;  // where it is or slides to
    bool m_isPinned = false;
    bool m_bAppointmentHideDlg = false;
    Request m_afterSlide;
    Tween m_slide, m_delayedRequest, m_answerTimeOut;
    Timer m_clock{1s}, m_listRefresh{60s};
};

}  // namespace marovell
