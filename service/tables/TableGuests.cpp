#include "service/tables/Bot.h"
#include "service/tables/Notices.h"
#include "service/tables/Refusals.h"
#include "service/tables/Routes.h"
#include "service/tables/Table.h"

// What a table's guests do: come, sit, ask, chat and go.
namespace marovell::tables {
namespace {

bool isEmoticon(std::string_view line) {
    constexpr int emoticons = 20;
    for (int number = 1; number <= emoticons; ++number) {
        if (line == "/emoti/" + std::to_string(number)) return true;
    }
    return false;
}

// The cards behind a chat command; nothing when the line is another.
std::optional<std::vector<rules::Card>> cardsBehind(std::string_view command, std::string_view line) {
    return line.starts_with(command) ? rules::cardsOf(line.substr(command.size())) : std::nullopt;
}

}  // namespace

Result Table::admits(Uid person) const {
    if (!hasPlace() || (m_onlyForMaker && person != m_maker)) return tableClosed;
    const int level = m_room.bank.profile(person, m_room.channel).experience.level;
    return level >= m_room.channel.level && canAfford(person) ? accepted : notQualified;
}

void Table::join(Uid person, Line line) {
    const auto guest = std::make_shared<Guest>(Guest{m_room.bank.profile(person, m_room.channel), std::move(line)});
    guest->chips = m_room.channel.stack;
    m_visited = true;
    m_room.tellAll(arrivalOf(m_room, *guest));
    m_room.add(guest);
    guest->tell(snapshotOf(m_room, m_shoe, m_game ? &*m_game : nullptr));
    changed();
}

void Table::addBot(int seat) {
    Profile profile;
    const auto isLikeIt = [&](const auto& guest) {
        return guest->profile.name == profile.name || (guest->bot && guest->profile.avatar == profile.avatar);
    };
    do {
        profile = m_room.bank.anyBot(m_chance, m_room.channel);
    } while (std::ranges::any_of(m_room.guests(), isLikeIt));

    const auto bot = std::make_shared<Bot>(profile.uid, m_room.channel, m_rigging.bots, m_chance.branch());
    bot->send = {*this, [this, uid = profile.uid](const IKivMsg& request) { receive(uid, request); }};
    bot->lag = [this] { return m_room.lag(); };
    const Line line{{*bot, [&bot = *bot](const IKivMsg& message) { bot.hear(message); }}};
    const auto guest = std::make_shared<Guest>(Guest{profile, line, bot});
    guest->chips = m_room.channel.tournament() ? m_room.channel.stack : m_room.bank.wallet(profile.uid);
    m_room.tellAll(arrivalOf(m_room, *guest));
    m_room.add(guest);
    this->seat(*guest, seat);
}

void Table::seat(Guest& guest, int seat) {
    guest.seat = seat;
    if (guest.person()) guest.profile = m_room.bank.profile(guest.uid(), m_room.channel);
    m_room.tellAll(seatingOf(m_room, guest));
}

void Table::standUp(Guest& guest) {
    auto answer = answerFor<StandUp_Ans>(guest.id());
    answer.nRoomId = m_room.id;
    answer.nSeatId = guest.seat;
    withdraw(guest, Witness::table);
    m_room.tellAll(answer);
}

void Table::showOut(Guest& guest, Witness witness) {
    const auto kept = m_room.find(guest.uid());
    withdraw(guest, witness);
    m_room.tellAll(exitOf(m_room, guest));
    m_room.remove(guest);
    if (guest.bot) guest.bot->dispose();
    guest.line.gone();
}

void Table::lose(Uid person) {
    const auto guest = m_room.find(person);
    if (!guest) return;
    const auto leave = [&] {
        showOut(*guest, Witness::platform);
        changed();
    };
    attempt(leave, m_room.onFailure);
}

void Table::close() {
    for (const auto& person : m_room.persons()) {
        person->tell(exitOf(m_room, *person));
        m_room.remove(*person);
        person->line.gone();
    }
    dispose();
}

template <class Request, class Answer, Result (Phase::*take)(Guest&, const Request&)>
void Table::toPhase(Guest& guest, const Request& request) {
    if (const Result refused = (*m_phase.*take)(guest, request)) {
        guest.tell(refusalOf<Answer>(request, guest.id(), refused));
    }
}

void Table::askAgain(Uid person) {
    if (const auto guest = m_room.find(person)) m_phase->askAgain(*guest);
}

// Also sent by a matching screen to which nobody has come for a minute.
void Table::onExit(Guest& guest, const ExitRoom_Req&) {
    letGo(guest, std::exchange(guest.seesTable, true));
}

void Table::onExitMatching(Guest& guest, const ExitMatching_Req&) {
    letGo(guest, false);
}

// The last seat may have been taken meanwhile, and he knows nothing of that yet. Then he plays on: it would cost him
// his entry.
void Table::letGo(Guest& guest, bool knowsWhatHeLeaves) {
    if (!knowsWhatHeLeaves && !takesBackEntries()) {
        return guest.tell(answerFor<ExitRoom_Ans>(guest.id(), outOfTurn));
    }
    showOut(guest);
    changed();
}

void Table::receive(Uid sender, const IKivMsg& request) {
    static const Routes<Table, Guest&> routes(
        &Table::toPhase<InitBetting_Req, InitBetting_Ans, &Phase::bet>,
        &Table::toPhase<ReInitBetting_Req, ReInitBetting_Ans, &Phase::rebet>,
        &Table::toPhase<InitBettingComplete_Req, InitBettingComplete_Ans, &Phase::confirm>,
        &Table::toPhase<SelectInsurance_Req, SelectInsurance_Ans, &Phase::insure>,
        &Table::toPhase<BettingInfo_Req, BettingInfo_Ans, &Phase::decide>, &Table::onSitDown, &Table::onSeatsDrawn,
        &Table::onStandUp, &Table::onExit, &Table::onExitMatching, &Table::onReady, &Table::onChat,
        &Table::onRoomChange);
    if (const auto guest = m_room.find(sender)) attempt([&] { routes(*this, *guest, request); }, m_room.onFailure);
}

void Table::onSitDown(Guest& guest, const SitDown_Req& request) {
    guest.ping = std::max(request.nPing, 0);
    const auto asked = static_cast<int>(request.nSeatId);
    const Result refused = guest.seat ? outOfTurn : giveSeat(guest, asked);
    refused ? guest.tell(answerFor<SitDown_Ans>(guest.id(), refused)) : changed();
}

void Table::onSeatsDrawn(Guest& guest, const SitDownAniOK_Req&) {
    auto answer = answerFor<SitDownAniOK_Res>(guest.id());
    answer.nRoomId = m_room.id;
    answer.nSeatId = guest.seat;
    guest.tell(answer);
    guest.seesTable = true;
    m_phase->ready(guest, Ready::seatsDrawn);
}

void Table::onStandUp(Guest& guest, const StandUp_Req&) {
    if (!guest.seat) return guest.tell(answerFor<StandUp_Ans>(guest.id(), outOfTurn));
    standUp(guest);
    changed();
}

void Table::onReady(Guest& guest, const IamReadyForGameState_Req& request) {
    const auto state = Ready(request.nStateId);
    guest.seesTable = true;
    if (state == Ready::settlement && !idle()) {
        guest.awaitsHand = true;
        m_phase->hurry();
    }
    m_phase->ready(guest, state);
}

void Table::onChat(Guest& guest, const ChatMsg_Req& request) {
    if (!isEmoticon(request.strMsg)) return obeyCardCommand(request.strMsg);
    auto line = answerFor<ChatMsg_Ans>(guest.id());
    line.strMsg = request.strMsg;
    m_room.tellAll(line);
}

void Table::obeyCardCommand(std::string_view line) {
    const bool lesson = m_room.channel.scripted(m_hand) && m_game && !m_game->dealt();
    if (!lesson && !m_rigging.cardCommands) return;
    if (const auto cards = cardsBehind("/vanto addcard ", line)) {
        if (lesson) m_shoe.unstack();
        m_shoe.stack(*cards);
    }
    if (!m_rigging.cardCommands) return;
    if (const auto cards = cardsBehind("/vanto addcarddealer ", line)) m_shoe.stackForDealer(*cards);
    if (line.starts_with("/vanto clearcard")) m_shoe.unstack();
}

// A private table admits only its maker, so it needs no password.
void Table::onRoomChange(Guest& guest, const ChangeRoomInfo_Req&) {
    auto answer = answerFor<ChangeRoomInfo_Ans>(guest.id());
    answer.nRoomId = m_room.id;
    guest.tell(answer);
}

}  // namespace marovell::tables
