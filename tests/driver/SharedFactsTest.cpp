/*
 * Holds the tables that the client shows (channel presets, mission goals, bonus rows, wheel
 * fields) against what the service's economy does. The fixture first reads the mission table from
 * the game's own files into the asset manager. The tests then look up the same entry on both
 * sides, or make the economy pay and measure the difference, so a change to one side alone fails
 * here.
 */
#include <set>

#include "resources/Pack.h"
#include "resources/loading/CAssetManager.h"
#include "rewards/wheel/Wheel.h"
#include "service/economy/Economic.h"
#include "service/tables/Channel.h"
#include "state/CChannelListManager.h"
#include "state/CMissionManager.h"

namespace marovell {
namespace {

// What the game shows by itself must be what the service does.
class SharedFacts : public Economic {
protected:
    // Runs as the initialiser of tables. The document has to reach the asset manager before the
    // return builds the tables.
    MissionTables load() {
        const auto file = game.files.programFolder / "files/resourceAnd/main/tessaro/home/missiontabledata.xml";
        CAssetManager::getInstance().assetLoadProcess("missiontabledata", readXml(game.files.read(file).value()));
        game.loop.onError = [](std::string_view) {};  // no texts are loaded
        return {};
    }

    // Must stay above tables: members are built in the order of their declaration, and load()
    // already uses the game.
    PackWorld game;
    const MissionTables tables = load();
};

TEST_F(SharedFacts, ChannelsOpenAtOneLevelAndTakeAndPayWhatTheirLobbiesTell) {
    std::set<int> known;
    for (const auto& [code, preset] : CChannelListManager::gs_oHashChannelInfo()) known.insert(code);
    known.erase(CChannelListManager::ROUND_CHANNEL_RIO2);  // whose city has no final
    for (const tables::Channel& channel : tables::channels()) {
        SCOPED_TRACE(channel.name);
        // erase gives 0 for a code without a preset and also for a code that came before. What is
        // left in known at the end is a preset that no channel of the service stands for.
        ASSERT_TRUE(known.erase(channel.code));
        const SChannelPreset& preset = *CChannelListManager::getPreset(channel.code);
        EXPECT_EQ(preset.lock, channel.level);
        const bool isNews = channel.level > 0 && !economy::ChannelCode{channel.code}.isFinal();
        if (isNews) EXPECT_NE(RewardChain::unlockAt(channel.level).title, "");
        if (!channel.tournament()) {
            EXPECT_EQ(CChannelListManager::getRecommendEnterChannelCode(channel.recommendedFrom), channel.code);
            continue;
        }
        if (channel.kind == tables::Channel::tutorial) continue;

        std::vector<tables::Prize> prizes = channel.prizes;
        // With spins, the preset tells the best prize that a spin can bring. The resize then cuts
        // the list to two or fills it up with an empty prize, so that prizes[1] can be read when
        // there is only one.
        if (!channel.spins.empty())
            prizes = {std::ranges::max(channel.spins, {}, [](auto& spin) { return spin.prize.chips; }).prize};
        prizes.resize(2);
        EXPECT_EQ(preset.obuyinMoney, channel.entry.chips);
        EXPECT_EQ(preset.bTicket, !channel.entry.ticket.empty());
        EXPECT_EQ(preset.startMoney, channel.stack);
        EXPECT_EQ(preset.oPrize1, prizes[0].chips);
        EXPECT_EQ(preset.oPrize2, prizes[1].chips);
    }
    EXPECT_THAT(known, testing::IsEmpty());
}

TEST_F(SharedFacts, MissionsAskForWhatTheirPopupsSay) {
    for (const economy::MissionKind& kind : economy::Missions::kinds()) {
        const SMissionInfo* const daily = tables.getTodayMissionInfo(kind.key);
        const SMissionInfo* const told = daily ? daily : tables.getWeeklyMissionInfo(kind.key);
        ASSERT_TRUE(told) << kind.key;
        EXPECT_EQ(told->iMissionNum, kind.goal) << kind.key;
    }
    for (const SMissionInfo& step : tables.gs_vInviteMissionTable()) {
        const Money before = money(fay);
        // One invitation short of the goal must pay nothing, and the next one pays: 50K times the
        // level, so 150K at level 3. Level 4 leaves the money as it was and brings one ticket.
        economy.invitations.count(fay, step.iMissionNum - 1);
        EXPECT_EQ(money(fay), before) << step.iLevel;
        economy.invitations.count(fay, 1);
        EXPECT_EQ(money(fay) == before ? tickets(fay) : (money(fay) - before) / 50_K,
                  step.iLevel == 4 ? 1 : step.iLevel);
    }
}

TEST_F(SharedFacts, EachDayOfTheWeeklyBonusPaysWhatItsRowTells) {
    economy.promotions.start(ann);  // his first brings the welcome instead
    for (std::size_t row = 0; row < 5; ++row) {
        // A row serves ten levels and both its ends are tried: row 0 at levels 1 and 10, row 4 at
        // 41 and 50.
        for (const int level : {10 * int(row) + 1, 10 * int(row) + 10}) {
            economy.players.setLevel(ann, level);
            economy.promotions.setWeeklyDay(ann, 0);
            for (std::size_t day = 0; day < 6; ++day) {
                world.loop.startDate += 24h;
                economy.catchUp(ann);
                Money paid = 0;
                for (const auto& entry : economy.promotions.start(ann))
                    paid += entry.key == "WEEKLY_BONUS" ? entry.money : 0;
                EXPECT_EQ(std::to_string(paid), tables.gs_vWeeklyBonusTable().at(row).GetReward(day)) << level;
            }
        }
    }
}

// A value that a ring doesn't have would stop at the first one's field.
TEST_F(SharedFacts, TheWheelsHaveAFieldForEachPrize) {
    std::map<std::int64_t, double> amounts, multipliers;
    // So many spins are to bring each prize at least once; one that never came would leave fewer
    // than 12 fields below.
    for (int spin = 0; spin < 2000; ++spin) {
        const economy::WheelPrize prize = economy.wheels.spinDaily(ann);
        const Wheel::Angles daily = Wheel::anglesOf({Wheel::Mode::MODE_DAILY, prize.amount, prize.multiplier, 0});
        const Wheel::Angles mega = Wheel::anglesOf({Wheel::Mode::MODE_MEGA, prize.amount, 10 * prize.multiplier, 0});
        amounts[prize.amount] = daily.amounts;
        multipliers[prize.multiplier] = daily.multipliers;
        // The multipliers of both rings share one map. The 1 keeps equal angles on the two rings
        // from counting as the same field.
        multipliers[10 * prize.multiplier] = mega.multipliers + 1;
    }
    for (const auto& angles : {amounts, multipliers}) {
        std::set<double> fields;
        for (const auto& [value, angle] : angles) EXPECT_TRUE(fields.insert(angle).second) << value;
        EXPECT_EQ(fields.size(), 12);
    }
}

}  // namespace
}  // namespace marovell
