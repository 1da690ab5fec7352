#include "service/tables/Tournament.h"

#include "service/tables/Pace.h"
#include "service/tables/phases/Showing.h"
#include "service/tables/phases/TurnBetting.h"

namespace marovell::tables {

bool Tournament::hasPlace() const {
    return m_stage == Stage::filling && std::ssize(m_room.guests()) < m_room.channel.seats;
}

Result Tournament::giveSeat(Guest& person, int asked) {
    constexpr int pupilsSeat = 2;
    if (m_stage != Stage::filling) return outOfTurn;
    if (asked != 0 && !m_room.seatFree(asked)) return seatTaken;
    if (!canAfford(person.uid())) return notQualified;
    const int fixed = m_room.channel.kind == Channel::tutorial ? pupilsSeat : m_rigging.seat;
    seat(person, m_room.seatFree(fixed) ? fixed : anyFreeSeat());
    return accepted;
}

int Tournament::anyFreeSeat() {
    const std::vector<int> seats = m_room.freeSeats();
    return seats[m_chance.below(seats.size())];
}

void Tournament::review() {
    if (m_stage == Stage::playing && !mayStartHand()) return close();
    if (m_stage != Stage::filling) return;
    awaitSeatRequests();
    if (m_room.freeSeats().empty()) return begin();
    if (!wantsBot() || m_nextBot.isSet()) return;

    const auto seatBot = [this] {
        if (wantsBot()) addBot(anyFreeSeat());
        changed();
    };
    const bool first = m_room.persons().size() == m_room.guests().size();
    m_nextBot.set(first ? pace::firstBot : pace::nextBot, Task(*this, seatBot));
}

// Whoever doesn't ask for his seat is shown out.
void Tournament::awaitSeatRequests() {
    if (m_room.channel.kind == Channel::tutorial) return;
    std::erase_if(m_seatRequests, [this](const auto& awaited) {
        const auto guest = m_room.find(awaited.first);
        return !guest || guest->seat;
    });
    for (const auto& person : m_room.persons()) {
        if (person->seat || m_seatRequests.contains(person->uid())) continue;
        m_seatRequests[person->uid()].set(pace::forSeatRequest, [this, uid = person->uid()] { lose(uid); });
    }
}

void Tournament::begin() {
    const Room::Guests persons = m_room.persons();
    for (const auto& person : persons) {
        if (!canAfford(person->uid())) return lose(person->uid());
    }
    m_room.bank.together([&] {
        for (const auto& person : persons) m_room.bank.enter(person->uid(), m_room.channel);
    });
    m_stage = Stage::playing;
    if (m_room.channel.kind == Channel::spinAndGo) drawPrize();

    SitDownAll_Noti full;
    full.nRoomId = m_room.id;
    m_room.tellAll(full);
    const auto patience = m_room.channel.kind == Channel::tutorial ? std::nullopt : std::optional(pace::forSeatDraw);
    run(std::make_shared<Showing>(m_room, Ready::seatsDrawn, persons, 0s, patience), [this] { startHandAfter(0s); });
}

const Spin& Tournament::drawSpin() {
    const std::vector<Spin>& spins = m_room.channel.spins;
    const auto rigged = std::ranges::find_if(spins, [this](const Spin& one) { return one.prize == m_rigging.spin; });
    if (rigged != spins.end()) return *rigged;
    return m_room.channel.spin(m_chance);
}

void Tournament::drawPrize() {
    const Spin& spin = drawSpin();
    m_prizes = {spin.prize};

    PrizeInfo_Noti prize;
    prize.nRoomId = m_room.id;
    prize.strPayCode = spin.payCode;
    prize.nPrizeValue = spin.prize.chips;
    m_room.tellAll(prize);
}

std::shared_ptr<Phase> Tournament::openBetting(Game& game, StartGame_Noti start) {
    const Room::Guests seated = m_room.seated();
    const auto next = std::ranges::upper_bound(seated, m_firstSeat, {}, &Guest::seat);
    m_firstSeat = (next == seated.end() ? seated.front() : *next)->seat;

    start.nFirstTurnSeatId = m_firstSeat;
    start.nCurRoundNumber = m_hand;
    m_room.tellAll(start, pace::handTitle);
    return std::make_shared<TurnBetting>(game, m_firstSeat);
}

// Nobody has to watch bots until the last hand.
void Tournament::handSettled() {
    m_eliminated = false;
    judge(m_hand);
    if (m_stage == Stage::playing && !m_room.personSeated()) judge(m_room.channel.format().hands);
}

void Tournament::judge(int hand) {
    std::vector<rules::Contender> contenders;
    for (const auto& guest : m_room.seated()) contenders.push_back({guest->uid(), guest->chips});
    const rules::Verdict verdict = rules::judge(m_room.channel.format(), hand, contenders, m_chance);

    for (const rules::Place& place : verdict.places) fixPlace(place, Witness::table);
    m_eliminated |= !verdict.places.empty();
    if (verdict.over) return tellResult();
    for (const rules::Place& place : verdict.places) eliminate(*m_room.find(place.player));
}

void Tournament::handShown() {
    if (m_stage == Stage::over) return run(std::make_shared<Pause>(m_room, pace::forFarewell), [this] { close(); });
    startHandAfter(m_eliminated ? pace::elimination : 0s);
}

// Whoever goes before his place is fixed takes the lowest open one.
void Tournament::vacate(Guest& guest, Witness witness) {
    if (m_stage == Stage::playing) fixPlace({guest.uid(), static_cast<int>(m_room.seated().size())}, witness);
}

void Tournament::fixPlace(const rules::Place& place, Witness witness) {
    const auto guest = m_room.find(place.player);
    const Prize prize = place.rank <= std::ssize(m_prizes) ? m_prizes[place.rank - 1] : Prize();
    if (guest->person()) m_room.bank.fixPlace(place.player, m_room.channel, place.rank, prize, witness);
    m_finishers[place.rank] = {guest, place.byLot, prize};
}

// He may watch to the end.
void Tournament::eliminate(Guest& guest) {
    Elimination_Noti out;
    out.strPlayerId = guest.id();
    out.nRoomId = m_room.id;
    out.nSeatId = std::exchange(guest.seat, 0);
    out.bIsEliminationRound = m_room.channel.format().cuts.contains(m_hand);
    out.llTotalMoney = m_room.wallet(guest);
    m_room.tellAll(out);
}

void Tournament::tellResult() {
    m_stage = Stage::over;
    RoundTournamentResult_Noti result;
    result.bIsLastResult = true;
    for (const auto& [rank, finisher] : m_finishers) {
        TournamentResult_& standing = result.lstWinners.emplace_back();
        standing.strPlayerId = finisher.guest->id();
        standing.nRank = rank;
        standing.bIsTieUser = finisher.byLot;
        standing.llTotalMoney = m_room.wallet(*finisher.guest);
        standing.llPrizeMoney = finisher.prize.chips;
        standing.llTournamentChannelCode = rank == 1 ? m_room.channel.final : 0;
        result.bIsTieBreak |= finisher.byLot;
    }
    m_room.tellAll(result);
}

}  // namespace marovell::tables
