/*
 * Picks a clip by the number of the emoticon and the season, and plays it in place of the former
 * one.
 */
#include "pieces/seats/CEmoticonAni.h"

#include "pieces/Props.h"
#include "state/CPromotionManager.h"

namespace marovell {

namespace {

// For every day, for Christmas and for Halloween.
constexpr std::array<std::array<const char*, 3>, CEmoticonAni::COUNT> emoticonClips{{
    {"emoticonOneEffect", "emoticonOneEffect_Christmas", "1_emoticon_smile"},
    {"emoticonThreeEffect", "emoticonThreeEffect_Christmas", "3_emoticon_congratulations"},
    {"emoticonFiveEffect", "emoticonFiveEffect_Christmas", "5_emoticon_thankyou"},
    {"emoticonSevenEffect", "emoticonSevenEffect_Christmas", "7_emoticon_good"},
    {"emoticonTenEffect", "emoticonTenEffect_Christmas", "10_emoticon_love"},
    {"emoticonNineEffect", "emoticonNineEffect_Christmas", "9_emoticon_hello"},
    {"emoticonTwoEffect", "emoticonTwoEffect_Christmas", "2_emoticon_angry"},
    {"emoticonSixEffect", "emoticonSixEffect_Christmas", "6_emoticon_upset"},
    {"emoticonFourEffect", "emoticonFourEffect_Christmas", "4_emoticon_cry"},
    {"emoticonEightEffect", "emoticonEightEffect_Christmas", "8_emoticon_stop"},
}};

// The result is a column of the table above: 2 for Halloween, otherwise 1 or 0 by whether the
// Christmas promotion is on. Halloween wins when both are.
std::size_t emoticonSeason() {
    const auto& promotions = CPromotionManager::GetInstance();
    return promotions.GetStatus(CPromotionManager::HALLOWEEN) ? 2 : promotions.GetStatus(CPromotionManager::CHRISTMAS);
}

}  // namespace

CEmoticonAni::CEmoticonAni() : m_season(emoticonSeason()) {}

void CEmoticonAni::Show(int index) {
    // Both 0 and 1 lead to row 0 and 10 leads to row 9, so this check keeps the row inside the
    // table. The old clip is disposed of before the new one is added, or two would show at once.
    if (index < 0 || index > COUNT) return;
    props::disposeChildren(*this);
    props::addClip(*this, emoticonClips[std::size_t(std::max(index, 1) - 1)][m_season])->OnPlayEffect();
}

}  // namespace marovell
