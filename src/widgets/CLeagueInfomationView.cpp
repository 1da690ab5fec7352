#include "widgets/CLeagueInfomationView.h"

#include "platform/Letters.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

CLeagueInfomationView::CLeagueInfomationView(Task oCallback)
    : LayoutView("leagueinformation"), m_tabs(*this, {"leagueTab", "prizeTab"}, [this](int tab) {
          tab + 1 == STATE_LEAGUE ? createLeagueUI() : createPrizeUI();
      }) {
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
    onTap("closeInformation", [this, oCallback = std::move(oCallback)] {
        visible(false);
        oCallback();
    });
}

void CLeagueInfomationView::createLeagueUI() {
    show("leaguePage");
    show("prizePage", false);
}

void CLeagueInfomationView::createPrizeUI() {
    show("prizePage");
    show("leaguePage", false);
}

void CLeagueInfomationView::showOver(Container& screen, std::shared_ptr<CLeagueInfomationView>& held, Task oCallback) {
    if (!held) held = std::make_shared<CLeagueInfomationView>(std::move(oCallback));
    screen.add(held);
    held->visible(true);
}

}  // namespace marovell
