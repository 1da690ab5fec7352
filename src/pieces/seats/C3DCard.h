#pragma once

#include "display/Container.h"
#include "display/Image.h"
#include "pieces/StepScope.h"

namespace marovell {

// The back of a card that stands in for the hole card while the dealer peeks: it rises, tilts and darkens, and lies
// down again.
class C3DCard : public Container {
public:
    C3DCard();

    void Peek(Point middle, Task complete);
    void Finish();  // a peek is complete at once
    void Clear();   // it ends, and nobody is told

private:
    void ShadowUp();

    std::shared_ptr<Image> m_oShadow;
    Task m_complete;
    StepScope m_motion;
};

}  // namespace marovell
