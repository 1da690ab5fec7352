/*
 * Builds the seats, the dealer and the animations of one table and passes calls for the whole
 * table on to them. Seat numbers count from 1, and seat() and playArea() turn them into a pointer
 * or nothing. Heaps of chips are held here by weak pointers only, from which gs_vGameChipManager()
 * makes the list that clearing and interrupting work on. Interrupt() stops what moves, and
 * onDispose() does the same before it destroys the parts.
 */
#include "pieces/TablePieces.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "pieces/Props.h"
#include "pieces/animations/HandAnimations.h"
#include "pieces/seats/CGameDealer.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

TablePieces::TablePieces(TableContext& view, std::shared_ptr<CBlackjackProxy> proxy, Container& layer)
    : m_view(view), m_proxy(std::move(proxy)), m_oGameUIPos(view.gs_oGUIManager(), *this) {
    const bool isCashTable = CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId == SDefine::GAMEID_BLACKJACK;
    for (std::uint32_t seatId = 1; seatId <= SEATS; ++seatId) {
        // True for seats 2 to 4, false for the two at the ends, 1 and 5.
        const bool isInFront = seatId != 1 && seatId != SEATS;
        // Added in the order of their numbers, since seat() looks for seat n at index n - 1.
        m_vGamePlayerUI.push_back(std::make_unique<CGamePlayer>(seatId, *this, isInFront));
        if (isCashTable && seatId <= SBlackjackDefine::TABLE_3) m_vGamePlayerUI.back()->setPlayerHand();
    }
    m_oGameDealer = std::make_unique<CGameDealer>(*this);
    m_animations = std::make_unique<HandAnimations>(*this, layer);
}

// Defined here, where the classes that the unique_ptrs delete are complete; the header only
// declares them.
TablePieces::~TablePieces() = default;

CBlackjackModel& TablePieces::model() const {
    return m_proxy->gs_oGameModel();
}

std::shared_ptr<Container> TablePieces::layer(std::string_view id) const {
    return m_view.gs_oGUIManager().getDisplayObject<Container>(id);
}

CGamePlayer* TablePieces::seat(std::uint32_t seatId) const {
    // 0 is ruled out before the subtraction, which would wrap around in an unsigned number.
    return seatId >= 1 && seatId <= m_vGamePlayerUI.size() ? m_vGamePlayerUI[seatId - 1].get() : nullptr;
}

CGamePlayer* TablePieces::playArea(std::uint32_t seatId, std::uint32_t hand) const {
    CGamePlayer* found = seat(seatId);
    if (found && hand >= 1 && hand <= HANDS && found->GetPlayerHands(hand)) return found;
    debug("ERROR", "the table has no hand ", hand, " on seat ", seatId);
    return nullptr;
}

bool TablePieces::isTournament() {
    return CGlobalInfo::getInstance().gs_bRoundTournament();
}

bool TablePieces::IsMe(std::string_view playerId) const {
    // An empty id is nobody's, even while the local player's own id is empty.
    return !playerId.empty() && playerId == model().gs_oMyInfo().gs_strPlayerId;
}

bool TablePieces::IsPlaying() const {
    const auto me = model().getPlayerInfoWithID(model().gs_oMyInfo().gs_strPlayerId);
    return me && me->gs_bIsPlayer;
}

void TablePieces::Interrupt() {
    m_animations->ExitClear();
    m_oGameDealer->Interrupt();
    m_sounds.end();
    for (const auto& chips : gs_vGameChipManager()) chips->steps().end();
}

void TablePieces::CardMarkAllHide() {
    for (const auto& each : m_vGamePlayerUI) each->CardMarkAllHide();
    m_oGameDealer->CardMarkAllHide();
}

void TablePieces::HideAllBetCommandMark() {
    for (const auto& each : m_vGamePlayerUI) each->HideBetCommandMark();
}

void TablePieces::PlayerChipsToDealer() {
    for (const auto& each : m_vGamePlayerUI) each->ChipsAllToDealer();
}

void TablePieces::EnableSitButton() {
    for (const auto& each : m_vGamePlayerUI) each->SetSitButton(true);
}

void TablePieces::DisableSitButton() {
    for (const auto& each : m_vGamePlayerUI) each->SetSitButton(false);
}

void TablePieces::ListChips(const std::shared_ptr<SChips>& chips) {
    // Entries of destroyed heaps go whenever a new one comes, which keeps the list from growing
    // with each flight.
    std::erase_if(m_chips, [](const auto& listed) { return listed.expired(); });
    m_chips.push_back(chips);
}

// The result shares ownership, so a caller can take heaps away while looping over it. A heap that
// is disposed of but still held somewhere is left out.
std::vector<std::shared_ptr<SChips>> TablePieces::gs_vGameChipManager() const {
    std::vector<std::shared_ptr<SChips>> heaps;
    for (const auto& listed : m_chips) {
        if (auto chips = listed.lock(); chips && !chips->disposed()) heaps.push_back(std::move(chips));
    }
    return heaps;
}

void TablePieces::AllTableChipsclear() {
    for (const auto& chips : gs_vGameChipManager()) chips->TakeAway();
}

void TablePieces::ChipSoundPlay(int chipCount, Duration delay) {
    const std::string sound = chipCount == 1 ? "fx_chipmoveone" : "fx_chipmovemany";
    m_sounds.after(delay, [=] { props::play(sound); });
}

bool TablePieces::ChipsToDealer(const std::vector<SChips*>& heaps, std::uint32_t betSeat, bool isHeard) {
    for (SChips* chips : heaps) {
        // Runs at the end of the second flight. The amount is read before TakeAway(), while the
        // heap still has it.
        const auto take = [this, chips] {
            m_oGameDealer->UpdateDealerTakeMoney(chips->GetChipMoney());
            chips->TakeAway();
        };
        // The first flight goes to the dealer's side of the seat, the second on a curve to his
        // pile. This link between them is bound to the heap's own steps, so if those end during
        // the first flight, the dealer's take isn't raised.
        const auto handOver = [=, this] { chips->PileChipsToBezierMove(m_oGameUIPos.gs_poDealerTakeChipPile(), take); };
        chips->gs_bMyChip(false);
        chips->PileChipsToMove(
            {.target = m_oGameUIPos.gs_vDealerChips(betSeat), .onLanded = chips->steps().bind(handOver)});
    }
    // The first heap's chip count picks the sound for all of them.
    if (isHeard && !heaps.empty()) ChipSoundPlay(heaps.front()->GetChipCount());
    return !heaps.empty();
}

void TablePieces::OnUpdateUserMoneyPlus(std::uint32_t seatId, const BigInt& amount) {
    if (CGamePlayer* found = seat(seatId)) found->UpdateUserMoneyPlus(amount);
}

void TablePieces::onDispose() {
    // Comes first, so that no step still running reaches a seat or the dealer once they are
    // destroyed.
    Interrupt();
    m_animations->Destroy();
    for (const auto& each : m_vGamePlayerUI) each->Destroy();
    m_oGameDealer->Destroy();
    CPoolCardManager::getInstance().dispose();
}

}  // namespace marovell
