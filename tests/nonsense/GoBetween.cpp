/*
 * Sits between client and server with a connector to each. The client's bytes pass through unread,
 * while each server message of a known kind comes to onMessage, which learns from it, keeps it in
 * m_heard, and then either passes it on or hands it to a trick drawn at random. Altered, late and
 * invented messages go out through sendNonsense, which counts them and holds back those that name
 * a table to enter. With babbling set, a timer also sends messages that nothing asked for.
 */
#include "nonsense/GoBetween.h"

#include "protocol/CommonConnector.h"
#include "service/PracticeService.h"
#include "service/game/GameServer.h"

namespace marovell {
namespace {

constexpr std::uint16_t backDoor = 1;  // the port to which the real server is moved
constexpr Duration delays[] = {30ms, 300ms, 1s, 3s, 10s};
constexpr Duration paces[] = {0s, 50ms, 200ms, 600ms};  // of a replay
constexpr std::size_t longestReplay = 30;

bool comesToTables(const MessageClass& type) {
    constexpr std::string_view layers[] = {"Service::", "Poker::", "FBCommon::", "Blackjack::"};
    constexpr std::string_view endings[] = {"_Ans", "_Res", "_Noti"};
    return std::ranges::any_of(layers, [&](auto layer) { return type.msgname.starts_with(layer); }) &&
           std::ranges::any_of(endings, [&](auto ending) { return type.msgname.ends_with(ending); });
}

bool comesFromPlatform(const MessageClass& type) {
    constexpr std::string_view others[] = {"GDS::Tessaro::NotiInfo", "GDS::Tessaro::AdminRealTimeMsg_Req",
                                           "VOZ::Common::AliveCheck_Req"};
    constexpr std::string_view endings[] = {"_Res", "_Noti", "_noti", "_Ntf", "_ntf"};
    return std::ranges::count(others, type.msgname) > 0 ||
           ((type.msgname.starts_with("VOZ::") || type.msgname.starts_with("GDS::")) &&
            std::ranges::any_of(endings, [&](auto ending) { return type.msgname.ends_with(ending); }));
}

// The client goes to whichever table they name, and has loaded the looks of the one that it asked for.
bool namesTableToEnter(const IKivMsg& message) {
    constexpr std::string_view endings[] = {"::GetTableList_Res", "::GetTable_Res", "::GetMoreTable_Res"};
    return std::ranges::any_of(endings, [&](auto ending) { return message.GetMessageName().ends_with(ending); });
}

}  // namespace

// The real server's entry moves to backDoor first, which frees its port for the Listener, so
// clients connect here without knowing it. The port must already be in the map. A second GoBetween
// on the same playground would overwrite the entry at backDoor.
GoBetween::GoBetween(Playground& playground, Dice& dice, Server server)
    : m_playground(playground), m_dice(dice), m_place(server) {
    const bool isGame = server == Server::game;
    for (const MessageClass* type : messageCatalogue()) {
        if (isGame ? comesToTables(*type) : comesFromPlatform(*type)) m_kinds.push_back(type);
    }
    const WorldScope scope(playground.serviceWorld());
    const std::uint16_t port = isGame ? playground.service().game().port() : playground.service().platform().port();
    playground.ports[backDoor] = playground.ports.extract(port).mapped();
    m_door = std::make_shared<Listener>(port);
    m_door->onAccept = {*this, [this](std::shared_ptr<Socket> client) { connect(std::move(client)); }};
}

GoBetween::~GoBetween() {
    hangUp();
}

// Closes both sides, so that losing one ends the other. The pointers stay set, so this can dispose
// the same pair again, for instance when the next client connects.
void GoBetween::hangUp() {
    if (!m_client) return;
    const WorldScope scope(m_playground.serviceWorld());
    m_client->dispose();
    m_server->dispose();
}

void GoBetween::connect(std::shared_ptr<Socket> client) {
    hangUp();
    // A new connection has to sign in again, but m_heard and what the garbler has learned stay, so
    // old messages can turn up in it.
    m_isIn = false;
    const auto server = std::make_shared<Socket>();
    m_client = std::make_shared<CommonConnector>("client", client);
    m_server = std::make_shared<CommonConnector>("server", server);
    client->onData = {*server, [server = server.get()](Bytes data) { server->write(data); }};
    for (const MessageClass* type : m_kinds) m_server->AddDispatcherFunc(*type->create(), *this, &GoBetween::onMessage);
    for (const auto& end : {m_client, m_server}) end->SetOnDisconnected({*this, [this] { hangUp(); }});
    m_server->Connect("localhost", backDoor, nullptr);
    if (babbling > 0s) babble(m_heard.size());
}

// Reads the past out again, mostly in its order.
void GoBetween::babble(std::size_t index) {
    // Each run sets the timer for the next one. The timer is bound to this connection's m_client,
    // and connect starts another for the next client.
    m_playground.loop.after(
        babbling, {*m_client, [this, index] {
                       if (m_heard.empty()) return babble(0);
                       // After the last message, or in one case of ten, it goes on from a random
                       // place. With 10 messages heard, index 10 leads to one of 0 to 9.
                       const std::size_t next =
                           index < m_heard.size() && m_dice.happens(0.9) ? index : m_dice.below(m_heard.size());
                       const Message message =
                           m_dice.happens(0.2) ? m_garbler.invent(*m_dice.oneOf(m_kinds)) : m_heard[next];
                       // A message of the way in is skipped, yet the timer goes on.
                       if (!isWayIn(*message))
                           sendNonsense("babbled", m_dice.happens(0.5) ? *message : *garbled(*message));
                       babble(next + 1);
                   }});
}

void GoBetween::onMessage(const ConnectorEvent& event) {
    // The repeated entries are weights: 4 in 10 tricks change the message, 2 in 10 invent others,
    // and the remaining four have 1 in 10 each.
    static constexpr void (GoBetween::* tricks[])(const Message&) = {
        &GoBetween::change, &GoBetween::change, &GoBetween::change, &GoBetween::change, &GoBetween::drop,
        &GoBetween::delay,  &GoBetween::repeat, &GoBetween::replay, &GoBetween::invent, &GoBetween::invent};
    const Message& message = event.kivMsg;
    ++m_count.heard;
    // Set before isWayIn is asked below, so this message itself no longer counts as part of the
    // way in.
    m_isIn = m_isIn || message->GetMessageName().ends_with("::GetCoinMessageList_Res");
    m_garbler.learn(*message);
    // Stored before any trick is played, so replay always finds at least one message to draw from.
    m_heard.push_back(message);
    // With a mischief of 0.3, a message that names a table is never touched, one on the way in has
    // a chance of 0.03, and others have 0.3.
    const double chance = namesTableToEnter(*message) ? 0 : isWayIn(*message) ? mischief / 10 : mischief;
    if (m_dice.happens(chance)) return (this->*m_dice.oneOf(tricks))(message);
    tell("true", *message);
    m_client->Send(*message);
}

void GoBetween::change(const Message& message) {
    sendNonsense("changed", *garbled(*message));
}

void GoBetween::drop(const Message& message) {
    ++m_count.nonsense;
    tell("dropped", *message);
}

void GoBetween::delay(const Message& message) {
    sendAfter(m_dice.oneOf(delays), "late", message);
}

// The true message goes out at once, and the second one, garbled half of the time, follows after
// one of the delays.
void GoBetween::repeat(const Message& message) {
    m_client->Send(*message);
    delay(m_dice.happens(0.5) ? message : garbled(*message));
}

void GoBetween::replay(const Message& message) {
    m_client->Send(*message);
    const std::size_t first = m_dice.below(m_heard.size());
    // Takes 1 to 30 messages, as far as there are any. With 10 heard, first at 8 and a draw of 5,
    // the end is 10 and not 14, so messages 8 and 9 are replayed.
    const std::size_t end = std::min(m_heard.size(), first + 1 + m_dice.below(longestReplay));
    const Duration pace = m_dice.oneOf(paces);
    for (std::size_t index = first; index < end; ++index) {
        const Message old = m_dice.happens(mischief) ? garbled(*m_heard[index]) : m_heard[index];
        // The distance grows with each message: at a pace of 200ms the third one comes after
        // 400ms. At 0s all are due at once.
        sendAfter(pace * int(index - first), "replayed", old);
    }
}

void GoBetween::invent(const Message& message) {
    m_client->Send(*message);
    // At least one message, and after each a chance of 0.75 for another, which makes four on
    // average.
    do {
        const Message invented = m_garbler.invent(*m_dice.oneOf(m_kinds));
        m_dice.happens(0.5) ? sendNonsense("invented", *garbled(*invented))
                            : sendAfter(m_dice.oneOf(delays), "invented", invented);
    } while (m_dice.happens(0.75));
}

// The platform's way in lasts until m_isIn is set; for a game server it is whatever has no
// "::Room::" in its name.
bool GoBetween::isWayIn(const IKivMsg& message) const {
    if (m_place == Server::platform) return !m_isIn;
    return message.GetMessageName().find("::Room::") == std::string_view::npos;
}

// Works on a copy, since m_heard and waiting timers share the original. It is garbled once or
// more, twice on average.
GoBetween::Message GoBetween::garbled(const IKivMsg& message) {
    auto copy = Garbler::copy(message);
    do {
        m_garbler.garble(*copy);
    } while (m_dice.happens(0.5));
    return copy;
}

void GoBetween::sendAfter(Duration time, std::string_view trick, const Message& message) {
    // The capture holds the shared pointer, so the message lives until it is sent. The trick is
    // only a view and must be a literal or something else that outlasts the delay.
    m_playground.loop.after(time, {*m_client, [=, this] { sendNonsense(trick, *message); }});
}

void GoBetween::sendNonsense(std::string_view trick, const IKivMsg& message) {
    // Guards the tricks that pick messages freely, such as replay and invent, as onMessage spares
    // only the message that has just come.
    if (namesTableToEnter(message)) return;
    ++m_count.nonsense;
    tell(trick, message);
    m_client->Send(message);
}

void GoBetween::tell(std::string_view trick, const IKivMsg& message) const {
    if (listener) listener(trick, std::string(message.GetMessageName()) + " " + message.toJsonString());
}

}  // namespace marovell
