#include "core/ShownChips.h"

#include <gtest/gtest.h>

#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "base/CDebug.h"
#include "core/SDefine.h"
#include "core/SDefineSeqKey.h"
#include "session/SessionWorld.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;

class DoubtedChips : public Connected {
protected:
    DoubtedChips() {
        CDebug::getInstance().onError = [this](std::string_view line) { complaints += line; };
        global.gs_oMyInfo().gs_llTotalMoney = 100;
        chips.doubt();
    }

    // The seconds of the shell's clock in which the chips are asked for.
    int asked(int seconds) {
        int times = 0;
        for (; seconds > 0; --seconds) {
            world.loop.advance(1s);
            chips.settleDoubt();
            times += settle().empty() && server.take() == "GetGameUserAssetInfo_Req ";
        }
        if (times > 0) m_doubtKey = server.heard<GetGameUserAssetInfo_Req>()->seqKey;
        return times;
    }
    std::string answer(std::int64_t money, int errorCode = 0) { return answer(m_doubtKey, money, errorCode, ""); }

    // What others ask for, when they want all that is shown of the player refreshed.
    void refresh() {
        chips.read(refreshKey);
        EXPECT_EQ(settle(), "");
        server.take();
    }
    std::string answerRefresh(std::int64_t money) {
        return answer(refreshKey, money, 0, "main_changemsg main_myinfoupdate_using_globalinfo|");
    }

    ShownChips& chips = ShownChips::getInstance();
    std::string complaints;

private:
    static constexpr std::uint32_t refreshKey = SDefineSeqKey::SEQKEY_GET_MY_ASSET_INFO_FOR_REFRESH_MYINFO;

    std::string answer(std::uint32_t key, std::int64_t money, int errorCode, const std::string& told) {
        GetGameUserAssetInfo_Res assets;
        assets.seqKey = key;
        assets.errorCode = errorCode;
        assets.gameUserAssetInfo.totalMoney = money;
        EXPECT_EQ(push(assets), told);
        return global.gs_oMyInfo().gs_llTotalMoney.toString();
    }

    std::uint32_t m_doubtKey = 0;
};

TEST_F(DoubtedChips, AreReadOnceMore) {
    EXPECT_EQ(asked(5), 1);
    EXPECT_EQ(answer(0, 7), "100");
    EXPECT_EQ(asked(5), 1);
    EXPECT_EQ(answer(300), "300");
    EXPECT_EQ(asked(5), 0);
}

TEST_F(DoubtedChips, AreComplainedOfWhenTheyWereWrong) {
    for (const int money : {100, 300, 200, 200}) {
        chips.doubt();
        EXPECT_EQ(asked(20), 1);
        answer(money);
    }
    EXPECT_EQ(complaints, "chips were missing: 100 in place of 300chips were counted twice: 300 in place of 200");
}

TEST_F(DoubtedChips, AreKeptUntilTheServerHasBookedThem) {
    EXPECT_EQ(asked(5), 1);
    EXPECT_EQ(answer(50), "100");
    chips.doubt();
    EXPECT_EQ(asked(5), 0);
    EXPECT_EQ(asked(15), 1);
    EXPECT_EQ(answer(100), "100");
    EXPECT_EQ(asked(20), 0);
    EXPECT_EQ(complaints, "");
}

TEST_F(DoubtedChips, WaitForAnAnswerThatIsOnItsWay) {
    refresh();
    EXPECT_EQ(asked(5), 0) << "it may be the first to tell what was lost at a table";
    EXPECT_EQ(answerRefresh(50), "50");
    EXPECT_EQ(asked(5), 1);
    EXPECT_EQ(answer(50), "50");
    EXPECT_EQ(complaints, "");
}

TEST_F(DoubtedChips, AreSettledByTheLastAnswerOnly) {
    refresh();
    refresh();
    answerRefresh(100);
    EXPECT_EQ(asked(5), 1);
    auto bonus = chips.handOut();
    answerRefresh(100);
    bonus.reset();
    EXPECT_EQ(asked(20), 0) << "an answer is still on its way";
    EXPECT_EQ(answer(100), "100");
    EXPECT_EQ(asked(5), 1);
    EXPECT_EQ(answer(150), "150") << "the bonus is booked";
    EXPECT_EQ(complaints, "");

    chips.doubt();
    EXPECT_EQ(asked(5), 1);
    refresh();
    EXPECT_EQ(answer(170), "150");
    EXPECT_EQ(answerRefresh(170), "170");
    EXPECT_EQ(asked(5), 1);
    EXPECT_EQ(answer(170), "170");
    EXPECT_EQ(complaints, "");
}

TEST_F(DoubtedChips, AreReadOnceMoreAfterAnAnswerThatMayLackABonus) {
    for (const bool isBooked : {true, false}) {
        global.gs_oMyInfo().gs_llTotalMoney = 150;
        chips.doubt();
        EXPECT_EQ(asked(5), 1);
        answer(isBooked ? 150 : 100);
        refresh();
        if (isBooked) chips.handOut().reset();  // after it has been asked for
        EXPECT_EQ(answerRefresh(100), "100");
        EXPECT_EQ(asked(20), 1);
        EXPECT_EQ(answer(150), "150");
        EXPECT_EQ(complaints, "");
    }
}

TEST_F(DoubtedChips, AreNotReadWhileSomeWaitToBeAdded) {
    auto bonus = chips.handOut();
    EXPECT_EQ(asked(5), 0);
    bonus.reset();
    EXPECT_EQ(asked(5), 1);
    bonus = chips.handOut();
    EXPECT_EQ(answer(300), "100") << "the bonus may be among them";
    bonus.reset();
    EXPECT_EQ(asked(5), 1);
    chips.doubt();
    EXPECT_EQ(answer(300), "100") << "a purchase may be missing";
    EXPECT_EQ(asked(5), 1);

    global.gs_strCurrentStage(SDefine::STAGE_GAME);
    EXPECT_EQ(answer(300), "100");
    EXPECT_EQ(asked(5), 0);
}

}  // namespace
}  // namespace marovell
