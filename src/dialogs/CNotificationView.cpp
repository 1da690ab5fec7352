#include "dialogs/CNotificationView.h"

#include <nlohmann/json.hpp>

#include "base/TextParts.h"
#include "base/Utf8.h"
#include "core/CGlobalInfo.h"
#include "core/Constants.h"
#include "core/Json.h"
#include "display/Foreground.h"
#include "display/Quad.h"
#include "display/TextField.h"

namespace marovell {
namespace {

constexpr double oneLineTop = 167, twoLinesTop = 127, bandMargin = 8;
constexpr Duration calm = 500ms, timeToRead = 4s;
constexpr int longestNoticeLine = 50;  // in units of UTF-16

std::optional<std::string> noticeForPlayer(std::string_view notice, const nlohmann::json& texts) {
    if (!texts.is_object()) return std::string(notice);  // a date, say, is valid JSON too
    auto text = texts.find(CGlobalInfo::getInstance().gs_strCurrentLocale().substr(0, 2));
    if (text == texts.end() || text->is_null()) text = texts.find("default");
    if (text == texts.end() || !text->is_string() || *text == "") return {};
    return text->get<std::string>();
}

std::string cutToLine(std::string_view text) {
    std::size_t end = 0;
    for (int units = 0; end < text.size();) {
        std::size_t next = end;
        units += nextLetter(text, next) > 0xFFFF ? 2 : 1;
        if (units > longestNoticeLine) break;
        end = next;
    }
    return std::string(text.substr(0, end));
}

}  // namespace

CNotificationView::CNotificationView()
    : m_band(std::make_shared<Quad>(Constants::STAGE_WIDTH, 1, 0)),
      m_text(std::make_shared<TextField>(Constants::STAGE_WIDTH, 0, "", "nanumgothicbold", 36, 0xFFF000)) {
    touchable(false);
    m_band->alpha(0.5);
    m_text->y(oneLineTop);
    m_text->horizontalAlign(HorizontalAlign::center);
    m_text->autoSize(AutoSize::downwards);
    m_text->outline(TextOutline{.color = 0x0A0A24, .width = 4});
    m_text->glow(TextGlow{.color = 0x0A0A24, .radius = 14});  // nothing below is read between the letters
    add(m_band);
    add(m_text);
    m_paging.onTick = {*this, [this] { Next(); }};
    m_watch.onTick = {*this, [this] { makeWay(); }};
}

void CNotificationView::Show(Container& layer, std::string_view notice) {
    const auto texts = parseJson(notice);
    const auto text = noticeForPlayer(notice, texts);
    if (!text) return;
    const bool waits = texts.is_object() && texts.value("waits", nlohmann::json()) == true;
    std::deque<Page> pages;
    const auto lines = partsOf(*text, "\n");
    for (std::size_t i = 0; i < lines.size(); i += 2) {
        pages.push_back({cutToLine(lines[i]), i + 1 < lines.size() ? cutToLine(lines[i + 1]) : "", waits});
    }
    if (!waits) {
        if (isRead()) m_pages.pop_front();
        std::erase_if(m_pages, [](const Page& page) { return !page.waits; });
    }
    const bool isFirst = !waits || m_pages.empty();
    m_pages.insert(waits ? m_pages.end() : m_pages.begin(), pages.begin(), pages.end());
    if (parent() != &layer) layer.add(std::static_pointer_cast<Node>(shared_from_this()));
    if (isFirst) begin();
}

void CNotificationView::begin() {
    if (m_pages.empty()) return Hide();
    const auto& [first, second, waits] = m_pages.front();
    m_text->name(waits ? "house-notice" : "operator-notice");
    const bool hasTwo = !first.empty() && !second.empty();
    m_text->text(hasTwo ? first + "\n" + second : first + second);
    if (!m_text->text().empty()) m_text->y(hasTwo ? twoLinesTop : oneLineTop);
    m_band->y(m_text->y() - bandMargin);
    m_band->height(m_text->height() + 2 * bandMargin);
    m_paging.stop();
    m_paging.start();
    m_watch.start();
    visible(true);
    m_shownAt = m_coveredAt = World::current().loop().now();
    makeWay();
}

// Popups that follow each other leave a moment in which it would only flash.
void CNotificationView::makeWay() {
    const Duration now = World::current().loop().now();
    if (!Foreground::current().isEmpty()) m_coveredAt = now;
    const bool mayBeSeen = !m_pages.front().waits || now >= m_coveredAt + calm;
    if (mayBeSeen == visible()) return;
    if (isRead()) return Next();
    visible(mayBeSeen);
    m_shownAt = now;
    m_paging.stop();
    if (mayBeSeen) m_paging.start();
}

bool CNotificationView::isRead() const {
    return !m_pages.empty() && visible() && World::current().loop().now() >= m_shownAt + timeToRead;
}

void CNotificationView::Next() {
    if (!m_pages.empty()) m_pages.pop_front();
    begin();
}

void CNotificationView::Hide() {
    m_pages.clear();
    m_paging.stop();
    m_watch.stop();
    removeFromParent();
}

void CNotificationView::onDispose() {
    m_paging.dispose();
    m_watch.dispose();
    Container::onDispose();
}

}  // namespace marovell
