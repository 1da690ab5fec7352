/*
 * Throws and drags the row of cities without a stage, stepping it frame by frame, and checks where
 * it stops.
 */
#include <gtest/gtest.h>

#include "home/RowMotion.h"

namespace marovell {

TEST(RowMotion, ComesToRestOnTheCityThatItWasThrownTowards) {
    // The resting places lie 180 apart, from 48 to -492. From -112 a last step of -20 reaches
    // -132, city 1's own place, yet the throw carries on to city 2.
    const struct {
        double from, lastStep;
        int city;
        double rest;
    } throws[] = {
        {-112, -20, 2, -312}, {-39, 0, 0, 48},    {-40, 0, 1, -132}, {-224, 0, 1, -132},
        {-225, 0, 2, -312},   {-410, 0, 3, -492}, {-400, 60, 0, 48},
    };
    for (const auto& [from, lastStep, city, rest] : throws) {
        RowMotion row(from);
        row.grab(900);
        row.drag(900 + lastStep);
        row.release();
        for (int frame = 0; frame < 60; ++frame) row.step();
        EXPECT_EQ(row.current(), city) << from;
        EXPECT_NEAR(row.x(), rest, 0.67) << from;
    }
}

TEST(RowMotion, WaitsAtItsEndUntilTheFingerComesBack) {
    RowMotion row(50);
    row.grab(0);
    row.drag(10);
    // 50 + 25 lies past the end, so the row stays at 60; 50 + 20 is accepted again.
    row.drag(25);
    row.step();
    EXPECT_EQ(row.x(), 60);
    row.drag(20);
    EXPECT_EQ(row.x(), 70);
}

}  // namespace marovell
