/*
 * Opens a small popup from a layout written here and checks its life: a single instance, closing,
 * the shade below it, access to elements and the tabs. Sample writes what happens to it into a
 * string owned by the fixture, so the order of calls can be compared even after the popup is gone.
 * The fixture fills the asset manager first, because the popups take their elements from there.
 */
#include <gmock/gmock.h>

#include "display/Display.h"
#include "display/drawing/Page.h"
#include "resources/loading/CAssetManager.h"
#include "support/TestWorld.h"
#include "ui/popup/CDialogManager.h"
#include "widgets/Popup.h"
#include "widgets/Tabs.h"

namespace marovell {
namespace {

class Sample : public Popup {
public:
    explicit Sample(std::string& story) : Popup("sample"), m_story(story) {}
    void refresh() override { m_story += "refreshed "; }

    // Built after the Popup base it refers to, but before m_story is bound. The callback may
    // therefore run only once the constructor is done.
    Tabs tabs{*this, {"one", "two"}, [this](int index) { m_story += "tab" + std::to_string(index) + " "; }};

private:
    void onClosed() override { m_story += "closed "; }

    std::string& m_story;
};

class PopupBase : public testing::Test {
protected:
    PopupBase() {
        CAssetManager& assets = CAssetManager::getInstance();
        // The picture and the description of its parts share the name "skins", and loadAltasXML
        // runs once both are there. The layout then refers to the part called "skin".
        assets.assetLoadProcess("skins", Pixels(20, 20));
        assets.assetLoadProcess("skins", readXml(R"(<TextureAtlas imagePath="skins.png">
            <SubTexture name="skin" x="0" y="0" width="20" height="20" slices="8 8 4 4"/></TextureAtlas>)"));
        assets.assetLoadProcess("sample", readXml(R"(<clipData>
            <position id="close" type="Button" samelabel="skin" x="5" y="6" width="200" height="50"/>
            <position id="one" type="Button" samelabel="skin"/>
            <position id="two" type="Button" samelabel="skin"/>
            <position id="spot" type="image" pass="true"/></clipData>)"));
        assets.loadAltasXML();
    }
    // Fires the signal directly, without sending a touch through the stage.
    static void tap(Button& button) { button.triggered()(button); }

    TestWorld test;
    std::string story;
};

TEST_F(PopupBase, OpensOnceAndEndsWithItsButtonAlone) {
    const auto first = Popup::open<Sample>(story);
    EXPECT_EQ(Popup::open<Sample>(story), first);
    tap(first->get<Button>("close"));
    // The tap has closed it already; a second close must not add another "closed ".
    first->close();
    EXPECT_TRUE(first->disposed());
    EXPECT_EQ(Popup::find<Sample>(), nullptr);

    EXPECT_NE(Popup::open<Sample>(story), first);
    CDialogManager::getInstance().BackBtnClose();
    EXPECT_NE(Popup::find<Sample>(), nullptr);
    // The first two words come from one popup, since opening it again only refreshes it. The last
    // comes from the new one, which the back button left open.
    EXPECT_EQ(story, "refreshed refreshed closed refreshed ");
    Popup::find<Sample>()->close();
}

TEST_F(PopupBase, DarkensAndLightensTheScreensBelowInAMoment) {
    const Container& stage = Display::current().stage();
    const std::size_t before = stage.children().size();
    // Looked up anew on each call, as the first node added above those that were there before.
    const auto shade = [&]() -> const Node& { return *stage.children().at(before); };

    const auto popup = Popup::open<Sample>(story);
    EXPECT_EQ(shade().alpha(), 0);
    test.loop.advance(100ms);
    const double dusk = shade().alpha();
    EXPECT_GT(dusk, 0);

    // Closed halfway, it gets light again from there, and the player may go on at once.
    popup->close();
    test.loop.advance(20ms);
    EXPECT_LT(shade().alpha(), dusk);
    // The shade is still fading here but already lets touches through.
    EXPECT_FALSE(shade().touchable());
    test.loop.advance(200ms);
    EXPECT_EQ(stage.children().size(), before);
}

TEST_F(PopupBase, IsForgottenWithTheDisplay) {
    Popup::open<Sample>(story);
    // Nobody closes the popup, so the restart alone has to make find return null.
    Display::current().restart();
    EXPECT_EQ(Popup::find<Sample>(), nullptr);
}

TEST_F(PopupBase, KnowsItsElementsByTheirIds) {
    const auto popup = Popup::open<Sample>(story);
    EXPECT_EQ(popup->get("close").name(), "close");
    EXPECT_EQ(popup->get("close").bounds(), (Rect{5, 6, 200, 50}));
    // The first id is not in the layout, and the other two belong to elements that are no text
    // fields. The message has to name the id in each case.
    for (const char* wrong : {"nobody", "spot", "close"}) {
        EXPECT_THAT([&] { popup->get<TextField>(wrong); },
                    testing::ThrowsMessage<std::exception>(testing::HasSubstr(wrong)));
    }
}

TEST_F(PopupBase, LightsOneTab) {
    const auto popup = Popup::open<Sample>(story);
    // Choosing from code calls the listener just as a tap does, hence "tab0 " in the story.
    popup->tabs.choose(0);
    tap(popup->get<Button>("two"));
    EXPECT_TRUE(popup->get<Button>("one").enabled());
    // The chosen tab is the disabled one, so it cannot be tapped again.
    EXPECT_FALSE(popup->get<Button>("two").enabled());

    test.loop.advance(1s);
    Display::current().hover(popup->get("two").toStage({10, 10}));
    // Neither being disabled nor the pointer above it may dim the label of the chosen tab.
    EXPECT_EQ(popup->get<Button>("two").label().alpha(), 1);
    EXPECT_EQ(story, "refreshed tab0 tab1 ");
}

}  // namespace
}  // namespace marovell
