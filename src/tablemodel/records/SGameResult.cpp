/*
 * Fills the experience rates anew on each call, and copies a result from one seat to another.
 */
#include "tablemodel/records/SGameResult.h"

#include "FBCommon/Room/LevelExpInfo_.h"

namespace marovell {

void SGameResult::SetLevelExpInfo(const std::vector<FBCommon::Room::LevelExpInfo_>& rates) {
    gs_vLevelExpInfo.clear();
    for (const auto& rate : rates) {
        gs_vLevelExpInfo.push_back({rate.dExpAdditionalRate, static_cast<std::uint32_t>(rate.nHandRanking)});
    }
}

void SGameResult::Clone(const SGameResult& other) {
    // Copying the whole and putting two fields back means that a field added later is cloned
    // without a change here.
    SGameResult copy = other;
    copy.gs_uiSeatId = gs_uiSeatId;
    copy.gs_llTotalMoneyInRoom = gs_llTotalMoneyInRoom;
    *this = copy;
}

}  // namespace marovell
