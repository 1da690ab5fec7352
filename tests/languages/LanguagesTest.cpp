/*
 * Loads the whole pack with the game's fonts and checks its texts in two ways. One test builds
 * every layout in each of five languages and asks for texts that don't fit; the other looks up
 * each letter of the text table in the face.
 */
#include <gtest/gtest.h>

#include <sstream>

#include "base/Utf8.h"
#include "display/Container.h"
#include "display/text/Fonts.h"
#include "driver/Sight.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"
#include "support/GameFonts.h"
#include "tools/gallery/WholePack.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {
namespace {

constexpr auto textTable = "files/resourceAnd/main/language/LocalizedText.csv";

// Hidden and transparent nodes are shown too, down the whole tree, so that texts which appear only
// at times are also measured.
void showAll(Node& node) {
    node.visible(true);
    node.alpha(1);
    if (const auto* const container = dynamic_cast<Container*>(&node)) {
        for (const auto& child : container->children()) showAll(*child);
    }
}

struct Languages : testing::Test {
    Languages() {
        addGameFonts(Fonts::getInstance());
        gallery::loadWholePack(world);
    }
    PackWorld world;
};

TEST_F(Languages, EveryLayoutHasRoomForItsTexts) {
    const std::vector<std::string> layouts = gallery::loadedLayouts(world);
    // Without any layout the loops below would pass and check nothing.
    ASSERT_FALSE(layouts.empty());
    for (const char* language : {"en", "ko", "fr", "de", "it"}) {
        LocalizedText::GetInstance().Load(std::string("../") + textTable, language);
        world.loop.advance(1s);
        for (const std::string& name : layouts) {
            const auto view = std::make_shared<Container>();
            CGUIManager gui;
            gui.addXML(CAssetManager::getInstance().getXml(name), *view);
            showAll(*view);
            EXPECT_EQ(sight::misfitsIn(*view), "") << name << " in " << language;
        }
    }
}

// Another letter would have its whole text set in another face. Italian can't say yes without "Ì".
TEST_F(Languages, TheFaceHasTheLettersOfAllTexts) {
    // Besides the Italian letter, these are the mark at the start of the file and the carriage
    // return that getline leaves at a line's end.
    constexpr std::u32string_view excused = U"\uFEFF\rÌ";
    Font& face = *Fonts::getInstance().typeface("nanumgothicbold")->regular.front();
    std::istringstream lines(world.files.read(world.files.programFolder / textTable).value());
    for (std::string line; std::getline(lines, line);) {
        // nextLetter itself moves the position on, by as many bytes as the letter takes. Glyph 0
        // is the one a font shows for a letter it lacks.
        for (std::size_t at = 0; at < line.size();) {
            const char32_t letter = nextLetter(line, at);
            EXPECT_TRUE(face.letter(letter).glyph != 0 || excused.find(letter) != excused.npos) << line;
        }
    }
}

}  // namespace
}  // namespace marovell
