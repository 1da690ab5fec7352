#include "pieces/seats/SeatEffects.h"

#include "pieces/Props.h"
#include "pieces/seats/CEffects.h"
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

void SeatEffects::play(std::string_view layer, std::string_view clip, Point point) {
    const auto effect = std::make_shared<CEffects>();
    effect->setEffect(clip);
    props::place(*effect, point);
    element<Container>(layer)->add(effect);
    effect->OnPlayEffect();
}

void SeatEffects::OnRoundExitProcess(const SEliminationInfo& info, Callback<void(const SEliminationInfo&)> standUp) {
    m_bEliminated = true;
    const Task gone = m_effects.bind([info, standUp] { standUp(info); });
    const char* clip = info.bEliminationRound ? "eliminatedSotherEffect" : "allinotherEffect";
    const Task onEnd = m_effects.bind([this, gone] { sink(gone); });
    props::addClip(*element<Container>("effectlayer"), clip, {100, 69}, onEnd)->OnPlayEffect();
}

void SeatEffects::sink(const Task& gone) {
    constexpr double depth = 200;
    const double home = m_oUserInfoUI->y();
    m_effects.tween(*m_oUserInfoUI, 500ms).y(home + depth).alpha(0).onEnd(m_effects.bind([=, this] {
        m_oUserInfoUI->y(home);
        gone();
    }));
}

void SeatEffects::OnFinalWinner(Point point, Task complete, int round) {
    for (const char* part :
         {"name_txt", "money_txt", "BlackJack_User_Info_bg", "oRankContainer", "oPendant", "icon_Network"}) {
        element(part)->visible(false);
    }
    const Task arrived = m_effects.bind([=, this] { crown(complete, round); });
    m_effects.tween(*m_oUserInfoUI, 500ms).x(point.x).y(point.y).onEnd(arrived);
}

void SeatEffects::crown(const Task& complete, int round) {
    props::addClip(*element<Container>("effectlayer"), "finalwinneravatarEffect", {103, 64}, complete)->OnPlayEffect();
    props::play(round == 1 ? "fx_rt_1r_1st" : "fx_rt_2r_1st");
}

void SeatEffects::playSpecialChange() {
    hideSpecialChangeBadge();
    play("effectlayer", "specialchangeiconlightreEffectEx", {24, 96});
    play("effectlayer", "specialchangetexteffect", {98.1, -3});
}

void SeatEffects::showLightRMStartMineEffect() {
    if (m_seat.isMine()) play("oStartLight", "profileRMMinelight");
}

void SeatEffects::endEffects() {
    m_effects.end();
    endEmoticon();
    for (const char* layer : {"oStartLight", "effectlayer"}) props::disposeChildren(*element<Container>(layer));
}

}  // namespace marovell
