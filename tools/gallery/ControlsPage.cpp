/*
 * Puts the controls on one page to be tried by hand: check buttons, a running amount, scroll views
 * and clips. Each function adds its titled sections to the page it is given. Objects that are not
 * nodes have no parent to hold them, so they are tied to the page through keep.
 */
#include "display/Button.h"
#include "display/Image.h"
#include "resources/loading/CAssetManager.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"
#include "tools/gallery/WholePack.h"
#include "ui/clips/CClipEffect.h"
#include "ui/clips/CClipSprite.h"
#include "ui/controls/CCheckButton.h"
#include "ui/money/CStageMoneyChange.h"
#include "ui/scroll/CDisplayScroll.h"

namespace marovell::gallery {
namespace {

// Keeps what is no node as long as the page lives.
template <class Kind>
void keep(Container& page, std::shared_ptr<Kind> object) {
    // The listener does nothing; its captured pointer is what keeps the object alive, for as long
    // as the signal holds the listener.
    page.addedToStage().add({page, [object] {}});
}

void switches(Container& page) {
    const auto part = section(page, "Check buttons", 60, 110);
    const auto told = place(*part, caption("", 0, 0), 0, 80);
    told->horizontalAlign(HorizontalAlign::left);
    for (int seat = 1; seat <= 3; ++seat) {
        const auto box =
            place(*part, std::make_shared<Image>(texture({60, 60, 14, 0x0A0A24, 0x15124A})), seat * 90 - 90, 0);
        // The mark is 36 wide in a box of 60, so an offset of 12 centres it: 90 - 78 = 12 for the
        // first seat.
        const auto mark = place(*part, std::make_shared<Image>(texture({36, 36, 18, 0x8EDB3E, 0x126B2B, 0xFFF4D6, 2})),
                                seat * 90 - 78, 12);
        // Holds a plain pointer, so the listener does not prolong the life of the text it is bound
        // to.
        const auto tell = [told = told.get()](bool on, const std::string& name) {
            told->text(name + (on ? " is on" : " is off"));
        };
        const auto check = std::make_shared<CCheckButton>(box, mark, CCheckButton::Listener{*told, tell},
                                                          "SEAT" + std::to_string(seat));
        // The second seat starts off and the others on. The third is checked before it is
        // disabled, to show a faded button that is on.
        seat == 2 ? check->UnCheck() : check->Check();
        if (seat == 3) {
            check->gs_nAlpha(0.3);
            check->gs_bEnable(false);
        }
        keep(page, check);
    }
}

void money(Container& page) {
    const auto part = section(page, "An amount that runs to its goal", 480, 110);
    const auto text = place(*part, std::make_shared<TextField>(300, 60, "0", "nanumgothicbold", 40, 0xFFEA79), 0, 0);
    const auto counter = std::make_shared<CStageMoneyChange>();
    const auto again = place(*part, button("Once more", 160, 50), 320, 5);
    // Starts from 0 each time, so a tap in the middle of a run begins it anew. The counter is a
    // plain pointer here and is kept alive by the page.
    const auto run = [counter = counter.get(), text] {
        counter->SetInitialMoney(0, text.get());
        counter->IncreaseMoney(123'456'700, text);
    };
    again->triggered().add({*counter, [run](Button&) { run(); }});
    run();
    keep(page, counter);
}

std::shared_ptr<Container> tiles(int columns, int rows) {
    const auto made = std::make_shared<Container>();
    for (int i = 0; i < columns * rows; ++i) {
        // Tiles of 100 by 50 with gaps of 16: in four columns the fifth tile opens the second row
        // at 0, 66.
        const auto tile = place(*made, button(std::to_string(i + 1), 100, 50), i % columns * 116, i / columns * 66);
        // The tile changes visibly when tapped, so one can see that a drag across it does not
        // count as a tap.
        tile->triggered().add({*tile, [](Button& tapped) { tapped.alpha(tapped.alpha() == 1 ? 0.5 : 1); }});
    }
    return made;
}

void views(Container& page) {
    const auto part = section(page, "A grid in a scroll view: tap, or drag", 60, 290);
    // Four columns take 448 of the 480 units, which leaves the bar at 470 free. Twenty rows are
    // 1304 high, far more than the 380 shown.
    const auto grid = place(*part, std::make_shared<CDisplayScroll>(480, 380, tiles(4, 20)), 0, 10);
    grid->setScrollBar(470, 4, scrollBarSkin());

    const auto sideways = section(page, "A strip with buttons", 640, 290);
    const auto strip = place(
        *sideways, std::make_shared<CDisplayScroll>(460, 120, tiles(20, 1), false, Orientation::HORIZONTAL), 70, 10);
    for (const int direction : {-1, 1}) {
        const auto arrow = place(*sideways, button(direction < 0 ? "<" : ">", 50, 50), direction < 0 ? 0 : 550, 10);
        // The right arrow passes -12, which moves the strip to the left and brings later tiles in.
        // The 12 matter: a nudge of 9 would stay within the hold area and move nothing.
        arrow->triggered().add(
            {*strip, [strip = strip.get(), direction](Button&) { strip->MoveList(-12 * direction); }});
    }
}

void animations(Container& page) {
    const auto effect = place(*section(page, "A clip effect", 640, 480), std::make_shared<CClipEffect>(), 150, 80);
    effect->setEffect("jovloadingEffect", "", true);
    effect->OnPlayEffect();

    const auto part = section(page, "One picture of a list", 1010, 480);
    const auto pictures = CAssetManager::getInstance().getTextures("Money_Coin");
    const auto coin =
        place(*part, std::make_shared<CClipSprite>(std::make_shared<std::vector<TexturePtr>>(pictures)), 0, 46);
    const auto next = place(*part, button("Next", 120, 50), 110, 55);
    // The lambda carries its own count from tap to tap. It is raised first, so the first tap shows
    // picture 1, and after the last one it wraps to 0.
    const auto turn = [coin = coin.get(), shown = std::size_t(0)](Button&) mutable {
        coin->gotoAndStop(int(++shown % coin->totoalFrame()));
    };
    next->triggered().add({*coin, turn});
}

}  // namespace

std::shared_ptr<Container> controlsPage() {
    const auto page = std::make_shared<Container>();
    switches(*page);
    money(*page);
    views(*page);
    animations(*page);
    return page;
}

}  // namespace marovell::gallery
