#pragma once

#include <map>
#include <string>

#include "display/Image.h"
#include "display/TextField.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

class SPlayerHands;

// What is shown over a hand in place of its total. `pair` only names the pair's effect for hiding it.
enum class Mark { win, lose, push, bust, blackjack, pair, suitedBlackjack = 7, sameColouredBlackjack };

constexpr bool isBlackjack(Mark mark) {
    return mark == Mark::blackjack || mark >= Mark::suitedBlackjack;
}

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

// A clip over a hand that brings the name of a pair with it, which goes with the clip's end.
class CResultEffect : public Container {
public:
    CResultEffect();

    void setEffect(std::string_view clip, std::string_view loop = {}, bool firstLoop = false, bool secondLoop = true) {
        m_oClip->setEffect(clip, loop, firstLoop, secondLoop);
    }
    void OnPlayEffect(const std::string& rank = {});  // "10" or "Q"; without one no name is shown
    void allStopEffect();

    static std::string getTextureName(const std::string& rank);

private:
    void hideName();

    const std::shared_ptr<CClipEffect> m_oClip;
    std::shared_ptr<Image> m_oPairName;
};

// The effects of a blackjack and of a pair. One takes the place of the other.
class CMissionEffect : public Container {
public:
    // All blackjacks look alike. One that is shown doesn't begin again.
    void OnNormalBlackjackEffectPlay(Point point);

    // The rarer a pair, the more splendid.
    void OnNormalPairEffectPlay(Point point, const std::string& rank);
    void OnSameColoredPairEffectPlay(Point point, const std::string& rank);
    void OnSuitedPairEffectPlay(Point point, const std::string& rank);

    void OnAllPairEffectHide();
    void onAllEffectHide();

    // Nobody here calls these.
    void OnSameColoredBjEffectPlay(Point point) { OnNormalBlackjackEffectPlay(point); }
    void OnSuitedBjEffectPlay(Point point) { OnNormalBlackjackEffectPlay(point); }

private:
    void play(std::string_view clip, std::string_view loop, Point point, const std::string& rank = {});

    std::map<std::string_view, std::shared_ptr<CResultEffect>> m_effects;  // by clip, those that have been played
    bool m_bBlackjackShown = false;
};

// The arrow that bobs over the hand whose turn it is.
class CurrentHandArrow : public CClipEffect {
public:
    CurrentHandArrow() { setEffect("currentHandArrowEffect", {}, true); }

    // Beside the hand's total. For a hand without cards it stays where it was.
    void Show(bool show, const SPlayerHands& hand);
};

}  // namespace marovell
