#pragma once

#include "table/tournament/CRoundEffectManager.h"

namespace marovell {

// Announces each hand of a tournament, and counts it on the table: past hands have gone, this one is lit. For a cut and
// for the last hand of a round the count gives way to a notice.
class CRoundtournamentStartTypeAni : public TablePart {
public:
    explicit CRoundtournamentStartTypeAni(CBlackjackView& view);

    void Start(int hand);
    void finish();
    bool gs_bMoveComplete() const { return m_bMoveComplete; }  // the hand's banner has gone

    void OnEliminatedEffect() { m_oRoundEffectMangaer.resultEffect(CRoundEffectManager::EFFECT_TYPE_ELIMINATED); }
    void OnAllinEffect() { m_oRoundEffectMangaer.resultEffect(CRoundEffectManager::EFFECT_TYPE_ALLIN); }

private:
    using HandKind = CRoundEffectManager::HandKind;

    HandKind kindOf(int hand) const;
    void setNumber(int hand);
    void showNotice(int hand);
    void onDispose() override { m_oRoundEffectMangaer.dispose(); }

    const int m_hands;
    CRoundEffectManager m_oRoundEffectMangaer;
    bool m_bMoveComplete = false;
};

}  // namespace marovell
