/*
 * Plays the dealer's side on a borrowed hand and paces the message queue by it. A card comes in
 * through Start, is dealt or turned up by CardAniStart, and when it has landed, endCard settles
 * the insurance and releases the queue after a pause. While the hole card is face down,
 * gs_bNoRotationCard changes the path: his total stays hidden, and the next card takes the place
 * of the unknown one. Delayed work hangs on m_steps, which Interrupt ends.
 */
#include "pieces/seats/CGameDealer.h"

#include "base/CDebug.h"
#include "pieces/Props.h"
#include "pieces/TablePieces.h"
#include "pieces/animations/HandAnimations.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

namespace {

constexpr std::size_t holeCard = 1;
constexpr std::uint32_t neverTight = 100;  // cards in his row
constexpr std::string_view nextDealerCard = "Blackjack::Room::DealCardToDealer_Noti";

}  // namespace

CGameDealer::CGameDealer(TablePieces& table) : m_table(table), m_oArea(props::addLayer(*table.layer("dealerlayer"))) {
    m_oTakeChips = SChips::Make(table, *m_oArea, table.gs_oGameUIPos().gs_poDealerTakeChipPile());
    m_oTakeChips->SetPileMaxCount(SChips::TAKEN_CHIPS);
    m_oMain = SPlayerHands::Borrow(table, 0, 0, {*m_oArea, nullptr, *m_oArea});
    cards().gs_uiGapResizeCardCount(neverTight);
    m_oArea->add(m_oArrow);
    m_oArea->add(m_o3DCard);
}

void CGameDealer::Start(const SCardsInfo& card) {
    CardAniStart(
        {.card = card.gs_iCardId, .rankings = card.gs_vHandRanking, .onLanded = m_steps.surely([this] { endCard(); })});
}

void CGameDealer::endCard() {
    InsuaranceToDealer();
    // Two cards are still his opening hand, so the short pause needs a third card and another
    // dealer card next in the queue. Otherwise the table waits 600 ms.
    const bool drawsOn = GetCardCount() > holeCard + 1 && m_table.model().GetNextQueueCommand() == nextDealerCard;
    m_steps.after(drawsOn ? 200ms : 600ms, [this] { m_table.model().CallQueue("CGameDealer:Start"); });
}

void CGameDealer::CardAniStart(SCardDeal deal) {
    // With the hole card face down no further card is laid out: a peek is finished first, then the
    // hidden card turns over as this one.
    if (!cards().gs_bNoRotationCard()) return cards().StartAniamtion(std::move(deal));
    m_o3DCard->Finish();
    cards().LastCardRotation(deal.card, deal.rankings, std::move(deal.onLanded));
}

void CGameDealer::CardConfirm(Task complete) {
    debug("LOG5", "CGameDEaler:CardConfirm - Start");
    if (GetCardCount() <= holeCard) return;
    m_o3DCard->Finish();
    CCardGroup& hole = *cards().gs_vCards()[holeCard];
    hole.visible(false);
    m_table.view().setDealBackjCheckAlert(false);
    gs_bIsCardConfirm(true);
    m_o3DCard->Peek({hole.x(), hole.y()}, m_steps.bind([this, complete] {
        // The hand may have been cleared while he peeked, since ExitClear leaves the peek running.
        // The count is therefore checked anew, and without a hole card complete isn't called.
        showHoleCard();
        if (GetCardCount() > holeCard) complete();
    }));
}

void CGameDealer::showHoleCard() {
    if (GetCardCount() > holeCard) cards().gs_vCards()[holeCard]->visible(true);
}

void CGameDealer::InsuaranceToDealer() {
    if (GetCardCount() <= holeCard || cards().gs_uiFixedHandRanking() == HandTotals::BLACKJACK) return;
    m_steps.after(500ms, [this] { m_table.animations().gs_oInsuaranceAni->InsuarChipAllToDealer(); });
    if (cards().gs_uiFixedHandRanking() >= HandTotals::DEALER_STANDS) m_oMain->SetDisPlaySumBackFixed();
}

void CGameDealer::CardListDirectAdd(const std::vector<std::uint32_t>& ids, const Rankings& rankings) {
    for (const std::uint32_t id : ids) CardAdd2(int(id));
    // One known card gets an unknown one beside it, while a snapshot without cards stays empty.
    // The rankings are set after the cards and before a total is shown.
    if (GetCardCount() == holeCard) CardAdd2(SCards::UNKNOWN);
    SetHandsRanking(rankings);
    showUpCard();
    DisplaySumFixed();
}

void CGameDealer::showUpCard() {
    if (GetCardCount() != holeCard + 1 || !cards().gs_bNoRotationCard()) return;
    m_oMain->gs_bShowLeagueView() ? cards().DisplaySum(false, false) : m_oMain->HideAllMark();
}

void CGameDealer::DisplaySumFixed(bool useSound) {
    if (cards().gs_bNoRotationCard()) return;  // his total isn't known
    cards().DisplaySum(true, useSound || cards().IsSumValueTwo());
}

bool CGameDealer::GetRankingCheck17Under() const {
    return cards().IsSumValueTwo() && cards().GetBigRankingNumber() < HandTotals::DEALER_STANDS;
}

void CGameDealer::ShowSelectMark(bool show) {
    if (m_oMain) m_oArrow->Show(show, *m_oMain);
}

void CGameDealer::CardMarkAllHide() {
    if (m_oMain) m_oMain->HideAllMark();
}

void CGameDealer::CardAniReturn() {
    if (GetCardCount() == 0) return;
    CardMarkAllHide();
    cards().Collect(true);
}

void CGameDealer::CardDirectReturn() {
    if (GetCardCount() > 0) m_oMain->CardClear();
}

void CGameDealer::GameEndTakeChips() {
    m_oTakeChips->FadeAway(m_table.gs_oGameUIPos().gs_poDealerTakeChipPileEnd());
}

void CGameDealer::Interrupt() {
    m_steps.end();
    m_o3DCard->Clear();
}

void CGameDealer::Clear() {
    ExitClear();
    m_o3DCard->Clear();
    gs_bIsCardConfirm(false);
}

void CGameDealer::ExitClear() {
    if (m_oMain) m_oMain->AllClear_GameStart();
    m_oTakeChips->clear();
    ShowSelectMark(false);
}

// Clear works on the hand, so it comes before the hand is given back. The exchange leaves m_oMain
// null, after which GetCardCount answers 0 and the methods that test m_oMain skip it.
void CGameDealer::Destroy() {
    Clear();
    SPlayerHands::GiveBack(std::exchange(m_oMain, nullptr));
    m_oArea->dispose();
}

}  // namespace marovell
