/*
 * Tries a rolling list with 1,000 entries and a few buttons that move it or change its data. The
 * list fills its rows through refresh(); a row's button passes the entry it holds at that moment
 * to the list's callback, which writes it beside the list. Rows number themselves as they are
 * made, which shows how few objects serve the many entries.
 */
#include <numeric>

#include "display/Button.h"
#include "display/Image.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"
#include "tools/gallery/WholePack.h"
#include "ui/scroll/CVRollingList.h"

namespace marovell::gallery {
namespace {

constexpr double rowWidth = 560, rowHeight = 48;

// A row is made once and may stand for many entries. Its object number stays as it is, while
// refresh() changes the entry, so reuse can be seen while scrolling.
class Row : public CRollingItem {
public:
    Row() {
        gallery::place(*this, std::make_shared<Image>(texture({rowWidth - 12, rowHeight - 6, 11, 0x3B2F98, 0x0F0D3C})),
                       0, 3);
        m_text = gallery::place(*this, std::make_shared<TextField>(300, rowHeight, "", "nanumgothicbold", 20, 0xFFF4D6),
                                20, 0);
        m_text->horizontalAlign(HorizontalAlign::left);
        const auto object =
            gallery::place(*this, caption("row object " + std::to_string(++s_made), 0, 0, 140), 250, 14);
        object->horizontalAlign(HorizontalAlign::left);
        const auto choose = button("Choose", 110, 32, Paint::green);
        // Reads m_entry when pressed, not when the row is made, since the entry changes with every
        // refresh().
        choose->triggered().add({*this, [this](Button&) { m_oCallBack(m_entry); }});
        gallery::place(*this, choose, 428, 8);
    }

    void refresh(int entry) {
        m_entry = entry;
        m_text->text("Entry " + std::to_string(entry));
    }

    static inline int s_made = 0;

private:
    int m_entry = 0;
    std::shared_ptr<TextField> m_text;
};

using List = CVRollingList<Row, int>;

// Counts from 1, so the entry at index 499 is 500.
std::vector<int> entries(int count) {
    std::vector<int> made(std::size_t(count), 0);
    std::iota(made.begin(), made.end(), 1);
    return made;
}

}  // namespace

std::shared_ptr<Container> listsPage() {
    // The counter is static and outlives the page; without this, a second visit would go on
    // counting from the first.
    Row::s_made = 0;
    const auto page = std::make_shared<Container>();
    const auto part = section(*page, "1,000 entries: drag, throw, turn the wheel", 60, 110);
    // A height of 576 holds twelve rows of 48.
    const auto list = place(*part,
                            std::make_shared<List>(SRollView{.width = rowWidth,
                                                             .height = 576,
                                                             .itemWidth = rowWidth,
                                                             .itemHeight = rowHeight,
                                                             .iBufferNum = 12,
                                                             .strSkinId = scrollBarSkin()}),
                            0, 10);
    const auto answer = place(*page, caption("", 0, 0, 400), 700, 560);
    answer->horizontalAlign(HorizontalAlign::left);
    answer->size(20);
    const auto tell = [answer = answer.get()](Body entry) {
        // Expects the body to hold an int, as a row passes its m_entry; the pointer is used
        // without a check.
        answer->text("You chose entry " + std::to_string(*entry.as<int>()));
    };
    list->gs_callBack({*answer, tell});
    list->setDataprovide(entries(1000));

    const std::pair<const char*, std::function<void(List&)>> actions[] = {
        {"To the start", [](List& rows) { rows.resetPosition(); }},
        {"To entry 500", [](List& rows) { rows.MoveListPos(499); }},
        {"To the end", [](List& rows) { rows.MoveListPos(988); }},
        {"Only 5 entries", [](List& rows) { rows.chageProvide(entries(5)); }},
        {"1,000 entries", [](List& rows) { rows.chageProvide(entries(1000)); }},
    };
    double y = 120;
    for (const auto& [name, action] : actions) {
        const auto jump = place(*page, button(name, 240, 56), 700, y);
        // The action is copied, because the table of actions is gone once the page is built. The
        // list is held by plain pointer and is named as the owner of the callback.
        jump->triggered().add({*list, [action, list = list.get()](Button&) { action(*list); }});
        y += 74;
    }
    list->MoveListPos(499, 20);
    return page;
}

}  // namespace marovell::gallery
