/*
 * Checks easing curves that are looked up by name and the overshoot that can be set for one of
 * them. An Ease is made from a name and then called with the progress, 0 at the start and 1 at the
 * goal. Changed overshoots belong to the current TestWorld, so each test keeps one alive while it
 * works.
 */
#include "display/motion/Ease.h"

#include <gtest/gtest.h>

#include <stdexcept>

#include "support/TestWorld.h"

namespace marovell {
namespace {

TEST(Ease, EveryNameLeadsFromTheStartToTheGoal) {
    const TestWorld test;
    std::vector<std::string> names = {"Regular.easeOut", "Back.easeOut", "Linear.easeNone", "linear", "easeOut"};
    for (const char* family :
         {"Bounce", "Circ", "Cubic", "Elastic", "Expo", "Quad", "Quart", "Quint", "Sine", "Strong", "Back"}) {
        for (const char* direction : {"easeIn", "easeOut", "easeInOut"}) {
            // Both spellings must be known, such as "Back.easeIn" and "easeInBack".
            names.push_back(std::string(family) + "." + direction);
            names.push_back(std::string(direction) + family);
        }
    }
    for (const std::string& name : names) {
        const Ease ease(name);
        EXPECT_NEAR(ease(0), 0, 1e-9) << name;
        EXPECT_NEAR(ease(1), 1, 1e-9) << name;
        // Curves that ease both ways are symmetric about their middle, so half the time is half
        // the way.
        if (name.find("easeInOut") != name.npos) {
            EXPECT_NEAR(ease(0.5), 0.5, 1e-9) << name;
        }
    }
    for (const char* wrong : {"", "easeOutBackwards", "Back", "Back.easeTwice", "Linear.easeOut"}) {
        EXPECT_THROW(Ease{wrong}, std::invalid_argument) << wrong;
    }
}

// Worked out by hand from the published equations.
TEST(Ease, FollowsThePublishedCurves) {
    const TestWorld test;
    // The bare "easeOut" is the cubic curve: 1 - 0.5^3 = 0.875. "Strong" is of the fifth power: 1
    // - 0.5^5 = 0.96875. Back and Elastic may leave the range from 0 to 1.
    const struct {
        const char* name;
        double progress, value;
    } cases[] = {
        {"Quad.easeIn", 0.5, 0.25},           {"easeOut", 0.5, 0.875},
        {"Quart.easeInOut", 0.25, 0.03125},   {"Strong.easeOut", 0.5, 0.96875},
        {"Expo.easeOut", 0.5, 0.96875},       {"Circ.easeIn", 0.6, 0.2},
        {"Sine.easeOut", 1 / 3.0, 0.5},       {"Back.easeIn", 0.5, -0.0876975},
        {"easeInOutBack", 0.25, -0.0996818},  {"Bounce.easeOut", 0.5, 0.765625},
        {"Bounce.easeIn", 0.5, 0.234375},     {"Elastic.easeOut", 0.5, 1.015625},
        {"Elastic.easeOut", 0.15, 1.3535534}, {"Elastic.easeInOut", 0.25, 0.0119695},
    };
    for (const auto& [name, progress, value] : cases) EXPECT_NEAR(Ease(name)(progress), value, 1e-6) << name;
}

TEST(Ease, TakesANewOvershootForTheWholeWorldFromThenOn) {
    const TestWorld test;
    const Ease before("easeOutBack");
    Ease::overshoot("easeOutBack", 0.7);
    const double r = 0.73;
    // With an overshoot s the factor is (s + 1) * (r - 1) + s, here 1.7 * -0.27 + 0.7 = 0.241.
    // Times 0.27 squared, plus 1, that is about 1.018.
    EXPECT_NEAR(Ease("easeOutBack")(r), (r - 1) * (r - 1) * (1.7 * (r - 1) + 0.7) + 1, 1e-12);
    EXPECT_NEAR(Ease("easeOutBack")(r), 1.018, 0.001);
    // An Ease made earlier keeps its curve, and the sibling name is not affected either.
    EXPECT_GT(before(r), 1.05);
    EXPECT_GT(Ease("easeInOutBack")(0.9), 1.03);
    EXPECT_THROW(Ease::overshoot("easeOut", 1), std::invalid_argument);
    // A new world starts with the standard overshoot again.
    const TestWorld other;
    EXPECT_EQ(Ease("easeOutBack")(r), before(r));
}

}  // namespace
}  // namespace marovell
