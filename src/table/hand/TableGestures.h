#pragma once

#include <optional>

#include "table/TablePart.h"

namespace marovell {

// While the player may take a card, a double tap on the felt asks for one and a swipe over it stands.
class TableGestures : public TablePart {
public:
    explicit TableGestures(CBlackjackView& view);

    void addTouchEvent() { listen(true); }
    void removeTouchEvent() { listen(false); }

private:
    struct Stroke {
        int finger;
        Point start;
        int moves = 0;
    };

    void listen(bool on);
    void onTouchEventHandler(const TouchEvent& touch);
    void onStroke(const Stroke& stroke, Point end);
    void decide(std::string_view effect, std::uint32_t code);

    bool m_listens = false;
    std::optional<Stroke> m_stroke;  // that began while it listened
    std::optional<Duration> m_firstTap;
};

}  // namespace marovell
