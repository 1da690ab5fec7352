#pragma once

#include "display/Container.h"

namespace marovell {

// Darkens the whole stage and takes its touches, behind what is added to it.
class DimLayer : public Container {
public:
    explicit DimLayer(double darkness = 0.7);

protected:
    void darken();   // shows it, in a moment
    void lighten();  // hides it, and what it darkened comes to light again

private:
    const double m_darkness;
};

}  // namespace marovell
