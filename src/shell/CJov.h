#pragma once

#include "mvc/Notifier.h"
#include "resources/loading/CGameDataLoading.h"
#include "startup/Shell.h"

namespace marovell {

class CJovView;
class JOV;

// The game behind the sign-in screen, from one sign-in to the next sign-out. It puts the display's layers one above the
// other, loads what the first screen needs, and registers all that answers notifications; from then on those run the
// game.
class CJov : public Shell, Notifier {
public:
    static ShellFactory factory();

    void Start(CMain& parent, Container& rootView) override;

private:
    void onComplete(JOV& document);
    void onDispose() override;

    std::shared_ptr<CJovView> m_view;
    CGameDataLoading m_loader;
};

}  // namespace marovell
