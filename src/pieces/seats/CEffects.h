#pragma once

#include "ui/clips/CClipEffect.h"

namespace marovell {

// A single clip of a seat, seen only while it plays.
class CEffects : public CClipEffect {
public:
    void setEffect(std::string_view name, bool loop = false) { CClipEffect::setEffect(name, {}, loop); }
};

}  // namespace marovell
