#pragma once

#include <map>

#include "table/TablePart.h"

namespace marovell {

// One of the banners, which plays once each time it is shown.
class CRoundEffect : public CClipEffect {
public:
    CRoundEffect(const std::string& clip, Point place, Task onEnd);
};

// The banners of a tournament in the middle of the table, one at a time, and the light that lies on the table for a cut
// and for the last hand.
class CRoundEffectManager : public TablePart {
public:
    enum class HandKind { first, ordinary, elimination, last };

    static constexpr std::string_view EFFECT_TYPE_ALLIN = "allin", EFFECT_TYPE_ELIMINATED = "eliminated";

    explicit CRoundEffectManager(CBlackjackView& view);

    // `onEnd` is called when the banner has gone. One that has been shown before calls what it was given first.
    void startRound(int hand, HandKind kind, const Task& onEnd);
    void resultEffect(std::string_view type, const Task& onEnd = {});  // the player is out
    void clear();

private:
    void play(const std::string& clip, Point place, const Task& onEnd);

    const std::shared_ptr<Container> m_oEffectContainer;
    const std::shared_ptr<CClipEffect> m_oEliminationRoundEffect, m_oFinalRoundEffect;
    std::map<std::string, std::shared_ptr<CRoundEffect>> m_oHashList;  // made when they are first shown
};

}  // namespace marovell
