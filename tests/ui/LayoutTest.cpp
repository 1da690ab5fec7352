/*
 * Checks how CGUIManager turns a layout document into display objects, keeps what it read about
 * each element, finds both by id and group, and releases them. build() wraps elements in a
 * document and adds them to the view, and tree() writes the result as one text that shows order
 * and nesting. Calls of build() within a test add to the same manager and view, and several tests
 * rely on that. The textures must be loaded before, as the fixture does, since pictures and
 * buttons are made from them.
 */
#include <gtest/gtest.h>

#include "display/Display.h"
#include "resources/loading/CAssetManager.h"
#include "support/TestWorld.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {
namespace {

struct LayoutTest : testing::Test {
    LayoutTest() {
        for (const char* name : {"back", "wing", "ok", "ok_down", "close"}) {
            CAssetManager::getInstance().assetLoadProcess(name, Pixels(40, 20));
        }
        Display::current().stage().add(view);
    }

    // Builds what is between the tags of a layout.
    void build(const std::string& elements) {
        const auto layout = std::make_shared<pugi::xml_document>();
        const std::string text = "<clipData><objects>" + elements + "</objects><UIPosition name='test'/></clipData>";
        // A failed ASSERT returns from this function only, so the calling test goes on.
        ASSERT_TRUE(layout->load_string(text.c_str()));
        gui.addXML(layout, *view);
    }
    // What is shown, as "name(children)".
    static std::string tree(const Container& container) {
        std::string text;
        for (const auto& child : container.children()) {
            text += (text.empty() ? "" : " ") + child->name();
            const auto* inner = dynamic_cast<const Container*>(child.get());
            // What is inside a button is left out, so a button appears as its name alone.
            if (inner && !dynamic_cast<const Button*>(inner)) text += "(" + tree(*inner) + ")";
        }
        return text;
    }

    TestWorld world;
    std::shared_ptr<Container> view = std::make_shared<Container>();
    CGUIManager gui;
};

TEST_F(LayoutTest, BuildsEachKindOfElement) {
    build(R"(<position id="main" type="MovieClip" x="100" y="50" scaleX="3">
               <position id="wing" type="image" x="0" y="7" scaleX="2" scaleY="2" symmetry="true"/>
               <position id="panel" samelabel="back" type="image" x="-1" y="11.45"/>
               <position id="holder" type="image" spriteType="true" pass="true" x="5" y="6"/>
               <position id="title" type="textField" x="1" y="2" width="90" height="30" color="16773334" size="22"
                         text="Hello" align="center"/>
               <position id="ok" type="Button" x="10" y="20" buttonDown="ok_down" buttondisable="missing"/>
               <position id="seat1" type="image" pass="true" x="300" y="40"/>
               <position id="switch" type="checkbutton"/>
               <position id="nothing" type="MovieClip"/>
               <position type="image"/>
             </position>)");
    // The picture with symmetry gives two objects. No object comes from the plain picture with
    // pass, the check button, the empty clip or the picture without an id. A missing texture for
    // the disabled look doesn't keep the button from being built.
    EXPECT_EQ(tree(*view), "main(wing wing panel holder() title ok)");

    const auto main = gui.getDisplayObject<Container>("main");
    EXPECT_EQ(main->x(), 100);
    // A scale stated for a clip isn't applied to it.
    EXPECT_EQ(main->scaleX(), 1);
    const auto& children = main->children();
    EXPECT_EQ(children[0]->bounds(), (Rect{0, 7, 80, 40}));
    // The twin takes the double height but not the double width: it is 40 x 40 and ends at 79.5,
    // half a unit before the right edge of the first.
    EXPECT_EQ(children[1]->bounds(), (Rect{39.5, 7, 40, 40}));
    EXPECT_EQ(children[2]->y(), 11.45);
    EXPECT_FALSE(children[2]->touchable());
    EXPECT_EQ(gui.getDisplayObject("holder"), children[3]);

    const auto title = gui.getDisplayObject<TextField>("title");
    EXPECT_EQ(title->text(), "Hello");
    EXPECT_EQ(title->bounds(), (Rect{1, 2, 90, 30}));
    // The document gives the color as a decimal number: 16773334 is 0xFFF0D6.
    EXPECT_EQ(title->color(), 0xFFF0D6u);
    EXPECT_EQ(title->horizontalAlign(), HorizontalAlign::center);
    EXPECT_TRUE(title->autoScale());
    EXPECT_FALSE(title->touchable());
    EXPECT_THROW(gui.getDisplayObject<Button>("title"), std::invalid_argument);

    // An element that is passed over has no object, but what was read about it can be asked for. A
    // width that isn't stated is NaN, which differs from 0.
    EXPECT_EQ(gui.getDisplayObject("seat1"), nullptr);
    EXPECT_EQ(gui.getChildInfo("seat1")->nX, 300);
    EXPECT_TRUE(std::isnan(gui.getChildInfo("seat1")->nWidth));
    EXPECT_FALSE(gui.has("switch"));
    EXPECT_THROW(gui.getChildInfo("nothing"), std::invalid_argument);
}

TEST_F(LayoutTest, GivesButtonsTheirLabelsAndListeners) {
    build(R"(<position id="ok" type="Button" x="10" y="20">
               <position id="label" type="textField" x="3" y="4" width="30" height="10" size="9" text="OK" align="left"/>
               <position id="close" type="image" x="1" y="1"/>
             </position>
             <position id="close" type="Button"><position id="label" type="textField" width="30" size="9"/></position>)");
    const auto ok = gui.getDisplayObject<Button>("ok");
    EXPECT_EQ(ok->label().text(), "OK");
    EXPECT_EQ(ok->label().bounds(), (Rect{3, 4, 30, 10}));
    // The text field becomes the button's own label and gets no entry under its id.
    EXPECT_FALSE(gui.has("label"));
    EXPECT_EQ(gui.getParentChildObject("ok", "close")->parent(), ok.get());
    // Elements at the top level belong to the group "root". This label states no x, and 5 is what
    // centers 30 on a picture 40 wide.
    EXPECT_EQ(gui.getParentChildObject<Button>("root", "close")->label().x(), 5);

    int taps = 0;
    const Callback<void(Button&)> listener{world, [&](Button&) { ++taps; }};
    gui.addEvent("ok", listener);
    // Adding the listener again must not make it run twice for one tap.
    gui.addEvent("ok", listener);
    EXPECT_THROW(gui.addEvent("nobody", listener), std::invalid_argument);
    ok->triggered()(*ok);
    EXPECT_EQ(taps, 1);
    gui.removeEvent();
    ok->triggered()(*ok);
    EXPECT_EQ(taps, 1);
    gui.addEvent("ok", listener);
    ok->triggered()(*ok);
    EXPECT_EQ(taps, 2);
}

TEST_F(LayoutTest, FindsAnIdInItsGroupOrTheOneBuiltFirst) {
    build(R"(<position id="one" type="MovieClip"><position id="close" type="image" x="1"/></position>
             <position id="two" type="MovieClip" pass="true">
               <position id="close" type="image" x="2"/>
               <position id="inner" type="MovieClip"><position id="back" type="image"/></position>
             </position>
             <position id="wing" type="image"/>)");
    // With pass on the group its own picture isn't built, but the clip inside it is, together with
    // its contents.
    EXPECT_EQ(tree(*view), "one(close) two(inner(back)) wing");
    EXPECT_EQ(gui.getChildInfo("close")->nX, 1);
    EXPECT_EQ(gui.getParentChildInfo("two", "close")->nX, 2);
    // The group's pass isn't handed down to what is kept about its elements.
    EXPECT_FALSE(gui.getParentChildInfo("two", "close")->bPass);
    EXPECT_EQ(gui.getParentChildObject("two", "close"), nullptr);
    EXPECT_EQ(gui.getParentChildObject("two", "two"), gui.getDisplayObject("two"));
    EXPECT_THROW(gui.getParentChildObject("three", "close"), std::invalid_argument);

    // A container that is there already takes no second layout.
    build(R"(<position id="one" type="MovieClip"><position id="close" type="image" x="3"/></position>)");
    // The new picture lands in the view itself, and the group keeps the entry with x = 1.
    EXPECT_EQ(tree(*view), "one(close) two(inner(back)) wing close");
    EXPECT_EQ(gui.getParentChildInfo("one", "close")->nX, 1);

    Container copy;
    // This makes the picture that was passed over, in a container of the caller's choice. The
    // inner clip isn't made again.
    gui.getCreteChild(copy, "two");
    EXPECT_EQ(tree(copy), "close");
    EXPECT_EQ(copy.children().front()->x(), 2);
}

TEST_F(LayoutTest, TellsWhatIsMissingAndKeepsWhatWasBuilt) {
    const struct {
        const char *element, *error;
    } cases[] = {
        {R"(<position id="a" type="image" samelabel="missing"/>)", "ASSERT ERROR : MakeImage Error 발생. :a"},
        {R"(<position id="b" type="Button"/>)", "ASSERT ERROR : MakeBtn Error 발생. :b"},
        {R"(<position id="c" type="Button"><position id="x" type="image"/></position>)",
         "ASSERT ERROR : MakeButton2 Error 발생. :c"},
        {R"(<position id="box" type="MovieClip"><position id="d" type="Button"><position/></position></position>)",
         "ASSERT ERROR : MakeButton2-2 Error 발생. :d"},
    };
    for (const auto& one : cases) {
        try {
            // The faulty element stands between two good ones. The first stays and the last is
            // never reached, so the four rounds leave four "back" and no "wing".
            build(R"(<position id="back" type="image"/>)" + std::string(one.element) +
                  R"(<position id="wing" type="image"/>)");
            ADD_FAILURE() << "no error: " << one.error;
        } catch (const std::logic_error& error) {
            EXPECT_STREQ(error.what(), one.error);
        }
    }
    // The box was in place before the button inside it failed, so it remains, empty.
    EXPECT_EQ(tree(*view), "back back back back box()");
}

TEST_F(LayoutTest, ReleasesAllThatItBuilt) {
    build(R"(<position id="box" type="MovieClip"><position id="back" type="image"/></position>
             <position id="ok" type="Button"><position id="close" type="image"/></position>
             <position id="wing" type="image" symmetry="true"/>)");
    // Weak pointers don't keep the objects alive, so they can tell whether the manager and the
    // view have let go of them.
    std::vector<std::weak_ptr<Node>> nodes(view->children().begin(), view->children().end());
    nodes.push_back(gui.getDisplayObject("back"));
    nodes.push_back(gui.getDisplayObject("close"));
    const auto own = std::make_shared<Container>();
    view->add(own);

    gui.dispose();
    world.loop.advance(1ms);
    for (const auto& node : nodes) EXPECT_TRUE(node.expired());
    // The view is emptied of the test's own container too, but that one isn't disposed of.
    EXPECT_TRUE(view->children().empty());
    EXPECT_FALSE(own->disposed());
    EXPECT_FALSE(gui.has("back"));
}

TEST(LayoutTextTest, LeavesOnlyLineFeeds) {
    // A carriage return is dropped and not replaced, so "b" and "c" join into one line.
    EXPECT_EQ(CGUIManager::optimizing("a\r\nb\rc\r\r\n"), "a\nbc\n");
    EXPECT_EQ(CGUIManager::optimizing(""), "");
}

}  // namespace
}  // namespace marovell
