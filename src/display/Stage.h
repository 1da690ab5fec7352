#pragma once

#include "display/Container.h"
#include "display/Touches.h"

namespace marovell {

// The root of a tree that a window shows: 1334 x 750 units, whatever the size of the window. It works without one, too.
class Stage : public Container {
public:
    static constexpr double stageWidth = 1334, stageHeight = 750;

    Stage();
    ~Stage() override;

    // The pixels of the window to one unit, as far as it is known. Texts are drawn for them.
    double density() const { return m_density; }
    void density(double density);

    DrawList& drawList() { return m_list; }
    Touches& touches() { return m_touches; }

protected:
    Node* hitContent(Point point) override;

private:
    double m_density = 1;
    DrawList m_list;
    Touches m_touches{*this};
};

}  // namespace marovell
