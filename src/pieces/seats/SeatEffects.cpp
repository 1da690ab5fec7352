#include "pieces/seats/SeatEffects.h"

#include "core/CRandomNum.h"
#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"

namespace marovell {

std::string SeatEffects::EmoticonText(int index) {
    constexpr int firstTextKey = 78;
    constexpr std::array endings{"!", "!", "", "!!", "!!", "", "", "!!", "!!"};
    const int phrase = index - CEmoticonAni::COUNT - 1;
    if (index == LAST_EMOTICON) return exclaimed("10") + "!";
    return localized(firstTextKey + phrase) + endings.at(std::size_t(phrase));
}

SeatEffects::SeatEffects(const Seat* seat) : SeatPanel(seat) {
    element<Container>("oEmoticonSp")->add(m_oEmoticon);
    const bool canChange = TablePieces::isTournament() && !CChannelListManager::getInstance().isSpinAndGoChosen();
    if (!canChange) hideSpecialChangeBadge();
    say({});
}

void SeatEffects::OnEmoticonShow(int index) {
    say({});
    m_oEmoticon->Show(index);
    if (index <= CEmoticonAni::COUNT || index > LAST_EMOTICON) return;
    say(EmoticonText(index));
    m_phrase.timer(1s, [this] { say({}); });
}

void SeatEffects::endEmoticon() {
    say({});
    props::disposeChildren(*m_oEmoticon);
}

void SeatEffects::say(const std::string& words) {
    m_phrase.end();
    element<TextField>("oEMTxt")->text(words);
    element("BlackJack_Table_Chat_Bubble")->visible(!words.empty());
}

std::shared_ptr<CClipEffect> SeatEffects::play(std::string_view layer, std::string_view clip, Point point, Task onEnd) {
    const auto effect = props::addClip(*element<Container>(layer), clip, point, std::move(onEnd));
    effect->OnPlayEffect();
    return effect;
}

void SeatEffects::OnRoundExitProcess(const SEliminationInfo& info, Callback<void(const SEliminationInfo&)> standUp) {
    m_bEliminated = true;
    const Task gone = m_effects.bind([info, standUp] { standUp(info); });
    const char* clip = info.bEliminationRound ? "eliminatedSotherEffect" : "allinotherEffect";
    m_oOutEffect = play("effectlayer", clip, {100, 69}, m_effects.bind([this, gone] { sink(gone); }));
}

// The stamp stays on his picture.
void SeatEffects::sink(const Task& gone) {
    constexpr int lastFrame = 0;
    constexpr double depth = 200;
    const double home = m_oUserInfoUI->y();
    m_oOutEffect->setFrame(lastFrame);
    m_effects.tween(*m_oUserInfoUI, 500ms).y(home + depth).alpha(0).onEnd(m_effects.bind([=, this] {
        m_oUserInfoUI->y(home);
        m_oOutEffect->allStopEffect();
        gone();
    }));
}

void SeatEffects::OnFinalWinner(Point point, Task complete, int round) {
    constexpr double growth = 0.6;
    for (const char* part : {"name_txt", "money_txt", "BlackJack_User_Info_bg", "oRankContainer", "oPendant",
                             "icon_Network", "BlackJack_Table_Change", "exit_back", "exit_txt"}) {
        element(part)->visible(false);
    }
    const Node& middle = *element("oStartLight");
    auto move = m_effects.tween(*m_oUserInfoUI, 500ms).ease("easeOut").scale(1 + growth);
    move.x(point.x - growth * middle.x()).y(point.y - growth * middle.y());
    move.onEnd(m_effects.bind([=, this] { crown(complete, round); }));
}

void SeatEffects::crown(const Task& complete, int round) {
    const auto crowning = std::make_shared<CClipEffect>(complete);
    crowning->setEffect("finalwinneravatarEffect", "finalwinneravatarloopEffect");
    props::place(*crowning, {103, 64});
    element<Container>("effectlayer")->add(crowning);
    crowning->OnPlayEffect();
    props::addLoop(*element<Container>("oStartLight"), "finalwinnerlightEffect")->OnPlayEffect();
    props::play(round == 1 ? "fx_rt_1r_1st" : "fx_rt_2r_1st");
}

void SeatEffects::playSpecialChange() {
    hideSpecialChangeBadge();
    play("effectlayer", "specialchangeiconlightreEffectEx", {24, 96});
    play("effectlayer", "specialchangetexteffect", {98.1, -3});
}

void SeatEffects::showLightRMStartMineEffect() {
    if (!m_seat.isMine()) return;
    play("oStartLight", "profileRMMinelight", {}, m_effects.bind([this] { sparkle(); }));
}

void SeatEffects::startIdleLight() {
    stopIdleLight();
    m_idle.every(10s, [this] {
        if (CRandomNum::iRange(0, 99) >= 50) sparkle();
    });
}

void SeatEffects::stopIdleLight() {
    m_idle.end();
    if (m_oLightEffect) std::exchange(m_oLightEffect, nullptr)->dispose();
}

void SeatEffects::sparkle() {
    constexpr Point middleOfPicture{99.5, 68.5};
    if (!m_oLightEffect) {
        m_oLightEffect = std::make_shared<CEffects>();
        m_oLightEffect->setEffect("profileidlelight");
        props::place(*m_oLightEffect, middleOfPicture);
        element<Container>("effectlayer")->add(m_oLightEffect);
    }
    m_oLightEffect->OnPlayEffect();
}

void SeatEffects::endEffects() {
    m_effects.end();
    stopIdleLight();
    endEmoticon();
    for (const char* layer : {"oStartLight", "effectlayer"}) props::disposeChildren(*element<Container>(layer));
}

}  // namespace marovell
