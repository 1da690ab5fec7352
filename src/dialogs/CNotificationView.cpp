#include "dialogs/CNotificationView.h"

#include <nlohmann/json.hpp>

#include "base/TextParts.h"
#include "base/Utf8.h"
#include "core/CGlobalInfo.h"
#include "core/Constants.h"
#include "core/Json.h"
#include "display/Quad.h"
#include "display/TextField.h"

namespace marovell {
namespace {

constexpr double oneLineTop = 167, twoLinesTop = 127, bandMargin = 8;
constexpr int longestNoticeLine = 50;  // in units of UTF-16

std::optional<std::string> noticeForPlayer(std::string_view notice) {
    const auto texts = parseJson(notice);
    if (texts.is_discarded() || texts.is_null()) return std::string(notice);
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
    m_text->name("operator-notice");
    m_text->y(oneLineTop);
    m_text->horizontalAlign(HorizontalAlign::center);
    m_text->autoSize(AutoSize::downwards);
    m_text->outline(TextOutline{.color = 0x0A0A24, .width = 4});
    m_text->glow(TextGlow{.color = 0x0A0A24, .radius = 14});  // nothing below is read between the letters
    add(m_band);
    add(m_text);
    m_paging.onTick = {*this, [this] { Next(); }};
}

void CNotificationView::Show(Container& layer, std::string_view notice) {
    const auto text = noticeForPlayer(notice);
    if (!text) return;
    const auto lines = partsOf(*text, "\n");
    m_lines.assign(lines.begin(), lines.end());
    if (parent() != &layer) layer.add(std::static_pointer_cast<Node>(shared_from_this()));
    m_paging.reset();
    m_paging.start();
    Next();
}

std::string CNotificationView::takeLine() {
    if (m_lines.empty()) return {};
    const std::string line = cutToLine(m_lines.front());
    m_lines.pop_front();
    return line;
}

void CNotificationView::Next() {
    if (m_lines.empty()) return Hide();
    const std::string first = takeLine(), second = takeLine();
    const bool hasTwo = !first.empty() && !second.empty();
    m_text->text(hasTwo ? first + "\n" + second : first + second);
    if (!m_text->text().empty()) m_text->y(hasTwo ? twoLinesTop : oneLineTop);
    m_band->y(m_text->y() - bandMargin);
    m_band->height(m_text->height() + 2 * bandMargin);
}

void CNotificationView::Hide() {
    m_paging.stop();
    removeFromParent();
}

void CNotificationView::onDispose() {
    m_paging.dispose();
    Container::onDispose();
}

}  // namespace marovell
