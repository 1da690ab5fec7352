/*
 * Keeps one open offer in m_open for each stake of each person, and closes every one through
 * answer(), whether by a press, by leaving or by the alarm. Closing the last one ends the phase;
 * without an ace nothing is opened and it ends at once.
 */
#include "service/tables/phases/Insurance.h"

#include "service/rules/Payouts.h"
#include "service/tables/Pace.h"
#include "service/tables/Refusals.h"

namespace marovell::tables {

void Insurance::begin() {
    for (const auto& bettor : m_game.bettors()) {
        if (bettor->person() && m_game.deal().upCard().ace()) offer(*bettor);
    }
    if (m_open.empty()) return doneAfter(0s);
    // answer() removes the offer it is given, so the front is a new one each time and the loop
    // comes to an end.
    m_alarm.set(pace::forInsurance, [this] {
        while (!m_open.empty()) answer(m_open.front(), Button::noBet);
    });
}

void Insurance::offer(const Guest& person) {
    SelectInsurance_Noti offers;
    // A running count for the offers only; nothing is taken yet. If two boxes need 50 each and he
    // has 80, the first is offered insurance and the second can only be declined.
    Money money = m_room.playingMoney(person);
    for (const int box : m_game.boxes()) {
        Stake* const stake = m_game.findStake(person, box);
        if (!stake) continue;
        Offer& offer = m_open.emplace_back(Offer{m_room.newKey(), stake, Button::noBet});
        if (m_game.handOf(*stake).blackjack()) {
            offer.button = Button::evenMoney;
        } else if (money >= rules::insuranceFor(stake->bet)) {
            offer.button = Button::insurance;
            money -= rules::insuranceFor(stake->bet);
        }
        InsuranceInfo_& info = offers.lstInsuranceInfo.emplace_back();
        info.nKey = offer.key;
        info.nBettingSeatId = box;
        info.lstEnableButtons = {Button::noBet};
        if (offer.button != Button::noBet) info.lstEnableButtons.push_back(offer.button);
    }
    person.tell(offers);
}

Result Insurance::insure(Guest& guest, const SelectInsurance_Req& request) {
    const auto offer = std::ranges::find(m_open, request.nKey, &Offer::key);
    if (offer == m_open.end()) return Phase::insure(guest, request);
    // The key alone isn't enough: the guest and the box have to fit the offer too.
    const bool his = offer->stake->bettor.get() == &guest && std::cmp_equal(offer->stake->box, request.nBettingSeatId);
    const bool declines = request.nSelectedButton == Button::noBet;
    if (!his || !(declines || request.nSelectedButton == offer->button)) return outOfTurn;
    answer(*offer, declines ? Button::noBet : offer->button);
    return accepted;
}

void Insurance::leave(Guest& guest, Witness) {
    // Goes through a copy, because answer() erases from m_open.
    for (const Offer& offer : std::vector(m_open)) {
        if (offer.stake->bettor.get() == &guest) answer(offer, Button::noBet);
    }
}

// The offer comes by value, as callers pass elements of m_open and its key is still compared while
// they are erased.
void Insurance::answer(Offer offer, Button::Code button) {
    Stake& stake = *offer.stake;
    Duration lag{0};
    auto answer = answerFor<SelectInsurance_Ans>(stake.bettor->id());
    answer.nBettingSeatId = stake.box;
    answer.nSelectedButton = Button::noBet;
    // If the chips can't be taken, the answer stays at noBet and the stake is uninsured.
    if (button == Button::insurance && m_room.take(*stake.bettor, rules::insuranceFor(stake.bet))) {
        answer.nSelectedButton = button;
        answer.llBetMoney = stake.insurance = rules::insuranceFor(stake.bet);
        lag = pace::insurance;
    } else if (button == Button::evenMoney) {
        // Even money pays the bet as profit right away, and paidEarly marks the stake as paid.
        m_game.settle(stake, stake.bet);
        stake.paidEarly = true;
        answer.nSelectedButton = button;
        answer.llChangedMoney = stake.bet;
        lag = pace::evenMoney;
    }
    m_room.tellAll(answer, lag);

    std::erase_if(m_open, [&](const Offer& open) { return open.key == offer.key; });
    if (m_open.empty()) doneAfter(m_room.lag());
}

}  // namespace marovell::tables
