#include "widgets/CityTile.h"

#include "resources/text/LocalizedText.h"

namespace marovell {

CityTile::CityTile(const Look& look, Task tapped)
    : LayoutView("citytile"), m_lamps(std::make_shared<Lamps>(look.hasOppositeLamps)) {
    picture("city", look.picture);
    picture("cityName", look.cityName);
    write("kind", localized(look.text));
    loop("titleLight", look.titleLight);
    get<Container>("lamps").add(m_lamps);
    get("tile").name(look.name);
    get("tile").touched().add(*this, &CityTile::onTouch);
    get<Button>("tile").enabled(bool(tapped));
    onTap("tile", std::move(tapped));
    OnEffectStart();
}

void CityTile::SetScale(double scaleX, double scaleY) {
    get("tile").scaleX(scaleX);
    get("tile").scaleY(scaleY);
}

void CityTile::onTouch(const TouchEvent& touch) {
    constexpr double pressedScale = 0.9;
    if (touch.phase == TouchPhase::began) SetScale(pressedScale, pressedScale);
    if (touch.phase == TouchPhase::ended) SetScale(restingScale, restingScale);
}

}  // namespace marovell
