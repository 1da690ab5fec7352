#include "table/hand/TableGestures.h"

#include "pieces/animations/HandAnimations.h"
#include "table/CBlackjackView.h"
#include "table/panels/CBetButtonUI.h"
#include "table/tournament/TableGuide.h"

namespace marovell {

namespace {

constexpr double feltTop = 60, feltBottom = 550;
constexpr double phrasesEdge = 125;  // the quick chat's column ends here
constexpr double swipeLength = 100;
constexpr int swipeMoves = 3;
constexpr Duration doubleTapTime = 500ms;

}  // namespace

// Whoever taps something else means that: a player's picture, or the league's bar over the table.
TableGestures::TableGestures(CBlackjackView& view) : TablePart(view) {
    std::vector<std::string> felt{"oEdgeOut", "tablecolor", "oEdgeInTable"};
    for (std::uint32_t seatId = 1; seatId <= MAX_BJPLYAERCOUNT; ++seatId) {
        for (const char* zone : {"mainzone", "pairzone"}) felt.push_back(zone + std::to_string(seatId));
    }
    for (const std::string& part : felt) {
        element(part)->touched().add({*this, [this](const TouchEvent& touch) { onTouchEventHandler(touch); }});
    }
}

void TableGestures::listen(bool on) {
    m_listens = on;
    m_stroke.reset();
    m_firstTap.reset();
}

void TableGestures::onTouchEventHandler(const TouchEvent& touch) {
    if (!m_listens || m_view.guide().isTutorial()) return;
    if (touch.phase == TouchPhase::began) m_stroke = Stroke{touch.finger, touch.place};
    if (!m_stroke || m_stroke->finger != touch.finger) return;
    if (touch.phase == TouchPhase::moved) ++m_stroke->moves;
    if (touch.phase == TouchPhase::ended) onStroke(*std::exchange(m_stroke, std::nullopt), touch.place);
}

void TableGestures::onStroke(const Stroke& stroke, Point end) {
    if (end.y < feltTop || end.y > feltBottom) return m_firstTap.reset();
    if (std::max(std::abs(end.x - stroke.start.x), std::abs(end.y - stroke.start.y)) >= swipeLength) {
        if (stroke.moves >= swipeMoves) decide("STAND", BET_STAND);
        return;
    }
    const Duration now = World::current().loop().now();
    if (!m_firstTap || now - *m_firstTap > doubleTapTime) {
        m_firstTap = now;
    } else if (end.x > phrasesEdge) {
        decide("HIT", BET_HIT);
    }
}

void TableGestures::decide(std::string_view effect, std::uint32_t code) {
    pieces().animations().gs_oScrollBattingAni->StartMove(effect);
    m_view.gs_oBetButtonUI().SendBettingInfo(code);
}

}  // namespace marovell
