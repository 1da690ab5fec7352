#include "pieces/seats/SeatEffects.h"

#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"

namespace marovell {

std::string SeatEffects::EmoticonText(int index) {
    constexpr int firstTextKey = 78;
    constexpr std::array endings{"!", "!", "", "!!", "!!", "", "", "!!", "!!"};
    const int phrase = index - CEmoticonAni::COUNT - 1;
    if (index == LAST_EMOTICON) return "10!!";
    return LocalizedText::GetInstance().Get(std::to_string(firstTextKey + phrase)) + endings.at(std::size_t(phrase));
}

SeatEffects::SeatEffects(const Seat& seat, TablePieces& table) : SeatPanel(seat, table) {
    element<Container>("oEmoticonSp")->add(m_oEmoticon);
    const auto& channels = CChannelListManager::getInstance();
    const bool canChange = TablePieces::isTournament() && !channels.IsSpinAndGo(channels.gs_iNowChannelCode());
    if (!canChange) hideSpecialChangeBadge();
    say({});
}

void SeatEffects::OnEmoticonShow(int index) {
    say({});
    m_oEmoticon->Show(index);
    if (index <= CEmoticonAni::COUNT || index > LAST_EMOTICON) return;
    say(EmoticonText(index));
    m_effects.after(1s, [this] { say({}); });
}

void SeatEffects::say(const std::string& words) {
    element<TextField>("oEMTxt")->text(words);
    element("BlackJack_Table_Chat_Bubble")->visible(!words.empty());
}

void SeatEffects::play(Container& layer, std::string_view clip, Point point, Task onEnd) {
    props::addClip(layer, clip, point, std::move(onEnd))->OnPlayEffect();
}

void SeatEffects::OnRoundExitProcess(const SEliminationInfo& info, Callback<void(const SEliminationInfo&)> standUp) {
    m_bEliminated = true;
    const auto sink = [this, info, standUp] {
        const double home = m_oUserInfoUI->y();
        m_effects.tween(*m_oUserInfoUI, 500ms).y(home + 200).alpha(0).onEnd(m_effects.bind([=, this] {
            m_oUserInfoUI->y(home);
            standUp(info);
        }));
    };
    const char* clip = info.bEliminationRound ? "eliminatedSotherEffect" : "allinotherEffect";
    play(*element<Container>("effectlayer"), clip, {100, 69}, m_effects.bind(sink));
}

void SeatEffects::OnFinalWinner(Point point, Task complete, int round) {
    for (const char* part : {"name_txt", "money_txt", "BlackJack_User_Info_bg", "oRankContainer", "oPendant",
                             "icon_Network", "BlackJack_Table_Change"}) {
        element(part)->visible(false);
    }
    m_effects.tween(*m_oUserInfoUI, 500ms).x(point.x).y(point.y).onEnd(m_effects.bind([=, this] {
        const auto crowning = std::make_shared<CClipEffect>(complete);
        crowning->setEffect("finalwinneravatarEffect", "finalwinneravatarloopEffect");
        props::place(*crowning, {103, 64});
        element<Container>("effectlayer")->add(crowning);
        crowning->OnPlayEffect();
        props::play(round == 1 ? "fx_rt_1r_1st" : "fx_rt_2r_1st");
    }));
}

void SeatEffects::playSpecialChange() {
    hideSpecialChangeBadge();
    play(*element<Container>("effectlayer"), "specialchangeiconlightreEffectEx", {24, 96});
    play(*element<Container>("effectlayer"), "specialchangetexteffect", {98.1, -3});
}

void SeatEffects::showLightRMStartMineEffect() {
    if (m_owner.isMine()) play(*element<Container>("oStartLight"), "profileRMMinelight", {});
}

void SeatEffects::endEffects() {
    m_effects.end();
    say({});
    props::disposeChildren(*m_oEmoticon);
    for (const char* layer : {"oStartLight", "effectlayer"}) props::disposeChildren(*element<Container>(layer));
}

}  // namespace marovell
