#pragma once

#include <string>

#include "display/Image.h"
#include "display/TextField.h"
#include "pieces/StepScope.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

// What is shown over a hand in place of its total. `pair` only names the pair's effect for hiding it.
enum class Mark { win, lose, push, bust, blackjack, pair, suitedBlackjack = 7, sameColouredBlackjack };

// The tag with a hand's total: dark while the hand is played, golden when it is final.
class CSum : public Container {
public:
    CSum();

    void ChangeText(std::string_view text) { m_oText->text(text); }
    const std::string& GetText() const { return m_oText->text(); }
    void ChangeColor(bool isFinal);

private:
    std::shared_ptr<Image> m_oTag;
    std::shared_ptr<TextField> m_oText;
};

// The tag of a hand that has lost, pushed or bust.
class CMark : public Image {
public:
    CMark() { ChangeText(Mark::lose); }

    void ChangeText(Mark mark);
};

// The effects of a blackjack and of a pair. One takes the place of the other.
class CMissionEffect : public Container {
public:
    CMissionEffect();

    void OnNormalBlackjackEffectPlay(Point point);  // one that is shown doesn't begin again
    void OnNormalPairEffectPlay(Point point, const std::string& rank);
    void OnAllPairEffectHide();
    void onAllEffectHide();

    static std::string getTextureName(const std::string& rank);  // of a pair of "10" or "Q"

private:
    std::shared_ptr<CClipEffect> m_oBlackjack, m_oPair;
    std::shared_ptr<Image> m_oPairName;
    bool m_bBlackjackShown = false;
    StepScope m_pop;
};

// The arrow that bobs over the hand whose turn it is.
class CurrentHandArrow : public CClipEffect {
public:
    CurrentHandArrow() { setEffect("currentHandArrowEffect", {}, true); }

    // Over the cards that begin at an anchor; without one it stays where it was.
    void Show(bool show, std::optional<Point> anchor = {});
};

}  // namespace marovell
