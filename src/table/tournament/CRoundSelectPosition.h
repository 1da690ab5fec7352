#pragma once

#include "widgets/LayoutView.h"

namespace marovell {

// The title over the draw for seats, between two lights. It is hidden until the draw begins.
class CRoundSelectPosition {
public:
    explicit CRoundSelectPosition(LayoutView& screen) : m_screen(screen) { hide(); }

    void show() {
        m_screen.show("oSelectpositionDlg");
        for (const char* side : {"lightLeft", "lightRight"}) m_screen.loop(side, "roundPositionLight");
    }
    void hide() { m_screen.show("oSelectpositionDlg", false); }

private:
    LayoutView& m_screen;
};

}  // namespace marovell
