#pragma once

#include "dialogs/DimLayer.h"

namespace marovell {

class CClipEffect;

// Keeps the player from touching anything while he waits for an answer, and shows chips that go round meanwhile.
class CWaitDialogView : public DimLayer {
public:
    CWaitDialogView();

    void startMovie();
    void endMovie();

private:
    std::shared_ptr<CClipEffect> m_chips;
};

}  // namespace marovell
