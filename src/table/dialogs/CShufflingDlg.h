#pragma once

#include <array>

#include "platform/Timer.h"
#include "table/dialogs/TableDialog.h"

namespace marovell {

// Three dots that come one after another, and go together.
class CShufflingAni {
public:
    using Dots = std::array<std::shared_ptr<Node>, 3>;

    explicit CShufflingAni(Dots dots);

    void onStart();
    void onEnd() { m_timer.reset(); }

private:
    void show(std::size_t count);

    const Dots m_dots;
    Timer m_timer{200ms};
};

// Is seen and heard while the shoe is shuffled between two hands. Three dots run behind its word.
class CShufflingDlg : public TableDialog {
public:
    explicit CShufflingDlg(CBlackjackView& view);

    void Show();
    void CloseWindow();

private:
    void onDispose() override { m_dots.onEnd(); }

    CShufflingAni m_dots;
};

}  // namespace marovell
