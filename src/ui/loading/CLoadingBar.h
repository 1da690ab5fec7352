#pragma once

#include "display/SlicedImage.h"
#include "ui/loading/LoadingParts.h"

namespace marovell {

// A brass tube that fills with light, and a line of words above it.
class CLoadingBar : public Container {
public:
    CLoadingBar();

    void fill(double percentage);
    void text(std::string_view text) { m_line->text(text); }

    // Whether the light at the end of the filling moves.
    void play() { m_light->OnPlayEffect(); }
    void stop();

private:
    std::shared_ptr<ThreeSlice> m_filling;
    std::shared_ptr<CClipEffect> m_light;
    std::shared_ptr<LoadingLine> m_line = std::make_shared<LoadingLine>();
};

}  // namespace marovell
