/*
 * Loads fonts, texts and the blackjack pack once into a shared world, then gives each test its own
 * table and ways to measure simulated time.
 */
#include "pieces/PiecesTest.h"

#include "resources/loading/CGameDataLoading.h"
#include "resources/text/LocalizedText.h"
#include "support/GameFonts.h"

namespace marovell {

void Pieces::SetUpTestSuite() {
    world = std::make_unique<PackWorld>();
    // An error inside the loop would otherwise pass unseen by the test that caused it.
    world->loop.onError = [](std::string_view error) { ADD_FAILURE() << error; };
    addGameFonts(Fonts::getInstance());
    LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "en");
    const auto loader = std::make_shared<CGameDataLoading>();
    loader->StartLoad({});
    loader->StartXMLLoad({});
    wait(1s);
    for (const char* group : {"popupcommon", "blackjack"}) loader->StartGroupLoad(group, {});
    wait(10s);
}

Pieces::~Pieces() {
    table->dispose();
}

void Pieces::open(BareTable::Kind kind) {
    if (table) table->dispose();
    table = std::make_shared<BareTable>(kind);
    wait(300ms);
    // Sounds of the opening are dropped, so tests hear only their own.
    world->sound.played.clear();
}

void Pieces::start(std::string_view scene) {
    open(tableScene(scene).kind);
    tableScene(scene).start(*table);
}

double Pieces::secondsUntil(const std::function<bool()>& happened) {
    int hundredths = 0;
    // Checks before each step: something already so takes 0, and 6000 steps of 10 ms make the
    // minute.
    for (; hundredths < 6000 && !happened(); ++hundredths) wait(10ms);
    return hundredths / 100.0;
}

double Pieces::secondsUntilRelease() {
    return secondsUntil([this, before = table->releases.size()] { return table->releases.size() > before; });
}

}  // namespace marovell
