#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "base/BigInt.h"
#include "pieces/CGameUIPos.h"
#include "pieces/StepScope.h"
#include "pieces/TableContext.h"

namespace marovell {

class CBlackjackModel;
class CBlackjackProxy;
class CGameDealer;
class CGamePlayer;
class Container;
class HandAnimations;
class SChips;

// All that lies on one table and moves there: five seats, the dealer, and an animation for each step of a hand. They
// reach each other, the model and the screen through it.
//
// The screen makes it when its layout is built, and disposes it before that layout. Then the cards are gone, whose
// backs are those of this kind of table, and the chips wait in their pools for the next one.
class TablePieces : public Owner {
public:
    static constexpr std::uint32_t SEATS = 5, HANDS = 4;

    // Chips in flight and the effects of gestures are drawn on top of what `layer` holds by now.
    TablePieces(TableContext& view, std::shared_ptr<CBlackjackProxy> proxy, Container& layer);
    ~TablePieces() override;

    TableContext& view() const { return m_view; }
    CBlackjackProxy& proxy() const { return *m_proxy; }
    CBlackjackModel& model() const;
    const CGameUIPos& gs_oGameUIPos() const { return m_oGameUIPos; }
    std::shared_ptr<Container> layer(std::string_view id) const;  // of the layout
    CGameDealer& gs_oGameDealer() const { return *m_oGameDealer; }
    HandAnimations& animations() const { return *m_animations; }

    const std::vector<std::unique_ptr<CGamePlayer>>& gs_vGamePlayerUI() const { return m_vGamePlayerUI; }  // 1 to 5
    CGamePlayer* seat(std::uint32_t seatId) const;  // nothing for a number that is no seat

    // For numbers from a message: the seat, if it has a play area with such a hand. Else that is logged.
    CGamePlayer* playArea(std::uint32_t seatId, std::uint32_t hand = 1) const;

    static bool isTournament();  // spin-and-go is one, too
    bool IsMe(std::string_view playerId) const;
    bool IsPlaying() const;  // the local player has a seat

    // Ends every step that runs, none of which will move a chip, change money or release the queue any more. What lies
    // on the table stays, for the screen to clear.
    void Interrupt();

    // For all seats.
    void CardMarkAllHide();  // and the dealer
    void HideAllBetCommandMark();
    void PlayerChipsToDealer();
    void EnableSitButton();
    void DisableSitButton();

    // Every heap of chips is listed until it is destroyed.
    void ListChips(const std::shared_ptr<SChips>& chips);
    std::vector<std::shared_ptr<SChips>> gs_vGameChipManager() const;
    void AllTableChipsclear();

    // By default when those of a flight that begins now come down.
    static constexpr Duration CHIPS_COME_DOWN = 225ms;
    void ChipSoundPlay(int chipCount, Duration delay = CHIPS_COME_DOWN);

    // Flies lost heaps to the dealer's side of a seat, where they join his take pile; one sound serves for all. Tells
    // whether there were any.
    bool ChipsToDealer(const std::vector<SChips*>& heaps, std::uint32_t betSeat, bool isHeard = true);

    void OnUpdateUserMoneyPlus(std::uint32_t seatId, const BigInt& amount);

private:
    void onDispose() override;

    TableContext& m_view;
    const std::shared_ptr<CBlackjackProxy> m_proxy;
    const CGameUIPos m_oGameUIPos;
    std::vector<std::weak_ptr<SChips>> m_chips;
    std::vector<std::unique_ptr<CGamePlayer>> m_vGamePlayerUI;
    std::unique_ptr<CGameDealer> m_oGameDealer;
    std::unique_ptr<HandAnimations> m_animations;
    StepScope m_sounds;
};

}  // namespace marovell
