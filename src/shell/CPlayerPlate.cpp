#include "shell/CPlayerPlate.h"

#include "core/CApplicationFacade.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "display/Button.h"
#include "display/Image.h"
#include "display/SlicedImage.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {
namespace {

constexpr double textTop = 22, textHeight = 60;

std::shared_ptr<TextField> addText(Container& plate, double x, double width, const char* font, double size) {
    const auto text = std::make_shared<TextField>(width, textHeight, "", font, size, 0xFFF4D6);
    text->x(x);
    text->y(textTop);
    text->horizontalAlign(HorizontalAlign::left);
    text->verticalAlign(VerticalAlign::center);
    text->autoScale(true);
    plate.add(text);
    return text;
}

void signOut(Button&) {
    CGlobalInfo::getInstance().gs_bLogout(true);
    bool askedByPlayer = true;
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, askedByPlayer);
}

}  // namespace

CPlayerPlate::CPlayerPlate(const TexturePtr& background) {
    add(std::make_shared<Image>(background));
    const auto plate = std::make_shared<Container>();
    plate->x(236);
    plate->y(632);
    add(plate);
    const auto& assets = CAssetManager::getInstance();
    const auto back = std::make_shared<ThreeSlice>(assets.getTexture("Player_Plate"), 52, 1);
    back->width(862);
    plate->add(back);
    const auto chip = std::make_shared<Image>(assets.getTexture("Player_Chip"));
    chip->x(296);
    chip->y(22);
    plate->add(chip);
    m_name = addText(*plate, 34, 250, "nanumgothicbold", 30);
    m_chips = addText(*plate, 366, 250, "moneyGold", 40);
    m_chips->color(white);
    m_chips->name("chips");

    const auto button = std::make_shared<Button>(assets.getTexture("Alert_No"), assets.getTexture("Alert_No_Down"));
    button->name("sign-out-button");
    button->x(629);
    button->y(15);
    button->label().text("SIGN OUT");
    button->label().font("nanumgothicbold");
    button->label().size(28);
    button->label().color(0xFFF4D6);
    button->label().outline(TextOutline{.color = 0x4A0719, .width = 2});
    button->triggered().add({*this, signOut});
    plate->add(button);
    refresh();
}

void CPlayerPlate::refresh() {
    const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    m_name->text(player.gs_strName);
    m_chips->text(CCurrencyFormatter::getInstance().formatNumberByString(player.gs_llTotalMoney.toString()));
}

}  // namespace marovell
