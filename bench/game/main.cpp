// The real game, led by scripts, in a window of twice the stage's size: its home screen with popups that open, and two
// hands at a table of five. Mesa draws nothing, so that the game's own time remains, unless GALLIUM_NOOP=0 is set.
//
// And how long a hand lasts for a player who never hesitates, on the clock turned by hand.

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <set>

#include "bench/FrameMeter.h"
#include "display/Display.h"
#include "display/drawing/Page.h"
#include "driver/Script.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {
namespace {

struct Case {
    const char* name;
    const char* way;       // to it, which isn't measured
    const char* measured;  // steps
};

constexpr Case cases[] = {
    {"game-home", "player level 20 chips 50M \n do sign-in \n wait 3s", R"(
        wait 3s
        drag cities 360 0
        wait 3s
        tap store
        wait 2s
        tap close
        tap mission
        wait 2s
        tap close
        tap ticket
        wait 2s
        tap close
        tap inbox
        wait 2s
        tap close
        tap friends
        wait 2s
        tap close
        tap settings
        wait 2s
        tap optiondata/close
        tap player
        wait 2s
        tap profileuidata/close
        do open-lobby free-bet
        wait 2s
        tap lobby/close
        wait 3s
     )"},
    {"game-table",
     "player level 20 chips 50M \n do sign-in \n seat 3 \n bots stand bet 1 \n enter 4000 \n "
     "until TourmentBegineffect 60s",
     R"(
        cards H13 S10 D13 C10 H12 S05 H10 S09 D10 C08 C11 D09 S11
        do round-bet 3
        tap BlackJack_Btn_Bet_Change
        wait 1s
        tap oSpecialChangeCancelBtn
        do decide Hit
        until Hand2effect 40s
        tap BlackJack_Btn_emoticon
        wait 1s
        tap BlackJack_Btn_emoticon_Btn03
        tap BlackJack_Btn_emoticon
        tap userinfo1/blackjack_profile_bg
        wait 1s
        tap profileuidata/close
        do macau-hand "H10 S09 D10 C08"
        until Hand3effect 40s
     )"},
};

std::size_t bytesOfPages() {
    std::set<const Page*> pages;
    for (const TexturePtr& texture : CAssetManager::getInstance().getTextures("")) pages.insert(texture->page().get());
    std::size_t bytes = 0;
    for (const Page* page : pages) bytes += page->bytes();
    return bytes;
}

void measure(const Case& one) {
    const bench::FrameMeter meter(2);
    // He looks rarely: searching the stage takes longer than most frames, and would be measured with them.
    Script game({.pictures = std::filesystem::temp_directory_path(), .betweenLooks = 250ms});
    game.play(one.way);
    const WorldScope scope(game.player().world());
    const std::size_t inGraphicsMemory = meter.follow(one.name, [&] { game.play(one.measured); });
    std::printf("%s mine textures %zu MB\n", one.name, (inGraphicsMemory + bytesOfPages()) >> 20);
}

// From one bet to the next. He bets the same again, and declines and stands at once.
void measureHand(const char* metric, const std::string& bots) {
    constexpr int hands = 200;
    Script game;
    game.play("player level 30 chips 50M \n do sign-in \n bots " + bots + " \n do take-a-seat 100 \n do bet");
    const auto betsAgain = [&player = game.player()] {
        player.press("BlackJack_Btn_Bet_Stand") || player.press("decline");
        return player.press("BlackJack_Btn_Bet_RebetDeal");
    };
    const HandLoop& clock = game.playground().loop;
    Duration begin{0};
    for (int hand = 0; hand <= hands; ++hand) {
        game.waitUntil(betsAgain, "the next hand doesn't come", 2min);
        if (hand == 0) begin = clock.now();
    }
    std::printf("game-hand mine %s %.2f s\n", metric,
                std::chrono::duration<double>(clock.now() - begin).count() / hands);
}

}  // namespace
}  // namespace marovell

int main(int count, char** names) try {
    setenv("GALLIUM_NOOP", "1", 0);
    const std::set<std::string> wanted(names + 1, names + count);
    for (const marovell::Case& one : marovell::cases) {
        if (wanted.contains("game") || wanted.contains(one.name)) marovell::measure(one);
    }
    if (wanted.contains("game") || wanted.contains("game-hand")) {
        marovell::measureHand("alone", "none");
        marovell::measureHand("rivals", "free");
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
