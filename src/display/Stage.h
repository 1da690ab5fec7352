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

    DrawList& drawList() { return m_list; }
    Touches& touches() { return m_touches; }

private:
    DrawList m_list;
    Touches m_touches{*this};
};

}  // namespace marovell
