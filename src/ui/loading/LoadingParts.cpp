/*
 * Builds the shared pieces of the loading screen: lettering, the banded line of words and a
 * looping clip. LoadingLine gets its words from loadingText(), and its text() also decides whether
 * the band is seen.
 */
#include "ui/loading/LoadingParts.h"

#include "resources/loading/CZipManager.h"
#include "resources/text/LocalizedText.h"
#include "ui/layout/CDisplayObjectManager.h"

namespace marovell {

std::shared_ptr<TextField> loadingText(double width, double height, double size, Color color) {
    constexpr int fontName = 1000;
    const std::string font = localized(fontName) + "bold";
    const auto text = std::make_shared<TextField>(width, height, "", font, size, color);
    text->outline(TextOutline{.color = 0x1D0B33, .width = size / 8});
    text->touchable(false);
    return text;
}

LoadingLine::LoadingLine() {
    constexpr double width = 680, height = 42, fading = 70;
    if (const auto band = CDisplayObjectManager::makeImage("Loading_Band", -width / 2, -height / 2)) add(band);
    // 680 less 70 at either side leaves 540 for the words, so they run from -270 to 270 and stay
    // centred on 0.
    m_words = loadingText(width - 2 * fading, height, 25, blue);
    m_words->autoScale(true);
    m_words->x(fading - width / 2);
    m_words->y(-height / 2);
    add(m_words);
}

void LoadingLine::text(std::string_view text) {
    m_words->text(text);
    visible(!text.empty());
}

std::shared_ptr<CClipEffect> loadingEffect(const char* name) {
    const auto effect = std::make_shared<CClipEffect>();
    // Without its XML the clip is returned with no effect set, never as null.
    if (CZipManager::getInstance().GetXML(name)) effect->setEffect(name, "", true);
    return effect;
}

}  // namespace marovell
