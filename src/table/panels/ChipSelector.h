#pragma once

#include "display/Image.h"
#include "display/motion/Tween.h"
#include "table/TablePart.h"

namespace marovell {

// The strip of chips in the bet panel. Four are seen at once, and arrows bring the others. The chosen one bobs in a
// ring and is what a tap on a betting zone bets. At first that is the minimum bet. Chips that the player can't afford
// are grey and can't be chosen; when the chosen one becomes too dear, the largest that he can pay takes its place.
class ChipSelector : public TablePart {
public:
    static constexpr int noChip = -1;

    explicit ChipSelector(CBlackjackView& view);

    // The chips of a table, in hundredths and ascending. `group` is one of the content file "gamedata".
    static std::vector<BigInt> chipsFor(std::string_view group, const BigInt& minimumBet);

    void Init();  // takes the chips of the room, and chooses its minimum bet
    void slide(bool in);

    int gs_iSelectChipIndex() const { return m_iSelectChipIndex; }
    const BigInt& gs_llSelectBetMoney() const { return m_llSelectBetMoney; }

    void CheckChipEnable();  // for the money at the player's seat
    void TopSelectChip();    // the largest that he can pay, or none

    // For the tutorial.
    void touchable(bool on);
    std::shared_ptr<Image> SelectChip(int index);  // no other takes touches then; nothing when there is no such chip
    void SetChipPosition(int first);

private:
    struct Chip {
        std::shared_ptr<Image> image;
        BigInt value;
    };

    int count() const { return static_cast<int>(m_vChips.size()); }
    BigInt money() const;
    int largestWithin(const BigInt& money) const;
    void choose(int index);
    void DefaultSelectChip();
    void onChip(int index);
    void ChipSelectAnimationStart();
    void ChipAnimationStop();
    void showFrom(int first);
    void showRing();
    void placeRings();

    std::shared_ptr<Node> m_oStrip;
    std::shared_ptr<Container> m_oHolder;
    std::array<std::shared_ptr<Button>, 2> m_arrows;
    std::shared_ptr<CClipEffect> m_oChipselect, m_oChipseRectSelect;
    std::vector<Chip> m_vChips;
    double m_nChipLeftPosX;

    int m_iSelectChipIndex = noChip;
    BigInt m_llSelectBetMoney;
    int m_iSelectChipIndexBefor = noChip;
    int m_iCurrentSectionIndex = 0;  // the first chip that is seen
    Tween m_oChipAni, m_slide;
};

}  // namespace marovell
