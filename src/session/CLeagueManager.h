#pragma once

#include <memory>
#include <optional>

#include "GDS/Tessaro/Forward.h"
#include "mvc/Notifier.h"
#include "platform/World.h"
#include "session/CLeagueInfo.h"
#include "session/ILeagueUserView.h"

namespace marovell {

// The player's league: the game in play and the last one before it. It asks the platform server for them at the sign-in
// and after each table, and decides which of the league's screens the player sees first.
class CLeagueManager : Notifier {
public:
    static constexpr int MIN_LEVEL = 4;  // from which a player is in a league

    static CLeagueManager& GetInstance() { return World::current().single<CLeagueManager>(); }

    // Nothing when there is none. Any answer of the server may replace them, so they are not to be kept.
    const CLeagueInfo* GetLeagueInfo() const { return m_oLeagueInfo ? &*m_oLeagueInfo : nullptr; }
    const CLeagueInfo* GetLastLeagueInfo() const { return m_oLastLeagueInfo ? &*m_oLastLeagueInfo : nullptr; }

    void ReqLeagueInfo(bool bFirstLogin);  // at the sign-in, which may be the first of the day
    void ReqUserList();
    void ReqPrizePool();
    void RefreshLeagueInfo();

    // The player leaves a table. The league is asked for when his level is known again, which is when to check, and he
    // is home: who goes straight on to the next tournament keeps the bar, and hears of a new league later.
    void AppointmentLeagueInfoReq() { m_bAppointmentLeagueInfoReq = true; }
    void CheckAppointmentLeagueInfoReq();

    void ResLeagueInfo(const VOZ::GDS::Tessaro::GetSlotTournamentUserGameHistList_Res& oResMsg);
    void ResUserList(const VOZ::GDS::Tessaro::OnUpdateSlotTournamentUserRank_Noti& oResMsg);

    // Once for each league, when the popups of the start are over: the change of tier, the result, or just the bar.
    void StartLeagueView();
    bool ShowNewLeague();  // the same at home, for one that was found after a table; false when there is none
    void CloseLeagueChangeView();
    void ShowLeagueResult();

    // The bar with the ranking. Without one the last three do nothing.
    void SetUserView(const std::shared_ptr<ILeagueUserView>& oUserView);
    std::shared_ptr<ILeagueUserView> GetUserView() const { return m_oUserView.lock(); }
    void ShowUserView(Duration delay = {}, bool bReqPrizePool = false);
    void HideUserView(bool bImmediately = false);
    void CancelHideUserView();

    void Clear() { *this = {}; }

private:
    friend class World;
    CLeagueManager() = default;

    bool processPrizePool(const Hurn::SlotTournament::GameInfo& game);
    void beginNewLeague();
    void showNewLeagueSoon();
    void addGame(const GDS::Tessaro::SlotTournamentUserGameHist& line);
    std::string_view firstScreen();

    std::optional<CLeagueInfo> m_oLeagueInfo;
    std::optional<CLeagueInfo> m_oLastLeagueInfo;
    std::weak_ptr<ILeagueUserView> m_oUserView;
    bool m_bFirstLogin = false;     // asked at the first sign-in of the day
    bool m_bLogin = false;          // or at a later one
    bool m_bLeagueStart = false;    // the first screen was chosen
    bool m_bNewJoinLeague = false;  // it will be when the ranking is there, or late
    bool m_bAppointmentLeagueInfoReq = false;
    bool m_bReqPrizePool = false;  // the next answer is read for the prize pool alone
};

}  // namespace marovell
