/*
 * Shows which hand of the round begins, by an effect, a row of number pictures and, outside
 * spin-and-go, a notice. Start launches the effect, then sets the numbers, then lets the notice
 * cover them, so the later steps overrule the earlier. The completion flag drops at Start and
 * rises when the effect reports back or finish cuts it short.
 */
#include "table/tournament/CRoundtournamentStartTypeAni.h"

#include "table/tournament/TableTournament.h"

namespace marovell {

namespace {

constexpr int handsAtSpinAndGo = 4, handsBetweenCuts = 4;

}  // namespace

CRoundtournamentStartTypeAni::CRoundtournamentStartTypeAni(CBlackjackView& view)
    : TablePart(view),
      m_hands(isSpinAndGo() ? handsAtSpinAndGo : TableTournament::handsOfRound()),
      m_oRoundEffectMangaer(view) {}

void CRoundtournamentStartTypeAni::Start(int hand) {
    // Lowered before the effect starts, so that a report from it can't be overwritten.
    m_bMoveComplete = false;
    m_oRoundEffectMangaer.startRound(hand, kindOf(hand), {*this, [this] { m_bMoveComplete = true; }});
    setNumber(hand);
    if (!isSpinAndGo()) showNotice(hand);
}

void CRoundtournamentStartTypeAni::finish() {
    m_oRoundEffectMangaer.clear();
    m_bMoveComplete = true;
}

CRoundEffectManager::HandKind CRoundtournamentStartTypeAni::kindOf(int hand) const {
    if (hand == 1) return HandKind::first;
    // With 8 hands, hand 4 is a cut and hand 8 the last; with 12, hands 4 and 8 are cuts; with 4,
    // hand 4 is already the last.
    if (hand <= 0 || hand % handsBetweenCuts != 0) return HandKind::ordinary;
    return hand >= m_hands ? HandKind::last : HandKind::elimination;
}

void CRoundtournamentStartTypeAni::setNumber(int hand) {
    const std::string counter = "BlackJack_" + std::to_string(m_hands) + "Round";
    element("oRound" + std::to_string(m_hands) + "NumContainer")->visible(true);
    // At hand 3 of 8, slots 1 and 2 show nothing, 3 is lit and 4 to 8 are unlit.
    for (int slot = 1; slot <= m_hands; ++slot) {
        const std::string number = std::to_string(slot) + (isSpinAndGo() && slot == 2 ? "_SpinNGo" : "");
        element(counter + "Off" + number)->visible(slot > hand);
        element(counter + "On" + number)->visible(slot == hand);
    }
}

void CRoundtournamentStartTypeAni::showNotice(int hand) {
    const bool isCut = kindOf(hand) == HandKind::elimination, isLast = kindOf(hand) == HandKind::last;
    const std::string hands = std::to_string(m_hands);
    element("BlackJack_Table_Txt_" + hands + "Hand_back")->visible(!isCut && !isLast);
    element("oRound" + hands + "NumContainer")->visible(!isCut && !isLast);
    element("oEliminationHandNoticeMc")->visible(isCut);
    element("oFinalHandNoticeMc")->visible(isLast);
    for (const int each : {2, 4, 8}) {
        element("BlackJack_Table_Txt_Elimination_" + std::to_string(each))->visible(each == hand);
    }
    for (const int each : {4, 8, 12}) {
        element("BlackJack_Table_Txt_Final_" + std::to_string(each))->visible(each == hand);
    }
}

}  // namespace marovell
