/*
 * Keeps the row of cards of one hand and moves them across the table. A dealt card is borrowed
 * from the pool, flies from the shoe, then passes through flip and land, where the total is shown
 * and the caller told. Delayed steps are bound to m_steps, which clear() ends before the cards go
 * back to the pool. Places are worked out from the number of cards in the row, so they must be
 * taken before a card is added.
 */
#include "pieces/cards/SCards.h"

#include "base/CDebug.h"
#include "pieces/Props.h"
#include "pieces/TablePieces.h"
#include "pieces/cards/SPlayerHands.h"

namespace marovell {

namespace {

constexpr double scaleInShoe = 0.6, angleInShoe = -0.3009, widthBeforeFlip = 0.8;
constexpr double scaleOfCardSentAway = 0.5, scaleOfDiscard = 0.8;
// The turns are timed by their half, so whatever waits for a whole turn waits twice as long.
constexpr Duration halfFlip = 100ms, halfSlowFlip = 150ms, discardTime = 200ms;

}  // namespace

void SCards::SetDisplaySumCallBack(std::function<void(const HandTotals&)> sum, std::function<void(Mark)> mark) {
    m_showSum = std::move(sum);
    m_showMark = std::move(mark);
}

// Half the full width is added for the small waiting cards too. With index 2 the middle lies at
// the anchor plus two gaps plus that half.
Point SCards::PlaceOf(Point anchor, std::size_t index, double gap) {
    return props::shifted(anchor, double(index) * gap + CCardGroup::FULL.width / 2);
}

// The dealer has one place whatever the spot. A player's spot without a place of its own falls
// back to the seat's first card place.
Point SCards::anchor(std::uint32_t spot) const {
    const CGameUIPos& points = m_table.gs_oGameUIPos();
    if (m_hand.isDealer()) return points.gs_poDealerCard();
    return points.GetMainCardPos(m_hand.gs_uiSeatId(), spot).value_or(points.GetMainFirstCardPos(m_hand.gs_uiSeatId()));
}

std::optional<Point> SCards::GetCardGroupTopCenterPos() const {
    if (m_vCards.empty()) return {};
    return anchor(m_hand.gs_uiCurrentPos());
}

// With the default limit of 5, cards one to five are aimed at wide places and the sixth at a tight
// one. land() closes up the first five.
double SCards::gapOfNextCard() const {
    return m_vCards.size() < gs_uiGapResizeCardCount() ? GAP : TIGHT_GAP;
}

void SCards::StartAniamtion(SCardDeal deal) {
    // Taken before CardAdd, while the size of the row is still the index of the new card.
    const Point target = PlaceOf(anchor(SPlayerHands::MAIN_SPOT), m_vCards.size(), gapOfNextCard());
    debug("LOG6", "----SetCard id:", deal.card);
    CCardGroup& card = CardAdd(deal.card);
    card.ShowBack();
    card.Clear();
    card.rotation(angleInShoe);
    props::scale(card, scaleInShoe);
    props::place(card, m_table.gs_oGameUIPos().gs_poCardStart());
    // The totals are known from here on, though they are shown only when the card lands. Other
    // hands that count blackjacks can already see them.
    m_totals.take(deal.rankings);
    m_missionMark = deal.missionMark;
    m_bDoubleDownCardShown = false;

    auto flight = card.animate(deal.time).delay(deal.delay).x(target.x).y(target.y).rotation(0);
    flight.onStart(m_steps.bind([&card] { card.gs_bShow(true); }));
    if (deal.faceDown) {
        m_bNoRotationCard = true;
        flight.scale(1).onEnd(m_steps.bind([this, deal] { land(deal); }));
    } else {
        // gs_bSpecialChange is only read here. flip() needs it once more and then resets it.
        flight.scaleX(widthBeforeFlip).scaleY(gs_bSpecialChange() ? CHANGED_CARD_SCALE : 1);
        flight.onEnd(m_steps.bind([this, &card, deal] { flip(card, deal); }));
    }
}

// Also used by LastCardRotation, whose deal keeps the defaults, so the dealer's total is shown
// when the card has turned.
void SCards::flip(CCardGroup& card, SCardDeal deal) {
    props::play("fx_cardadd");
    m_bShowTotal = deal.showTotal;
    // Reading the flag resets it, so that one card alone is enlarged.
    const double scale = std::exchange(gs_bSpecialChange(), false) ? CHANGED_CARD_SCALE : 1;
    card.Turn(true, halfFlip, scale).onEnd(m_steps.bind([this, deal] { land(deal); }));
    if (std::exchange(m_bSpecialChangeMode, false)) m_steps.after(2 * halfFlip, [this] { ShowSpecialChangeEffect(); });
}

void SCards::land(const SCardDeal& deal) {
    // Tested for equality, so the row closes up when the card that reaches the limit lands. Later
    // cards fly straight to tight places.
    if (m_vCards.size() == gs_uiGapResizeCardCount()) {
        const Point first = anchor(m_hand.gs_uiCurrentPos());
        for (std::size_t i = 0; i < m_vCards.size(); ++i) m_vCards[i]->x(PlaceOf(first, i, TIGHT_GAP).x);
    }
    // A fixed sum goes before showTotal. The ace is called out only if no total is shown and the
    // card lies open.
    if (deal.sumFixed) {
        SplitDisplaySum();
    } else if (deal.showTotal) {
        DisplaySum();
    } else if (m_hand.isDealer() && !deal.faceDown && StartsWithAce()) {
        PlayCardSound(1);
    }
    deal.onLanded();
}

void SCards::LastCardRotation(int card, const Rankings& rankings, Task onDone) {
    m_bNoRotationCard = false;
    m_totals.take(rankings);
    // Needs at least one card, as at() throws on an empty row. With a single card the index is
    // min(1, 0) = 0, so that one is turned.
    CCardGroup& hole = *m_vCards.at(std::min<std::size_t>(1, m_vCards.size() - 1));
    hole.SetCardId(card);
    hole.SetSize(CCardGroup::FULL);
    hole.ShowBack();
    flip(hole, {.onLanded = std::move(onDone)});
}

// Shows no total and leaves that to onDone. The flag is set before onDone, so a total shown there
// is already voiced as that of a double down.
void SCards::DoubleDownCardRotation(CCardGroup& card, Task onDone) {
    props::play("fx_cardadd");
    card.Turn(true, halfSlowFlip, card.scaleX()).onEnd(m_steps.bind([this, onDone] {
        m_bDoubleDownCardShown = true;
        onDone();
    }));
}

// The row shares ownership of the card, so the reference holds while the card is in it.
CCardGroup& SCards::CardAdd(int id) {
    const auto card = CPoolCardManager::getInstance().GetObject<CCardGroup>(CPoolCardManager::GROUP);
    card->SetCardId(id);
    if (id < 0) card->ShowBack();
    add(card);
    m_vCards.push_back(card);
    debug("LOG6", "----CardAdd id:", id, " HandId:", m_hand.gs_uiHandId());
    return *card;
}

void SCards::CardAdd2(int id, bool waiting) {
    const double gap = waiting ? WAITING_GAP : gapOfNextCard();
    const Point place = PlaceOf(anchor(m_hand.gs_uiCurrentPos()), m_vCards.size(), gap);
    debug("LOG6", "----CardAdd2 id:", id);
    CCardGroup& card = CardAdd(id);
    card.SetSize(waiting ? CCardGroup::WAITING : CCardGroup::FULL);
    props::place(card, place);
    if (id < 0) m_bNoRotationCard = true;
}

std::optional<int> SCards::deleteLast(std::string_view reason) {
    if (m_vCards.empty()) return {};
    // A copy, because giveBack erases the element from the row.
    const Card card = m_vCards.back();
    giveBack(card);
    debug("LOG6", "----", reason, " id:", card->gs_uiCardId());
    return card->gs_uiCardId();
}

// Erases from both lists, so it serves cards in the row and cards on their way out alike.
void SCards::giveBack(const Card& card) {
    CPoolCardManager::getInstance().ReturnObject(CPoolCardManager::GROUP, card);
    std::erase(m_vCards, card);
    std::erase(m_vLeaving, card);
}

void SCards::clear() {
    m_steps.end();
    // The lists are emptied into temporaries first, since giveBack erases from the members while
    // the loop runs.
    for (const Card& card : std::exchange(m_vCards, {})) giveBack(card);
    for (const Card& card : std::exchange(m_vLeaving, {})) giveBack(card);
    CleanEffectHide();
    if (m_oChangeEffect) m_oChangeEffect->allStopEffect();
    forgetHand();
}

void SCards::onDispose() {
    clear();
    Container::onDispose();
}

void SCards::Collect(bool playSound) {
    if (m_vCards.empty()) return;
    m_vCards.front()->SetSize(CCardGroup::FULL, 190ms);
    // Only the first card stays visible, and CardBackRotation skips hidden ones, so a single card
    // flies off for the whole row.
    for (const Card& card : m_vCards) card->gs_bShow(card == m_vCards.front());
    m_steps.after(100ms, [this, playSound] { CardBackRotation(playSound); });
}

bool SCards::CardBackRotation(bool playSound) {
    for (const Card& card : m_vCards) {
        if (!card->gs_bShow()) continue;
        card->Turn(false, halfSlowFlip, 1);
        // The flight waits 2 * 150 = 300 ms for the turn and lasts 200 ms. The cards stay in the
        // row and aren't given back here.
        discard(*card, scaleOfDiscard, 2 * halfSlowFlip).onEnd({*card, [card = card.get()] { card->Clear(); }});
        // The flag is cleared by the first visible card, so the sound plays once for the row.
        if (std::exchange(playSound, false)) m_steps.after(400ms, [] { props::play("fx_carddeal"); });
    }
    return !m_vCards.empty();
}

Tweening<CCardGroup> SCards::discard(CCardGroup& card, double scale, Duration delay) {
    const Point discards = m_table.gs_oGameUIPos().gs_poCardGarbage();
    return card.animate(discardTime).delay(delay).ease("easeOut").x(discards.x).y(discards.y).scale(scale);
}

void SCards::CardSpacialCardBack(int id) {
    if (m_vCards.empty()) return;
    auto found = std::ranges::find(m_vCards, id, &CCardGroup::gs_uiCardId);
    // An id that isn't in the row sends the first card away.
    if (found == m_vCards.end()) found = m_vCards.begin();
    // Kept in m_vLeaving during the flight, so that clear() can still give it back if the flight
    // is cut short.
    const Card card = m_vLeaving.emplace_back(*found);
    const bool wasFirst = found == m_vCards.begin();
    m_vCards.erase(found);
    // Of two cards, the second moves to the first place, and the next card dealt has index 1 and
    // takes the second.
    if (wasFirst && !m_vCards.empty()) m_vCards.front()->x(m_vCards.front()->x() - GAP);

    card->ShowBack();
    discard(*card, scaleOfCardSentAway).onEnd(m_steps.bind([this, card] { giveBack(card); }));
    m_bSpecialChangeMode = true;
}

void SCards::SetScale(double scale) {
    for (const Card& card : m_vCards) card->animate(200ms).scale(scale);
}

void SCards::ShowSpecialChangeEffect() {
    const Point place = props::shifted(anchor(SPlayerHands::MAIN_SPOT), 60, -16);
    if (!m_oChangeEffect) m_oChangeEffect = props::addClip(*this, "specialchangechangeCardEffectEx", place);
    move(*m_oChangeEffect, 0);
    m_oChangeEffect->OnPlayEffect();
}

void SCards::ShowCleanEffect() {
    // Only the dealer's hand 0 and a player's first hand shine.
    if (m_vCards.size() < 2 || m_hand.gs_uiHandId() > 1) return debug("ERROR", "this hand has no shine");
    for (std::size_t i = 0; i < 2; ++i) {
        const Point place = PlaceOf(anchor(SPlayerHands::MAIN_SPOT), i, GAP - 1);
        const auto shine = m_vShine.emplace_back(props::addClip(*this, "blackjackGameCardClean", place));
        // The index is looked up anew each time, because a shine put in moves the later cards.
        // Cards at 0 and 1 get their shines at 1 and 3.
        move(*shine, std::size_t(indexOf(*m_vCards[i])) + 1);
        shine->OnPlayEffect();
    }
}

void SCards::CleanEffectHide() {
    for (const auto& shine : std::exchange(m_vShine, {})) shine->dispose();
}

}  // namespace marovell
