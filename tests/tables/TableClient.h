#pragma once

#include <memory>
#include <vector>

#include "protocol/CommonConnector.h"
#include "service/tables/Bot.h"
#include "service/tables/Codes.h"
#include "tables/Ledger.h"

namespace marovell {
class PracticeService;
}

namespace marovell::tables {

// A person's connection to the game server. It keeps all that it hears, and says at once that it has shown it. A test
// sends his requests one by one, or lets him play by himself as a bot would.
class TableClient : public Owner {
public:
    struct Heard {
        std::shared_ptr<const IKivMsg> message;
        Duration time;
    };

    explicit TableClient(Uid person) : uid(person) {}

    // Logs in with a token that the service gives him, joins a table and asks for a seat, if one is named.
    void enter(PracticeService& service, std::int64_t table, std::optional<int> seat);
    void connect(std::uint16_t port, Task connected);
    void playAlone(const Channel& channel, std::uint64_t seed);
    void vanish() { m_connector.close(); }

    void send(const IKivMsg& request) { m_connector.Send(request); }
    void sit(int seat);
    void bet(int box, Money main, Money pair = 0, Button::Code button = Button::bet);
    void confirm(bool confirmed = true);
    void insure(int box, Button::Code button);          // for the last offer
    void decide(Button::Code button, int changed = 0);  // for the last turn
    void say(const std::string& line);
    void ready(Ready state);

    template <class Message>
    std::vector<Message> all() const {
        std::vector<Message> found;
        for (const Heard& one : heard) {
            if (one.message->GetMessageID() == Message::msgid) {
                found.push_back(static_cast<const Message&>(*one.message));
            }
        }
        return found;
    }
    template <class Message>
    const Message& last() const {
        return static_cast<const Message&>(*m_last.at(Message::msgid));
    }
    template <class Message>
    int count() const {
        return int(
            std::ranges::count(heard, Message::msgid, [](const Heard& one) { return one.message->GetMessageID(); }));
    }

    const Uid uid;
    const std::string id = std::to_string(uid);
    bool saysReady = true;
    bool takesNotes = true;  // else he only plays, and counts his hands
    int hands = 0;
    bool closed = false;
    std::vector<Heard> heard;
    std::size_t read = 0;  // of what he has heard, by the test
    Ledger ledger;

private:
    void hear(const ConnectorEvent& event);
    void note(const std::shared_ptr<const IKivMsg>& message);
    void onDispose() override { m_connector.dispose(); }

    CommonConnector m_connector{"Game"};
    std::map<std::uint32_t, std::shared_ptr<const IKivMsg>> m_last;
    std::optional<int> m_seatWanted;
    std::int64_t m_table = 0;
    BotOrders m_noOrders;
    std::unique_ptr<Bot> m_bot;
};

}  // namespace marovell::tables
