/*
 * Plays the banners of a tournament and switches the two lights on the table. A banner is made on
 * first use, kept under the name of its clip and replayed from then on. startRound() and
 * resultEffect() stop what is playing before they show another, while the lights change in
 * startRound() alone and so outlast a banner.
 */
#include "table/tournament/CRoundEffectManager.h"

#include "pieces/Props.h"
#include "table/CBlackjackView.h"

namespace marovell {

namespace {

constexpr Point tableLightPlace{668, 40}, greatBannerPlace{679, 327.7}, handBannerPlace{622.9, 327.7},
    outBannerPlace{679, 311};
constexpr int mostHands = 12;

}  // namespace

CRoundEffect::CRoundEffect(const std::string& clip, Point place, Task onEnd) : CClipEffect(std::move(onEnd)) {
    setEffect(clip);
    touchable(false);
    props::place(*this, place);
}

CRoundEffectManager::CRoundEffectManager(CBlackjackView& view)
    : TablePart(view),
      m_oEffectContainer(props::addLayer(view)),
      m_oEliminationRoundEffect(props::addLoop(*element<Container>("oEliminationTableEffect"),
                                               "tablelightEliminationreEffect", tableLightPlace)),
      m_oFinalRoundEffect(
          props::addLoop(*element<Container>("oEliminationTableEffect"), "tablelightFinalreEffect", tableLightPlace)) {}

void CRoundEffectManager::startRound(int hand, HandKind kind, const Task& onEnd) {
    // The lights are set for each hand, also to off, so an ordinary hand puts out the light of the
    // cut before it.
    clear();
    showLoop(*m_oEliminationRoundEffect, kind == HandKind::elimination);
    showLoop(*m_oFinalRoundEffect, kind == HandKind::last);
    // It may capture by reference, as it is used just before this function returns.
    const auto announce = [&](const char* clip, const char* sound) {
        play(clip, greatBannerPlace, onEnd);
        props::play(sound);
    };
    if (kind == HandKind::first) return announce("TourmentBegineffect", "fx_rt_begin");
    if (kind == HandKind::elimination) return announce("ElminationRoundeffect", "fx_rt_elihand");
    if (kind == HandKind::last) return announce("FinalRoundeffect", "fx_rt_finalround");
    // Ordinary hands have banners from 2 to 11. With any other number nothing plays, and `onEnd`
    // isn't called.
    if (hand > 1 && hand < mostHands) {
        play("Hand" + std::to_string(hand) + "effect", handBannerPlace, onEnd);
    }
}

void CRoundEffectManager::resultEffect(std::string_view type, const Task& onEnd) {
    // An unknown type returns before clear(), so it leaves a running banner alone.
    if (type != EFFECT_TYPE_ALLIN && type != EFFECT_TYPE_ELIMINATED) return;
    clear();
    play(type == EFFECT_TYPE_ALLIN ? "allineffect" : "Eliminatedeffect", outBannerPlace, onEnd);
}

void CRoundEffectManager::clear() {
    for (const auto& [name, banner] : m_oHashList) banner->allStopEffect();
}

void CRoundEffectManager::play(const std::string& clip, Point place, const Task& onEnd) {
    // The first use of a name inserts an empty pointer, which is filled at once. Place and `onEnd`
    // go into the banner there, so later calls with that name change neither.
    auto& banner = m_oHashList[clip];
    if (!banner) m_oEffectContainer->add(banner = std::make_shared<CRoundEffect>(clip, place, onEnd));
    banner->OnPlayEffect();
}

}  // namespace marovell
