/*
 * Runs the support form, from the choice of a category to the sending of the request. The
 * constructor replaces two texts of the layout with entries, and refresh sets the form back to its
 * first state. Tapping a category goes through setBtnState, whose stored type getCategory later
 * turns into the server's word. sendData checks the entries and leaves the rest to CWebSend, which
 * calls back to close the form once the request is accepted.
 */
#include "dialogs/support/CSupportView.h"

#include <chrono>

#include "core/CGlobalInfo.h"
#include "display/TextEntry.h"
#include "resources/text/LocalizedText.h"

namespace marovell {
namespace {

struct SupportCategory {
    int type;
    const char* name;    // as the web server knows it
    const char* button;  // with "_on" behind it the face of the chosen one
};

// Each type that setBtnState can be given needs its row here, since getCategory looks it up
// without a test for failure.
constexpr SupportCategory supportCategories[] = {
    {CSupportView::BUTTON_TYPE_STORE, "store", "JOV_Popup_Support_Btn_Small"},
    {CSupportView::BUTTON_TYPE_CONNECTIVITY, "connectivity", "JOV_Popup_Support_Btn_Connectivity"},
    {CSupportView::BUTTON_TYPE_OTHER, "other", "JOV_Popup_Support_Btn_Other"},
};

// It takes the place and the size of a text of the layout.
std::shared_ptr<TextEntry> entryInPlaceOf(Node& blank, TextEntry::Lines lines) {
    constexpr double letterSize = 25;
    constexpr Color ink = 0x1D0B33;
    const auto entry =
        std::make_shared<TextEntry>(blank.width(), blank.height(), lines, "nanumgothic", letterSize, ink);
    // The entry takes over the name as well, and all that is needed of the blank is read before it
    // is removed, as nothing here keeps it alive after that.
    entry->name(blank.name());
    entry->x(blank.x());
    entry->y(blank.y());
    blank.parent()->add(entry);
    blank.removeFromParent();
    return entry;
}

}  // namespace

std::string CSupportView::dateLine(Duration date) {
    using namespace std::chrono;
    constexpr const char* weekdays[] = {"Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"};
    constexpr const char* monthNames[] = {"January", "February", "March",     "April",   "May",      "June",
                                          "July",    "August",   "September", "October", "November", "December"};
    // The date is cut down to whole days for the calendar, and what remains, cut to whole minutes,
    // is the time of day.
    const sys_days midnight{floor<days>(date)};
    const year_month_day today{midnight};
    const hh_mm_ss time{floor<minutes>(date - midnight.time_since_epoch())};
    // ISO weekdays run from 1 for Monday to 7 for Sunday, and months from 1 to 12, hence the - 1:
    // a Friday in April is 5 and 4, which gives index 4 and index 3.
    return std::string(weekdays[weekday(midnight).iso_encoding() - 1]) + ", " +
           monthNames[unsigned(today.month()) - 1] + " " + std::to_string(unsigned(today.day())) + " " +
           std::to_string(int(today.year())) + " " + std::to_string(time.hours().count()) + ":" +
           std::to_string(time.minutes().count()) + " - GMT";
}

CSupportView::CSupportView()
    : Popup("supportdata"),
      m_email(entryInPlaceOf(get("email"), TextEntry::Lines::one)),
      m_description(entryInPlaceOf(get("description"), TextEntry::Lines::several)) {
    for (const SupportCategory& category : supportCategories) {
        onTap(category.button, [this, type = category.type] { setBtnState(type); });
    }
    onTap("submit", [this] { sendData(); });
}

void CSupportView::refresh() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    write("date", dateLine(World::current().loop().date()));
    m_email->text(global.gs_bFBLogin() ? global.gs_oMyInfo().gs_strEmail : "");
    m_description->text("");
    setBtnState(BUTTON_TYPE_STORE);
}

void CSupportView::setBtnState(int type) {
    m_iCurrentType = type;
    // A category has two pictures in the same layout, and just one of them is visible: the "_on"
    // face for the chosen one, the plain face for the others.
    for (const SupportCategory& category : supportCategories) {
        show(category.button, category.type != type);
        show(std::string(category.button) + "_on", category.type == type);
    }
}

std::string CSupportView::getCategory() const {
    return std::ranges::find(supportCategories, m_iCurrentType, &SupportCategory::type)->name;
}

void CSupportView::sendData() {
    constexpr int somethingIsMissing = 12;
    if (m_email->text().empty() || m_description->text().empty()) return CWebSend::tell(localized(somethingIsMissing));
    m_owebSend.send(m_email->text(), getCategory(), m_description->text(), {*this, [this] { onSuccSend(); }});
}

void CSupportView::onDispose() {
    // The sender is a member and not a node in the popup, so it is disposed here, and its loader
    // with it.
    m_owebSend.dispose();
    Popup::onDispose();
}

}  // namespace marovell
