/*
 * Fills the two player lists of a finished game from its messages. The bets on the hands are
 * replaced as a whole on each call, while jackpots are merged by player id into what is already
 * there. Jackpots therefore stay until the list is emptied, as clear() does.
 */
#include "tablemodel/records/SEndGame.h"

#include <algorithm>

#include "Blackjack/Room/EndGamePlayerInfo_.h"
#include "FBCommon/Room/EndGamePlayerInfo_.h"
#include "tablemodel/SBlackjackDefine.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell {

namespace {

// The result travels as a digit.
std::uint32_t resultOfCharacter(std::int8_t character) {
    // The distance from '0' is the value, so '2' gives 2; any other character counts as a push.
    return character >= '0' && character <= '9' ? character - '0' : SBlackjackDefine::RESULT_PUSH;
}

}  // namespace

// gs_uiBetPlayerSeatId is not set here and keeps its 0, and the cards start empty.
void SEndGame::SetEndGamePlayerInfo(const std::vector<Blackjack::Room::EndGamePlayerInfo_>& results) {
    gs_vEndGamePlayerInfo.clear();
    for (const auto& result : results) {
        gs_vEndGamePlayerInfo.push_back({
            .gs_strPlayerId = result.strPlayerId,
            .gs_uiBetSeatId = result.nSeatId,
            .gs_uiHandsId = result.nHandsId,
            .gs_uiGameResult = resultOfCharacter(result.cGameResult),
            .gs_iRanking = result.nRanking,
            .gs_llInitBetMoney = fromWire(result.llInitBetMoney),
            .gs_llPairBetMoney = fromWire(result.llPairBetMoney),
            .gs_llInsuranceBetMoney = fromWire(result.llInsuranceBetMoney),
            .gs_llMoreBetMoney = fromWire(result.llMoreBetMoney),
            .gs_llChangedMoney = fromWire(result.llChangedMoney),
            .gs_llPairBetResultMoney = fromWire(result.llPairBetResultMoney),
            .gs_vCardId = {},
        });
    }
}

void SEndGame::SetEndGameFBPlayerInfo(const std::vector<FBCommon::Room::EndGamePlayerInfo_>& jackpots) {
    auto& list = gs_vEndGameFBPlayerInfo;
    for (const auto& jackpot : jackpots) {
        // Searching the growing list also catches a player named twice in one message.
        const auto known = std::ranges::find(list, jackpot.strPlayerId, &SEndGameFBPlayerInfo::gs_strPlayerId);
        SEndGameFBPlayerInfo& entry = known == list.end() ? list.emplace_back() : *known;
        entry = {jackpot.strPlayerId, fromWire(jackpot.llTableJackpotMoney)};
    }
}

}  // namespace marovell
