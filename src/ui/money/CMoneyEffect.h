#pragma once

#include "display/Node.h"

namespace marovell {

// The end of a sign that has told by how much somebody's money has changed.
class CMoneyEffect {
public:
    // Only a gain can end in a sparkle.
    explicit CMoneyEffect(bool endsInSparkle = false) : m_endsInSparkle(endsInSparkle) {}

    // Nobody here calls this. A sign that CPoolETCManager has lent sinks away after a moment, and goes back.
    void OnEndAni(Node& sign, bool isPlus) const;

private:
    bool m_endsInSparkle;
};

}  // namespace marovell
