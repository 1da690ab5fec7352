#include "ui/loading/LoadingParts.h"

#include "resources/loading/CZipManager.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

std::shared_ptr<TextField> loadingText(double width, double height, double size, Color color) {
    const std::string font = LocalizedText::GetInstance().Get("1000") + "bold";
    const auto text = std::make_shared<TextField>(width, height, "", font, size, color);
    text->outline(TextOutline{.color = 0x1D0B33, .width = size / 8});
    text->touchable(false);
    return text;
}

std::shared_ptr<CClipEffect> loadingEffect(const char* name) {
    const auto effect = std::make_shared<CClipEffect>();
    if (CZipManager::getInstance().GetXML(name)) effect->setEffect(name, "", true);
    return effect;
}

}  // namespace marovell
