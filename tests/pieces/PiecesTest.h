#pragma once

#include <gmock/gmock.h>

#include "pieces/TableScenes.h"
#include "resources/Pack.h"

namespace marovell {

// A bare table. All tests share one world, so that the table's pictures are loaded once.
class Pieces : public testing::Test {
protected:
    static void SetUpTestSuite();
    static void TearDownTestSuite() { world.reset(); }

    Pieces() { open(BareTable::Kind::cash); }
    ~Pieces() override;

    void open(BareTable::Kind kind);
    void start(std::string_view scene);

    static void wait(Duration time) { world->loop.advance(time); }
    static bool heard(const std::string& sound) { return std::ranges::count(world->sound.played, sound) > 0; }

    // How long it takes until something is so, to the hundredth of a second; a minute when it never is.
    static double secondsUntil(const std::function<bool()>& happened);
    double secondsUntilRelease();

    static BigInt chips(std::int64_t count) { return BareTable::chips(count); }
    static Point placeOf(const Node& node) { return {node.x(), node.y()}; }
    BigInt money(std::uint32_t seat) { return table->seat(seat).gs_llPlayerMoneyTemp(); }
    BigInt takenByDealer() { return table->pieces().gs_oGameDealer().gs_oTakeChips().GetChipMoney(); }

    static constexpr double frames = 0.07;  // by which a chain of tweens may be late
    static inline std::unique_ptr<PackWorld> world;
    std::shared_ptr<BareTable> table;
};

inline void PrintTo(const Point& point, std::ostream* to) {
    *to << point.x << "," << point.y;
}

}  // namespace marovell
