#include "widgets/Badge.h"

#include "display/SlicedImage.h"
#include "display/TextField.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {

constexpr double badgeHeight = 32, badgeEnds = 19, badgeDigit = 11, badgeTextWidth = 120;

Badge::Badge()
    : m_back(stretched(CAssetManager::getInstance().getTexture("BlackJack_Main_Top_Btn_Inbox_Number_Back"), 0,
                       badgeHeight)),
      m_number(std::make_shared<TextField>(badgeTextWidth, badgeHeight, "", "levelfont", 17, white)) {
    m_back->y(-14);
    m_number->x(-badgeTextWidth / 2);
    m_number->y(-badgeHeight / 2);
    add(m_back);
    add(m_number);
    touchable(false);
    visible(false);
}

void Badge::count(int count) {
    visible(count > 0);
    m_number->text(std::to_string(count));
    m_back->width(badgeEnds + badgeDigit * double(m_number->text().size()));
    m_back->x(-m_back->width() / 2);
}

}  // namespace marovell
