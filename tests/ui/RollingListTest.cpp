/*
 * Checks a list that shows many entries with a few rows, first the arithmetic alone and then the
 * list on a stage. RollingRows turns the list's place into an entry and a place for each row, and
 * a row that leaves the window is given another entry at the other end. Places are negative as the
 * list moves on: with rows of 90, -180 has entry 2 at the top. The list tests read the visible
 * rows back in their order on the screen and send touches through the stage.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "display/Display.h"
#include "display/Quad.h"
#include "support/TestWorld.h"
#include "ui/scroll/CVRollingList.h"

namespace marovell {
namespace {

TEST(RollingRowsTest, BringsTheRowsThatWereLeftToTheOtherEnd) {
    RollingRows rows(13, 90, 465);
    rows.entries(40);
    rows.move(0);
    const auto shown = [&rows] {
        std::vector<int> entries;
        for (int row = 0; row < 13; ++row) entries.push_back(rows.entry(row));
        return entries;
    };
    EXPECT_EQ(shown(), (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}));
    // Rows 0 to 3 end at -40 or above and have left, so each goes 13 entries further: row 0 to
    // -400 + 13 * 90 = 770. Row 4 starts at -40 and is still partly seen.
    rows.move(-400);
    EXPECT_EQ(shown(), (std::vector{13, 14, 15, 16, 4, 5, 6, 7, 8, 9, 10, 11, 12}));
    EXPECT_EQ(rows.place(0), 770);
    EXPECT_EQ(rows.place(4), -40);
    // On the way back, rows that start below the window go to the top. Entry 9 would be at -300 +
    // 810 = 510, past 465, so its row takes 9 - 13 = -4. Such entries do not exist, and a list
    // must not look them up.
    rows.move(-300);
    EXPECT_EQ(shown(), (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8, -4, -3, -2, -1}));
}

TEST(RollingRowsTest, FillsTheViewAfterAJumpOfAnyLength) {
    RollingRows rows(13, 90, 465);
    rows.entries(1000);
    // 1000 rows are 90000 long, so -89535 brings the last one just to the window's lower edge. The
    // places after it go past the end, and 40 lies before the start.
    for (const double place : {0, -45000, -89535, -89550, -3, -70001, 0, 40, -89700}) {
        rows.move(place);
        // Probes the window every 9 units, from just inside the first entry. That keeps y - place
        // above 0, so the cast to int rounds down as it should.
        for (double y = std::max(place, 0.0) + 1; y < 465; y += 9) {
            const int entry = int((y - place) / 90);
            if (entry >= 1000) continue;
            int row = 0;
            while (row < 13 && rows.entry(row) != entry) ++row;
            ASSERT_LT(row, 13) << "nothing shows entry " << entry << " at " << place;
            EXPECT_EQ(rows.place(row), place + entry * 90);
        }
    }
}

TEST(RollingRowsTest, SnapsToWholeRows) {
    // Goes to the nearest whole row. -405 lies halfway between -360 and -450 and goes to -360;
    // -406 goes on to -450.
    const std::pair<double, double> cases[] = {{0, 0},       {-400, -360},   {-405, -360},
                                               {-406, -450}, {-1335, -1350}, {-360, -360}};
    for (const auto& [from, to] : cases) EXPECT_EQ(RollingRows::snapped(from, 90), to);
}

TEST(RollingRowsTest, MakesRowsLargestInTheMiddle) {
    // The scale is 1 at 135, one row of 90 before the given middle of 225, and smaller on both
    // sides.
    const std::pair<double, double> cases[] = {{0, 0.714}, {135, 1}, {450, 0.4}};
    for (const auto& [place, scale] : cases) {
        EXPECT_NEAR(RollingRows::scale(place, 225, 848, 90).first, scale, 0.001);
    }
}

struct Row : CRollingItem {
    Row() { add(std::make_shared<Quad>(100, 90)); }
    void refresh(const int& entry) {
        text = std::to_string(entry);
        // Counted so that a test can tell a row that was filled again from one that was left
        // alone.
        ++refreshes;
    }
    std::string text;
    int refreshes = 0;
};

struct RollingListTest : testing::Test {
    RollingListTest() {
        Display::current().stage().add(list);
        list->gs_callBack({world, [this](Body action) { told = *action.as<int>(); }});
    }

    static std::vector<int> entries(int count) {
        std::vector<int> made(std::size_t(count), 0);
        std::iota(made.begin(), made.end(), 0);
        return made;
    }
    // The rows are the children of the list's second child. They come in the order of the rows and
    // not of their places: row 0 may well be the lowest on the screen.
    std::vector<Row*> rows() const {
        std::vector<Row*> found;
        for (const auto& row : static_cast<Container&>(*list->children()[1]).children()) {
            found.push_back(static_cast<Row*>(row.get()));
        }
        return found;
    }
    // What is seen in the window, from top to bottom.
    std::string seen() const {
        // The map sorts by place. Of the rows, those visible and at least partly between 0 and 465
        // are taken.
        std::map<double, std::string> texts;
        for (const Row* row : rows()) {
            if (row->visible() && row->y() > -90 && row->y() < 465) texts[row->y()] = row->text;
        }
        std::string all;
        for (const auto& [y, text] : texts) all += text + " ";
        return all;
    }

    TestWorld world;
    std::shared_ptr<CVRollingList<Row, int>> list = std::make_shared<CVRollingList<Row, int>>(
        SRollView{.width = 848, .height = 465, .itemWidth = 848, .itemHeight = 90, .iBufferNum = 5});
    int told = 0;
};

TEST_F(RollingListTest, CanRunSideways) {
    list = std::make_shared<CVRollingList<Row, int>>(SRollView{
        .width = 450, .height = 90, .itemWidth = 100, .itemHeight = 90, .orientation = Orientation::HORIZONTAL});
    list->setDataprovide(entries(40));
    list->MoveListPos(30);
    const auto all = rows();
    // Sideways, MoveListPos(30) has to put entry 30 at x = 0, whichever row carries it.
    const auto first = std::ranges::find(all, 0.0, [](const Row* row) { return row->x(); });
    ASSERT_NE(first, all.end());
    EXPECT_EQ((*first)->text, "30");
    EXPECT_EQ((*first)->y(), 0);
}

TEST_F(RollingListTest, ShowsManyEntriesWithFewRows) {
    list->setDataprovide(entries(1000));
    EXPECT_EQ(rows().size(), 13u);
    EXPECT_EQ(seen(), "0 1 2 3 4 5 ");
    list->MoveListPos(500, 30);
    // 500 rows of 90 and the offset of 30. Entry 500 is then cut by 30 at the top, and 505 starts
    // at 420, still inside the window.
    EXPECT_EQ(list->GetListPos(), -45030);
    EXPECT_EQ(seen(), "500 501 502 503 504 505 ");
    list->SetListPos(-180);
    EXPECT_EQ(seen(), "2 3 4 5 6 7 ");

    // New data starts at the top again, unlike refreshData(), which keeps the place.
    list->chageProvide(entries(3));
    EXPECT_EQ(list->GetListPos(), 0);
    EXPECT_EQ(seen(), "0 1 2 ");
    int action = 7;
    // Row 12 has no entry here, but its callback is still tied to that of the list.
    rows()[12]->m_oCallBack(action);
    EXPECT_EQ(told, 7);
}

TEST_F(RollingListTest, GivesItsRowsEntriesFromTheEndOfALongList) {
    list->setDataprovide(entries(15));
    list->MoveListReversePos(1);
    EXPECT_EQ(rows()[2]->text, "2");

    list->chageProvide(entries(40));
    // Near the end of the long list the rows count backwards from the last entry: row 0 has 39,
    // row 5 has 34. What is seen keeps its usual order.
    list->MoveListReversePos(34);
    EXPECT_EQ(rows()[0]->text + " " + rows()[1]->text + " " + rows()[5]->text, "39 38 34");
    EXPECT_EQ(seen(), "34 35 36 37 38 39 ");
    list->MoveListPos(3);
    EXPECT_EQ(seen(), "3 4 5 6 7 8 ");

    // New data also brings the rows back to counting from the start.
    list->chageProvide(entries(40));
    EXPECT_EQ(rows()[2]->text, "2");
}

TEST_F(RollingListTest, RefreshesInPlace) {
    list->setDataprovide(entries(12));
    list->SetListPos(-540);
    EXPECT_EQ(seen(), "6 7 8 9 10 11 ");
    list->refreshData(std::vector(12, 5));
    EXPECT_EQ(seen(), "5 5 5 5 5 5 ");
    // Ten entries leave less to scroll. Five whole rows fit into 465, so the place goes from -540
    // to -(10 - 5) * 90 = -450. Later growth does not move it back.
    list->refreshData(entries(10));
    EXPECT_EQ(seen(), "5 6 7 8 9 ");  // nothing is left of what is gone
    list->refreshData(entries(40));
    EXPECT_EQ(list->GetListPos(), -450);
    EXPECT_EQ(seen(), "5 6 7 8 9 10 ");
    list->refreshData({});
    EXPECT_EQ(seen(), "");
}

TEST_F(RollingListTest, ComesToRestOnAWholeRow) {
    int beyond = 0;
    list->setDataprovide(entries(20));
    list->LIST_EVENT_UPDATELIST().add({world, [&beyond] { ++beyond; }});
    Touches& touches = Display::current().stage().touches();
    touches.began(1, {50, 400});
    // Ten moves, from 400 down to 130, one in each frame, so that the list has a speed when the
    // finger lifts.
    for (int y = 400; y > 100; y -= 30) {
        world.loop.advance(16ms);
        touches.moved(1, {50, double(y)});
    }
    touches.ended(1, {50, 100});
    world.loop.advance(15s);
    // Further than the finger's moves of 270, so the list ran on by itself, and then stopped on a
    // whole row.
    EXPECT_LT(list->GetListPos(), -270);
    EXPECT_EQ(std::fmod(list->GetListPos(), 90), 0);

    // At the end this is a little further than the last row needs.
    list->SetListPos(-1335);
    touches.began(1, {50, 400});
    touches.ended(1, {50, 400});
    world.loop.advance(1s);
    EXPECT_EQ(list->GetListPos(), -1350);
    EXPECT_GT(beyond, 0);
    EXPECT_EQ(seen(), "15 16 17 18 19 ");
}

// The row's button is told of the finger's end before the list is.
TEST_F(RollingListTest, IsNotThrownByWhatATapOnARowChanges) {
    // The places that have to hold: the top for new data, -(19 - 5) * 90 = -1260 for one entry
    // less, and -5 * 90 = -450 for the jump.
    const std::pair<std::function<void()>, double> cases[] = {
        {[this] { list->chageProvide(entries(30)); }, 0},
        {[this] { list->refreshData(entries(19)); }, -1260},
        {[this] { list->MoveListPos(5); }, -450},
    };
    Touches& touches = Display::current().stage().touches();
    for (const auto& [change, place] : cases) {
        list->setDataprovide(entries(20));
        list->SetListPos(-1350);
        touches.began(1, {50, 100});
        world.loop.advance(80ms);
        // Changes the list while the finger is down. A list that went on from where the touch
        // began would leave the new place when the finger lifts.
        change();
        touches.ended(1, {50, 100});
        for (int frame = 0; frame < 60; ++frame) {
            world.loop.advance(16ms);
            // Looked at in each frame, so that a short jump is noticed even if the list comes
            // back.
            ASSERT_NEAR(list->GetListPos(), place, 15);
        }
    }
    EXPECT_EQ(rows().size(), 13u);
}

TEST_F(RollingListTest, RestsWithinWhatIsLeftAfterAThrow) {
    list->setDataprovide(entries(100));
    Touches& touches = Display::current().stage().touches();
    touches.began(1, {50, 400});
    touches.moved(1, {50, 370});
    touches.ended(1, {50, 370});
    // Shortens the list while it is still moving. The new end is -(8 - 5) * 90 = -270, so entry 3
    // comes to rest at the top.
    list->refreshData(entries(8));
    world.loop.advance(15s);
    EXPECT_EQ(seen(), "3 4 5 6 7 ");
}

TEST_F(RollingListTest, GrowsShrinksAndTakesAnotherWindow) {
    list->setDataprovide(entries(1));
    // The current entry is the one after the entry at the top, and with a single entry there is
    // none. With two it is entry 1, and at -1335, nearest to row 15, it is 16.
    EXPECT_EQ(list->currentItem(), nullptr);
    list->addItem(7);
    EXPECT_EQ(seen(), "0 7 ");
    EXPECT_EQ(*list->currentItem(), 7);
    list->removeItem();
    EXPECT_EQ(seen(), "0 ");

    list->chageProvide(entries(20));
    list->SetListPos(-1335);
    EXPECT_EQ(*list->currentItem(), 16);
    list->setMask(848, 180);
    // Two rows fit into 180, so the end moves to -(20 - 2) * 90 = -1620.
    EXPECT_EQ(list->GetListPos(), -1620);  // still at its end
    EXPECT_EQ(list->clip()->area, (Rect{0, 0, 848, 180}));
    EXPECT_EQ(seen(), "18 19 ");
}

TEST_F(RollingListTest, RefreshesOnlyRowsWithOtherEntries) {
    list->setDataprovide(entries(100));
    // 100 moves of 18 make 1800, which is 20 rows. Each row that leaves is filled once, on top of
    // the first filling of all 13.
    for (int i = 1; i <= 100; ++i) list->SetListPos(-18 * i);  // by 20 rows
    int refreshes = 0;
    for (const Row* row : rows()) refreshes += row->refreshes;
    EXPECT_EQ(refreshes, 13 + 20);
}

TEST(RollingItemTest, TellsTapsFromSwipes) {
    TestWorld world;
    Row row;
    const auto touch = [&row](TouchPhase phase, double x) { return row.getTouch({phase, 1, {x, 0}, row}); };
    // The finger starts at 100.7, and up to 50 either way is a tap: 150.2 is 49.5 away, 151 is
    // 50.3 and 49.9 is 50.8. The same row is used throughout, so each beginning has to replace the
    // start of the touch before.
    const std::pair<double, bool> cases[] = {{100.7, true}, {150.2, true}, {151, false}, {49.9, false}};
    for (const auto& [x, isTap] : cases) {
        EXPECT_FALSE(touch(TouchPhase::began, 100.7));
        EXPECT_FALSE(touch(TouchPhase::moved, 100.7));
        EXPECT_EQ(touch(TouchPhase::ended, x), isTap);
    }
}

}  // namespace
}  // namespace marovell
