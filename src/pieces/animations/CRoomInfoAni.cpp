#include "pieces/animations/CRoomInfoAni.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "pieces/seats/CGameDealer.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

void CRoomInfoAni::Start() {
    const SRoomInfo& room = m_table.model().gs_myRoominfo();
    m_table.proxy().gs_bVoicePlayerLock(true);
    emptyTable();
    showState(room);
    seatPlayers(room);
    m_table.view().InitBetPanel();
    takeDirectSeat();
    if (room.gs_iPlayState == SPlayStateEnum::PLAYSTATE_GAMEOVER) {
        debug("LOG1", "the last hand's result is on show: no cards are laid out");
    } else {
        layCards(room);
    }
    m_table.model().CallQueue("CRoomInfoAni: a spare release");
    m_table.proxy().gs_bVoicePlayerLock(false);
}

// The steps that are ended here would have unlocked the queue.
void CRoomInfoAni::emptyTable() {
    m_table.Interrupt();
    m_table.model().UnLockQueue();
    m_table.AllTableChipsclear();
    m_table.CardMarkAllHide();
    for (const auto& seat : m_table.gs_vGamePlayerUI()) seat->Clear_GameStart();
    if (m_table.gs_oGameDealer().GetCardCount() > 0) m_table.gs_oGameDealer().Clear();
}

void CRoomInfoAni::showState(const SRoomInfo& room) {
    CBlackjackProxy& proxy = m_table.proxy();
    switch (room.gs_iPlayState) {
        case SPlayStateEnum::PLAYSTATE_WAIT:
            proxy.gs_uiGameState(SBlackjackDefine::GAMESTATE_WAIT);
            break;
        case SPlayStateEnum::PLAYSTATE_PLAYING:
            proxy.gs_uiGameState(room.gs_vDealerCards.empty() ? SBlackjackDefine::GAMESTATE_BETTING
                                                              : SBlackjackDefine::GAMESTATE_PLAYING);
            m_table.view().ZoneUnSelectedAll();
            break;
        case SPlayStateEnum::PLAYSTATE_GAMEOVER:
            proxy.gs_uiGameState(SBlackjackDefine::GAMESTATE_RESULT);
            m_table.view().ZoneUnSelectedAll();
    }
    const bool watchesHand = proxy.gs_uiGameState() >= SBlackjackDefine::GAMESTATE_PLAYING && !proxy.gs_bTutorialMode();
    m_table.view().OnBottomEventBar(watchesHand ? TableNotice::handIsRunning : TableNotice::takeASeat);
}

void CRoomInfoAni::seatPlayers(const SRoomInfo& room) {
    const bool hasThreeSeats = CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer() == SBlackjackDefine::TABLE_3;
    for (const auto& seat : m_table.gs_vGamePlayerUI()) {
        const auto player = m_table.model().getPlayerInfoWithSeatID(seat->gs_uiSeatId());
        if (hasThreeSeats && seat->gs_uiSeatId() > SBlackjackDefine::TABLE_3) {
            seat->SetEmptySit();
        } else if (player && player->gs_bIsPlayer) {
            seat->SetChairSitDown(player, true);
            m_table.view().AddRoundTournamentPlayer(player);
            const SGamePlayerInfo* stay = room.GetPlayerInfo(player->gs_strPlayerID);
            if (stay) seat->ReadyShow(stay->gs_bInitBettingCompleted);
        } else if (seat->gs_bSitDownFlag()) {
            seat->SetChairStandUp();  // he has left since the last snapshot
        }
    }
}

void CRoomInfoAni::takeDirectSeat() {
    const std::uint32_t seatId = m_table.proxy().gs_uiDirectSeatId();
    if (m_table.proxy().gs_bTutorialMode() || !m_table.seat(seatId)) return;
    if (!m_table.model().IsCheckChairSitDown(seatId)) return debug("LOG1", "seat ", seatId, " is no longer free");
    m_table.model().sendSitDown(seatId);
}

void CRoomInfoAni::layCards(const SRoomInfo& room) {
    CGameDealer& dealer = m_table.gs_oGameDealer();
    dealer.CardListDirectAdd(room.gs_vDealerCards, room.gs_vDealerHandRanking);

    const auto& hands = room.gs_vBlackjackHandsInfo;
    for (const SHandsInfo& hand : hands) {
        CGamePlayer* seat = m_table.playArea(hand.gs_uiSeatId, hand.gs_uiHandsId);
        if (!seat) continue;
        const auto count = std::uint32_t(std::ranges::count(hands, hand.gs_uiSeatId, &SHandsInfo::gs_uiSeatId));
        seat->gs_uiSplitCount(std::min(count, TablePieces::HANDS) - 1);
        seat->CardListDirectAdd(hand, room.gs_uiPlayingSeatId, room.gs_uiPlayingHandsId);
        layBets(room, hand, *seat);
    }

    if (room.gs_uiPlayingSeatId == SBlackjackDefine::DEALER_SEAT) {
        dealer.ShowSelectMark();
    } else if (m_table.seat(room.gs_uiPlayingSeatId)) {
        m_table.view().BetUserMarkDisplay(room.gs_uiPlayingSeatId, room.gs_uiPlayingHandsId, room.gs_uiCurPlayerSeatId);
    }
}

void CRoomInfoAni::layBets(const SRoomInfo& room, const SHandsInfo& hand, CGamePlayer& seat) {
    const SCards& cards = seat.GetPlayerHands(hand.gs_uiHandsId)->gs_oCards();
    if (HandTotals::isBust(cards.gs_uiFixedHandRanking())) return;
    const bool isPassed = !room.gs_vDealerCards.empty() && m_table.seat(room.gs_uiPlayingSeatId) &&
                          hand.gs_uiSeatId <= room.gs_uiPlayingSeatId;
    for (const SBettingPlayerInfo& bet : hand.gs_vBettingPlayerInfos) {
        const auto player = m_table.model().getPlayerInfoWithID(bet.gs_strPlayerId);
        CGamePlayer* bettor = player ? m_table.playArea(player->gs_uiSeatId) : nullptr;
        if (!bettor) {
            debug("LOG1", "the bets of ", bet.gs_strPlayerId, ", who has no seat, are left out");
            continue;
        }
        if (cards.gs_uiHandRanking1() == HandTotals::BLACKJACK) {
            bettor->CalculateDisplayMoney(bet.gs_llInitBetMoney, 0);
            if (isPassed && bet.gs_llBlackjackResult > 0) {
                bettor->UpdateUserMoneyPlus(bet.gs_llBlackjackResult);
                continue;
            }
        }
        seat.SetChips(bet.gs_llInitBetMoney, bet.gs_llPairBetMoney, bet.gs_llInsuranceBetMoney, hand.gs_uiHandsId,
                      bettor->gs_uiSeatId());
    }
}

}  // namespace marovell
