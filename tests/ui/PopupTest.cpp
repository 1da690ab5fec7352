/*
 * Opens and closes popups through the CDialogManager singleton and compares the children of its
 * root, the reference count and the messages sent. A popup shows up by its name and an overlay,
 * which has none, as "-", so "-a-b" reads from the bottom to the top. The stop and start messages
 * and the owners' callbacks go into one log, which makes their order visible. Overlays outlive
 * their popups until the next frame, so some checks come before and some after a step of 20 ms.
 */
#include <gtest/gtest.h>

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "display/Button.h"
#include "display/Display.h"
#include "display/Quad.h"
#include "display/motion/StageClock.h"
#include "resources/loading/CAssetManager.h"
#include "support/Overheard.h"
#include "support/TestWorld.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

class PopupTest : public testing::Test {
protected:
    // The ear is opened before the first popup, so that its stop message is heard too.
    PopupTest() {
        Ear::open({SFacadeMessage::HOME_ANI_ALLSTOP, SFacadeMessage::HOME_ANI_ALLSTART},
                  [this](const Notification& sent) {
                      log += sent.name() == SFacadeMessage::HOME_ANI_ALLSTOP ? "stop " : "start ";
                  });
        Display::current().stage().add(root);
        popups.gs_oRoot(root);
    }

    static std::shared_ptr<Quad> popUp(const char* name) {
        const auto made = std::make_shared<Quad>(200, 100);
        made->name(name);
        return made;
    }
    static std::string shownIn(const Container& container) {
        std::string shown;
        for (const auto& child : container.children()) shown += child->name().empty() ? "-" : child->name();
        return shown;
    }
    Task note(std::string text) {
        return {world, [this, text] { log += text; }};
    }

    TestWorld world;
    std::string log;
    std::shared_ptr<Container> root = std::make_shared<Container>();
    CDialogManager& popups = CDialogManager::getInstance();
    const std::shared_ptr<Quad> a = popUp("a"), b = popUp("b"), c = popUp("c");
};

TEST_F(PopupTest, StacksPopupsOverTheirOverlays) {
    EXPECT_TRUE(popups.addPopUp(a));
    EXPECT_TRUE(popups.addPopUp(b));
    // With both flags false there is no overlay and no centring: c stays at 0, 0.
    EXPECT_TRUE(popups.addPopUp(c, {}, false, false));
    EXPECT_FALSE(popups.addPopUp(b));
    EXPECT_FALSE(popups.addPopUp(nullptr));
    EXPECT_EQ(shownIn(*root), "-a-bc");
    EXPECT_EQ(popups.s_iReferenceCount, 3);
    // The stop message is sent for the first popup and not again for those above it.
    EXPECT_EQ(log, "stop ");

    EXPECT_FALSE(popups.isTopLevelPopUp(a.get()));
    // b counts as top level although c lies over it, for c brought no overlay. a does not, as the
    // overlay of b covers it.
    EXPECT_TRUE(popups.isTopLevelPopUp(b.get()));
    EXPECT_TRUE(popups.isTopLevelPopUp(c.get()));

    // The middle of a stage of 1334 by 750: (1334 - 200) / 2 = 567 and (750 - 100) / 2 = 325.
    const Rect middle{567, 325, 200, 100};
    EXPECT_EQ(a->bounds(), middle);
    EXPECT_EQ(c->bounds(), (Rect{0, 0, 200, 100}));
    EXPECT_EQ(root->children()[0]->bounds(), (Rect{0, 0, 1334, 750}));

    const auto other = std::make_shared<Container>();
    Display::current().stage().add(other);
    // Another root takes over popups and overlays in their order.
    popups.gs_oRoot(other);
    EXPECT_EQ(shownIn(*root), "");
    EXPECT_EQ(shownIn(*other), "-a-bc");
    EXPECT_TRUE(popups.isTopLevelPopUp(b.get()));

    popups.dispose();
    EXPECT_EQ(shownIn(*other), "");
    EXPECT_FALSE(popups.containPopup(a.get()));
    // dispose() empties the root but leaves the count. It goes back to 0 when the assets are
    // disposed, as the next test shows.
    EXPECT_EQ(popups.s_iReferenceCount, 3);

    other->removeFromParent();  // nor does it keep what was opened out of sight
    popups.addPopUp(a);
    popups.dispose();
    EXPECT_EQ(shownIn(*other), "");
    EXPECT_FALSE(popups.containPopup(a.get()));
}

TEST_F(PopupTest, RefusesWhatIsDisposedAndCountsAnewAfterASignOut) {
    a->dispose();
    EXPECT_FALSE(popups.addPopUp(a));
    EXPECT_EQ(shownIn(*root), "");
    popups.addPopUp(b);
    CAssetManager::getInstance().dispose();
    EXPECT_EQ(popups.s_iReferenceCount, 0);
}

TEST_F(PopupTest, RemovesPopupsOnceAndTellsTheirOwner) {
    popups.addPopUp(a);
    // The callback asks the manager about its own popup: it runs after the removal, so it finds it
    // closed, and before the start message.
    popups.addPopUp(b, {world, [this] { log += popups.isPopUp(b.get()) ? "open " : "closed "; }});
    popups.removePopUp(*b);
    EXPECT_EQ(log, "stop closed start ");
    EXPECT_THROW(popups.removePopUp(*b), std::invalid_argument);
    EXPECT_EQ(popups.s_iReferenceCount, 1);
    // The overlay of b is still there; it goes with the next frame.
    EXPECT_EQ(shownIn(*root), "-a-");

    // Added again before the frame in which its overlay goes, it keeps the new one.
    popups.addPopUp(b);
    world.loop.advance(20ms);
    EXPECT_EQ(shownIn(*root), "-a-b");

    // With true the popup is not just taken away but disposed as well.
    popups.removePopUp(*b, true);
    EXPECT_TRUE(b->disposed());
    world.loop.advance(20ms);
    EXPECT_EQ(shownIn(*root), "-a");
}

TEST_F(PopupTest, LetsGoOfWhatLeavesTheStageByItself) {
    popups.addPopUp(a);
    // Taken off behind the manager's back, the popup is forgotten, but the count stays at 1 and
    // the overlay goes a frame later.
    a->removeFromParent();
    EXPECT_FALSE(popups.containPopup(a.get()));
    EXPECT_EQ(popups.s_iReferenceCount, 1);
    EXPECT_THROW(popups.removePopUp(*a), std::invalid_argument);
    world.loop.advance(20ms);
    EXPECT_EQ(shownIn(*root), "");

    // A new engine begins without popups, and without the old root.
    popups.addPopUp(b);
    Display::current().restart();
    EXPECT_FALSE(popups.containPopup(b.get()));
    popups.addPopUp(c);
    // Without a root of its own the manager puts popups right on the new stage.
    EXPECT_EQ(c->parent(), &Display::current().stage());
}

TEST_F(PopupTest, LetsAPopupOpenTheNextAndCloseItselfFromItsButton) {
    const auto tap = [] {
        // The middle of the stage, where the popup was centred.
        Display::current().stage().touches().began(1, {667, 375});
        Display::current().stage().touches().ended(1, {667, 375});
    };
    auto first = std::make_shared<Button>();
    first->look(Button::Look::up, a);
    // The handler gets the button as an argument. Holding a shared pointer to it here would keep
    // the button alive through its own handler, and the weak pointer below would not expire.
    first->triggered().add({*first, [this](Button& self) {
                                popups.addPopUp(b);
                                popups.removePopUp(self, true);
                            }});
    const std::weak_ptr<Node> gone = first;
    // Gives away the test's own pointer, so that the button can die once the manager lets go of
    // it.
    popups.addPopUp(std::exchange(first, nullptr));
    tap();
    world.loop.advance(20ms);
    EXPECT_TRUE(gone.expired());
    EXPECT_EQ(shownIn(*root), "-b");
    EXPECT_EQ(popups.s_iReferenceCount, 1);
    EXPECT_EQ(log, "stop start ");
}

TEST_F(PopupTest, RunsTheCloseCallbackOfTheUppermostPopupOnBack) {
    // With nothing open this does nothing.
    popups.BackBtnClose();
    popups.addPopUp(a, note("a "));
    // Removing b inside its own close callback does not run that callback again: "b " is logged
    // once. The callback of a removes nothing, so a stays and is told of each further call.
    popups.addPopUp(b, {world, [this] {
                            log += "b ";
                            popups.removePopUp(*b);
                        }});
    popups.BackBtnClose();
    popups.BackBtnClose();
    popups.BackBtnClose();
    EXPECT_EQ(log, "stop b start a a ");
    EXPECT_TRUE(popups.containPopup(a.get()));
}

TEST_F(PopupTest, SlidesInFromBelowThoughTheGameGoesToATable) {
    popups.addPopUp(a);
    CDialogManager::setMove(*a, -20);
    EXPECT_EQ(a->alpha(), 0);
    // Starts far below its centred 325 and comes to rest at 355, which is half the stage's 750
    // less the 20 given.
    EXPECT_EQ(a->y(), 675);
    world.loop.advance(100ms);
    // Emptied in the middle of the move, which still has to reach its end.
    StageClock::current().clear();
    world.loop.advance(600ms);
    EXPECT_EQ(a->alpha(), 1);
    EXPECT_EQ(a->y(), 355);
}

}  // namespace
}  // namespace marovell
