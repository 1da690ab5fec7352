/*
 * Shows the week's rewards for the player's level and pays today's. The constructor picks the
 * table row by level, fills the seven cells and decides whether there is something to collect,
 * which settles the buttons shown. Collecting goes through onRewardBonus(): on the first six days
 * the chips fly and then the cell is stamped, on the last the ticket is announced and the bonus
 * credited at once. After that "done" leads out through dismiss().
 */
#include "rewards/start/CWeeklyBonusView.h"

#include <stdexcept>

#include "base/TextParts.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "display/Image.h"
#include "resources/loading/CGameResourceManager.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "state/CMissionManager.h"
#include "state/PlayerFacts.h"
#include "ui/clips/CClipEffect.h"
#include "widgets/Collecting.h"
#include "widgets/ShareBox.h"

namespace marovell {
namespace {

constexpr const char* levelBands[] = {"1~10", "11~20", "21~30", "31~40", "41~100"};  // the rows of the table

// Ten levels make a band, counted from 0, and the last band takes all the rest: level 10 gives 9 /
// 10 = 0, level 11 gives 1, and level 57 gives 5, which is cut to 4. A level below 1 counts as the
// first.
std::size_t bandOfPlayer() {
    return std::min(std::size_t(std::max(playerLevel() - 1, 0) / 10), std::size(levelBands) - 1);
}

// Throws on an unknown key rather than let a cell or picture go without its ticket.
const MissionTables::BonusTicket& bonusTicket(const std::string& key) {
    const auto& tickets = MissionTables::gs_oHashWeeklyBonusTicketData();
    const auto found = tickets.find(key);
    if (found == tickets.end()) throw std::invalid_argument("the weekly bonus knows no ticket " + key);
    return found->second;
}

}  // namespace

void CWeeklyBonusView::CDayItem::createDay(const std::string& reward, bool isCollected) const {
    constexpr int dayText = 1300;
    m_popup.write(part("day"), withFirstReplaced(localized(dayText), "{}", std::to_string(m_day)));
    m_popup.write(part("reward"), reward);
    m_popup.show(part("collected"), isCollected);
}

void CWeeklyBonusView::CDayItem::light() const {
    m_popup.loop(part("today"), "weekly_today");
}

// The origin of the part "today" in stage coordinates, where the flight of chips begins.
Point CWeeklyBonusView::CDayItem::middle() const {
    return m_popup.get(part("today")).toStage({});
}

void CWeeklyBonusView::CDayItem::stamp() const {
    // The callback holds a copy of the item, because today() makes a temporary one that is gone
    // before the clip ends.
    CClipEffect::playIn(m_popup.get<Container>(part("stamp")), "[F]WeeklyBonus", {},
                        {m_popup, [*this] { onEffectComplete(); }});
}

void CWeeklyBonusView::CDayItem::onEffectComplete() const {
    m_popup.show(part("today"), false);
    m_popup.show(part("collected"));
}

CWeeklyBonusView::CWeeklyBonusView()
    : RewardPopup("weeklybonus"),
      m_today(CGlobalInfo::getInstance().gs_iWeeklyCurrentDay()),
      m_share(ShareBox::in(*this, "share", "feed_weeklybonus")) {
    const auto& table = CMissionManager::getinstance().gs_vWeeklyBonusTable();
    const std::size_t band = bandOfPlayer();
    // The band is limited by the labels, not by the table, which may have fewer rows.
    if (band >= table.size()) throw std::out_of_range("the weekly bonus has no row for this level");
    write("levels", levelBands[band]);
    createMissions(table[band]);
    showTickets(table[band]);
    loop("flight", "weekly_flight");

    // A day outside 1 to 7 has no cell, so the view then only shows the table and can be left at
    // once.
    const bool isCollectable = CGlobalInfo::getInstance().gs_bWeeklyBouns() && m_today >= 1 && m_today <= MAX_DAY;
    setMissionContainer(isCollectable);
    if (isCollectable) {
        today().light();
    } else {
        m_share->withdraw();
    }
    onTap("collect", [this] { onRewardBonus(); });
    onTap("done", [this] { dismiss(); });
}

void CWeeklyBonusView::createMissions(const SWeeklyInfo& week) {
    constexpr int mostDigits = 4;
    const CCurrencyFormatter& money = CCurrencyFormatter::getInstance();
    for (int day = 1; day <= MAX_DAY; ++day) {
        // Days count from 1, rewards from 0. The first six are amounts, while the seventh, at
        // index 6, is the key of a ticket.
        const std::string reward = week.GetReward(std::size_t(day - 1));
        const std::string shown = day < MAX_DAY ? money.MoneyEllipsisLongByString(reward, mostDigits, true)
                                                : localized(bonusTicket(reward).name);
        // With m_today at 4, days 1 to 3 are marked here; day 4 gets its mark when its stamp has
        // played.
        CDayItem(*this, day).createDay(shown, day < m_today);
    }
}

void CWeeklyBonusView::showTickets(const SWeeklyInfo& week) {
    const auto lay = [this](std::string_view id, const std::string& key) {
        // The picture goes first, since the pivot is half of its size; so tickets of different
        // sizes are centred on the same point.
        picture(id, bonusTicket(key).img);
        get(id).pivotX(get<Image>(id).content().width / 2);
        get(id).pivotY(get<Image>(id).content().height / 2);
    };
    lay("departure", week.strTempimg);
    lay("arrival", week.GetReward(MAX_DAY - 1));
}

void CWeeklyBonusView::setMissionContainer(bool isCollectable) {
    show("collect", isCollectable);
    show("done", !isCollectable);
    show("close", !isCollectable);
}

void CWeeklyBonusView::onRewardBonus() {
    constexpr int postTitle = 236, postText = 237;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // Cleared first, so that a view made after this finds nothing to collect.
    global.gs_bWeeklyBouns(false);
    if (m_share->ticked()) {
        postFeed(SDefine::FEED_WEEKLYBONUS, {"weeklybonus.jpg", localized(postTitle), localized(postText)});
    }
    setMissionContainer(false);
    const BigInt bonus = global.gs_nWeeklyBonusMoney();
    // Before the last day the stamp waits for the chips to land. On the last day there is no
    // flight, so the cell is stamped and the bonus credited directly.
    if (m_today < MAX_DAY) {
        return collectWithFlight(today().middle(), bonus, {*this, [this] { today().stamp(); }});
    }
    onTicketReceive();
    today().stamp();
    credit(bonus);
}

void CWeeklyBonusView::onTicketReceive() {
    sendNotification(SFacadeMessage::DIALOG_SHOW_TICKET_AQUIRED);
    // Without a model the request is left out, though the notification has been sent.
    if (CJovModel* const model = CJovModel::current()) model->OnGetItemInfoListReq();
}

void CWeeklyBonusView::dismiss() {
    continueStart();
    m_share->store();
    close();
    // Comes last, because the popup shows files of this group until it closes.
    CGameResourceManager::GetInstance().RemoveGroup(GROUP, true);
}

}  // namespace marovell
