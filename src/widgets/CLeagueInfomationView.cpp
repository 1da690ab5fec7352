#include "widgets/CLeagueInfomationView.h"

#include "platform/Letters.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

CLeagueInfomationView::CLeagueInfomationView(Task closed)
    : LayoutView("leagueinformation"),
      m_tabs(*this, {"leagueTab", "prizeTab"}, [this](int tab) { showPage(STATE_LEAGUE + tab); }) {
    constexpr double gap = 12;
    constexpr int textLeague = 330;
    write("leagueTab", inCapitalLetters(localized(textLeague)));
    for (const std::string tier : {"Rookie", "Gambler", "Master", "Champ", "Star", "Legend"}) {
        TextField& caption = get<TextField>("caption" + tier);
        caption.text(inCapitalLetters(caption.text()));
    }
    const TextField& firstRule = get<TextField>("firstRule");
    get("fromLevel").x(firstRule.x() + firstRule.textBounds().width + gap);
    m_tabs.choose(0);
    onTap("closeInformation", [this, closed = std::move(closed)] {
        visible(false);
        closed();
    });
}

void CLeagueInfomationView::showPage(int state) {
    show("leaguePage", state == STATE_LEAGUE);
    show("prizePage", state == STATE_PRIZE);
}

void CLeagueInfomationView::showOver(Container& screen, std::shared_ptr<CLeagueInfomationView>& held) {
    if (!held) held = std::make_shared<CLeagueInfomationView>();
    screen.add(held);
    held->visible(true);
}

}  // namespace marovell
