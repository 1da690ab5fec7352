/*
 * Joins the cards, bets and marks of one hand. SCards reports a total or a mark through callbacks
 * set in Init, and ShowSum and ShowMark turn these into tags and effects. Places are reckoned from
 * cornerOfCards, which has no value without cards, so that nothing new is shown over an empty
 * hand. Borrow and GiveBack frame each use: the first builds the layers and clips, the second
 * disposes of them before the object returns to the pool.
 */
#include "pieces/cards/SPlayerHands.h"

#include "base/CDebug.h"
#include "base/TextParts.h"
#include "core/SDefine.h"
#include "core/pools/GameObjectPoolManager.h"
#include "pieces/Props.h"
#include "pieces/TablePieces.h"
#include "resources/language/CLanguageContnesManager.h"

namespace marovell {

namespace {

// From the upper left corner of a hand's cards. The clips have their origin in their middle.
constexpr Point sumPlace{0, -28}, resultTagPlace{-5, -28}, burstPlace{29, -12};
constexpr Point winPlace{49, -17}, blackjackPlace{66.5, 0}, pairPlace{60, -33};

// Of the dealer's tags, and from the corner to his blackjack, while the league's bar is down.
constexpr Point leagueTagPlace{543, 175}, leagueBlackjackPlace{66.5, 118};

Point fromCorner(Point corner, Point place) {
    return props::shifted(corner, place.x, place.y);
}

// The pool is made on first use and found by its name afterwards.
GameObjectPool<SPlayerHands>& handsPool() {
    const std::string name = "Hands";
    constexpr std::size_t hands = TablePieces::SEATS * TablePieces::HANDS + 1;  // of all players and the dealer
    auto& pools = GameObjectPoolManager::GetInstance();
    if (!pools.GetManager<SPlayerHands>(name)) {
        pools.AddManager(name, std::make_shared<GameObjectPool<SPlayerHands>>(hands, hands));
    }
    return *pools.GetManager<SPlayerHands>(name);
}

}  // namespace

std::shared_ptr<SPlayerHands> SPlayerHands::Borrow(TablePieces& table, std::uint32_t seat, std::uint32_t hand,
                                                   const Layers& layers) {
    const auto slot = handsPool().Make();
    slot->Init(table, seat, hand, layers);
    return slot;
}

void SPlayerHands::GiveBack(std::shared_ptr<SPlayerHands> hand) {
    // Cleared before it goes back, so the pool holds no hand that is still tied to a table.
    hand->AllClear();
    handsPool().Destroy(std::move(hand));
}

// The cards keep a reference to this hand and the callbacks keep its address, so it must stay
// where it is until AllClear.
void SPlayerHands::Init(TablePieces& table, std::uint32_t seat, std::uint32_t hand, const Layers& layers) {
    m_table = &table;
    m_uiSeatId = seat;
    m_uiHandId = m_uiCurrentPos = hand;
    layers.cards.add(m_oCards = std::make_shared<SCards>(table, *this));
    m_oCards->SetDisplaySumCallBack([this](const HandTotals& totals) { ShowSum(totals); },
                                    [this](Mark mark) { ShowMark(mark); });
    // Without a chip layer there are no bets, and gs_vMainChips() throws.
    if (layers.chips) m_vMainChips.emplace(table, seat, *layers.chips, BetSlots::OnTop::last);

    m_oMarks = props::addLayer(layers.marks);
    m_oMarks->add(m_oMark = std::make_shared<CMark>());
    m_oMarks->add(m_oSum = std::make_shared<CSum>());
    m_oMarks->add(m_oMissionEffect = std::make_shared<CMissionEffect>());
    m_oMarks->add(m_oWinEffect = std::make_shared<CClipEffect>());
    m_oMarks->add(m_oBurst = std::make_shared<CClipEffect>());
    // Comes last, as it touches the clips made above.
    HideAllMark();
}

// The parts are disposed of while the pointers still hold them. The assignment then resets all
// fields, the result words too.
void SPlayerHands::AllClear() {
    if (m_vMainChips) m_vMainChips->destroy();
    m_oCards->dispose();
    m_oMarks->dispose();
    *this = {};
}

// Moves nothing by itself. MoveChipsToItsSpot and LayAtItsSpot bring the chips and cards along.
void SPlayerHands::gs_uiCurrentPos(std::uint32_t spot) {
    m_uiCurrentPos = spot;
    ShowChipMoneyDispaly(!isWaiting());
}

void SPlayerHands::ShowChipMoneyDispaly(bool show) {
    if (!m_vMainChips) return;
    for (const auto& chips : *m_vMainChips) chips->ShowMoneyText(show);
}

// Needs a hand with bets, so not the dealer's. Slots that are empty or have no place at this spot
// are passed over.
void SPlayerHands::MoveChipsToItsSpot() {
    for (int slot = 0; slot < BetSlots::COUNT; ++slot) {
        SChips& chips = gs_vMainChips()[slot];
        const auto point = m_table->gs_oGameUIPos().GetOrderToMainChipPos(m_uiSeatId, m_uiCurrentPos, slot);
        if (chips.IsEmpty() || !point) continue;
        // isWaiting() is asked when the chips land, so a spot that changes during the flight still
        // decides about the amount.
        const Task label = chips.steps().bind([this, &chips] { chips.ShowMoneyText(!isWaiting()); });
        chips.PileChipsToMove({.target = *point, .stagger = 0s, .onLanded = label});
    }
}

void SPlayerHands::LayAtItsSpot() {
    const auto corner = cornerOfCards();
    // A hand without cards leaves its chips where they are as well.
    if (!corner) return;
    const auto& cards = m_oCards->gs_vCards();
    for (std::size_t i = 0; i < cards.size(); ++i) {
        props::place(*cards[i], SCards::PlaceOf(*m_oCards->GetCardGroupTopCenterPos(), i, SCards::WAITING_GAP));
    }
    placeTags(*corner);
    MoveChipsToItsSpot();
}

void SPlayerHands::CardClear() {
    SetImageClearFilter();
    m_oCards->clear();
    // With an empty text, ShowSumMark keeps the tag hidden until the next total.
    m_oSum->ChangeText("");
    gs_bDoubleDown(false);
    HideAllMark();
}

void SPlayerHands::AllClear_GameStart() {
    // Set directly, so the amounts on the bets aren't switched. Hand 2 is back at spot 2, and so
    // waits.
    m_uiCurrentPos = m_uiHandId;
    CardClear();
}

// The anchor is halfway up the left side of a full-size row, so the corner is half a height above
// it. The small cards are centred as if they were full size, which puts their corner further
// right.
std::optional<Point> SPlayerHands::cornerOfCards() const {
    const auto anchor = m_oCards->GetCardGroupTopCenterPos();
    if (!anchor) return {};
    if (isWaiting()) return props::shifted(*anchor, CCardGroup::WAITING.width / 2, -CCardGroup::WAITING.height / 2);
    return props::shifted(*anchor, 0, -CCardGroup::FULL.height / 2);
}

void SPlayerHands::ShowSum(const HandTotals& totals) {
    const auto corner = cornerOfCards();
    if (!corner) return;
    // The dealer's tag bursts from 17 on, a player's with each total until it is fixed. Tested
    // before the flag is set below, so the 21 that fixes the tag still bursts.
    if (!m_bSumFixed && (!isDealer() || totals.larger() >= HandTotals::DEALER_STANDS)) burst();
    // A hard 21 is final, but 21 with 11 beside it is still soft and doesn't fix the tag.
    if (totals.first == HandTotals::BEST && !totals.isSoft()) m_bSumFixed = true;
    m_oSum->ChangeColor(m_bSumFixed);
    m_oSum->ChangeText(totals.text());
    placeTags(*corner);
    // After placeTags, since it overrides those places while the league's bar is down.
    UpdateLeagueMarkPosition();
    ShowSumMark();
}

void SPlayerHands::SetDisPlaySumBackFixed() {
    m_bSumFixed = true;
    m_oSum->ChangeColor(true);
}

void SPlayerHands::burst() {
    // A waiting hand gets its tag without the burst.
    if (isWaiting()) return;
    m_oBurst->setEffect("cardmarkBEffect");
    m_oBurst->OnPlayEffect();
}

void SPlayerHands::ShowMark(Mark mark) {
    // The first mark wins, and later ones are dropped until HideAllMark resets m_mark.
    if (m_mark) return;
    if (m_oCards->gs_uiFixedHandRanking() == HandTotals::BLACKJACK && !isBlackjack(mark)) {
        return debug("LOG6", "a blackjack keeps its own mark: ", int(mark));
    }
    // Takes the total's tag away too, as the mark stands in its place.
    hideAllMarkEffect();
    const auto corner = cornerOfCards();
    if (!corner) return debug("ERROR", "Error ShowMark : ", int(mark));
    // Set only once there is a corner, so that a failed call doesn't block the next mark.
    m_mark = mark;
    if (isBlackjack(mark)) {
        const Point place = gs_bShowLeagueView() ? leagueBlackjackPlace : blackjackPlace;
        m_oMissionEffect->OnNormalBlackjackEffectPlay(fromCorner(*corner, place));
    } else if (mark == Mark::win) {
        // Undoes the shift to the right that cornerOfCards adds for a waiting hand: w/2 - w/2 = 0,
        // so the effect is placed from the anchor.
        const double toAnchor = isWaiting() ? -CCardGroup::WAITING.width / 2 : 0;
        props::place(*m_oWinEffect, props::shifted(fromCorner(*corner, winPlace), toAnchor));
        m_oWinEffect->setEffect("winEffect", "winloopEffect");
        m_oWinEffect->allPlayEffect();
    } else {
        showResultTag(mark, *corner);
    }
}

void SPlayerHands::showResultTag(Mark mark, Point corner) {
    // The text goes in before the league's placing, which measures the tag.
    m_oMark->ChangeText(mark);
    m_oMark->visible(true);
    burst();
    placeTags(corner);
    UpdateLeagueMarkPosition();
}

// Doesn't set m_mark, so a result can still be shown after a pair.
void SPlayerHands::ShowPairMark(std::uint32_t kind) {
    const auto corner = cornerOfCards();
    if (!corner) return debug("ERROR", "Error ShowPairMark");
    props::play("fx_pairwin");
    m_oCards->ShowCleanEffect();
    // The first card's rank stands for both cards of the pair.
    const std::string rank = SDefine::GetCardInfo(std::uint32_t(m_oCards->GetFirstCardId())).gs_strNumber;
    const Point point = fromCorner(*corner, pairPlace);
    switch (kind) {
        case SBlackjackDefine::PAIR_SUITE:
            return m_oMissionEffect->OnSuitedPairEffectPlay(point, rank);
        case SBlackjackDefine::PAIR_SAMECOLOR:
            return m_oMissionEffect->OnSameColoredPairEffectPlay(point, rank);
        default:
            return m_oMissionEffect->OnNormalPairEffectPlay(point, rank);
    }
}

// Hides the picture only. m_mark stays, so ShowMark still refuses another mark.
void SPlayerHands::HideMark(Mark mark) {
    switch (mark) {
        case Mark::win:
            return m_oWinEffect->allStopEffect();
        // These three share one tag, so hiding one of them hides whichever is shown.
        case Mark::lose:
        case Mark::push:
        case Mark::bust:
            return m_oMark->visible(false);
        case Mark::pair:
            return m_oMissionEffect->OnAllPairEffectHide();
        default:
            return m_oMissionEffect->onAllEffectHide();
    }
}

void SPlayerHands::HideAllMark() {
    hideAllMarkEffect();
    m_mark.reset();
}

void SPlayerHands::hideAllMarkEffect() {
    // One mark for each way of hiding: the win clip, the shared tag and the mission effects.
    for (const Mark kind : {Mark::win, Mark::lose, Mark::blackjack}) HideMark(kind);
    m_oBurst->allStopEffect();
    m_oSum->visible(false);
    // The next total starts unfixed and may burst again.
    m_bSumFixed = false;
}

void SPlayerHands::placeTags(Point corner) {
    props::place(*m_oSum, fromCorner(corner, sumPlace));
    props::place(*m_oMark, fromCorner(corner, resultTagPlace));
    props::place(*m_oBurst, fromCorner(corner, burstPlace));
}

void SPlayerHands::ChangeLanguage(std::string_view language) {
    const SLanguageInfo* words = CLanguageContnesManager::getInstance().GetInfo("blackjack_result_command", language);
    // The text is split at each "/", so four words need three of them. Without an entry the old
    // words stay.
    if (words) m_resultWords = partsOf(words->text, "/");
}

void SPlayerHands::UpdateMarkPosition() {
    const auto corner = cornerOfCards();
    if (!corner) return;
    placeTags(*corner);
    // Replaces the place from placeTags: the tag now stands right on the corner, its own height
    // above it.
    props::place(*m_oMark, props::shifted(*corner, 0, -m_oMark->height()));
}

void SPlayerHands::UpdateLeagueMarkPosition() {
    // Otherwise the places from placeTags stand, so that must have run before.
    if (!gs_bShowLeagueView() || !cornerOfCards()) return;
    props::place(*m_oSum, leagueTagPlace);
    props::place(*m_oMark, leagueTagPlace);
    // The burst has its origin in its middle, so it goes to the middle of the tag.
    props::place(*m_oBurst, props::shifted(leagueTagPlace, m_oMark->width() / 2, m_oMark->height() / 2));
}

}  // namespace marovell
