/*
 * Fills the tier-change screen from the league manager's current and last league, and hands over
 * to the result after three seconds. Nothing is kept in the view itself: colours, badge and lights
 * follow from comparing the two tiers.
 */
#include "league/CLeagueChangeView.h"

#include "league/LeagueEffects.h"
#include "league/LeagueLooks.h"
#include "session/CLeagueManager.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

void CLeagueChangeView::OnRefresh(Owner& host) {
    constexpr Color gold = 0xFFE244, blue = 0x0BACFF;
    const auto goOn = [] {
        CLeagueManager::GetInstance().CloseLeagueChangeView();
        CLeagueManager::GetInstance().ShowLeagueResult();
    };
    // Set before the leagues are looked at, so the result still follows when one of them is
    // missing and the method returns without drawing.
    World::current().loop().after(3s, {host, goOn});

    const CLeagueInfo* const now = CLeagueManager::GetInstance().GetLeagueInfo();
    const CLeagueInfo* const last = CLeagueManager::GetInstance().GetLastLeagueInfo();
    if (!now || !last) return;
    // Only the tier counts here, so an equal one is shown in blue like a lower one.
    const bool isPromotion = last->League() < now->League();
    write("tier", league::title(*now));
    for (const char* text : {"heading", "tier"}) get<TextField>(text).color(isPromotion ? gold : blue);
    loop("backLight", "[F]League_Badge_Change_Common_Light_Back");
    if (const std::string tier = now->GetLeagueName(); !tier.empty()) {
        league::playAndStay(get<Container>("badge"), "[F]League_Badge_Change_" + tier);
    }
    if (isPromotion) CClipEffect::playIn(get<Container>("promotionLight"), "[F]League_Badge_Change_effect");
}

}  // namespace marovell
