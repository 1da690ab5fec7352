#pragma once

#include "driver/Playground.h"
#include "nonsense/Garbler.h"
#include "platform/network/Listener.h"

namespace marovell {

class CommonConnector;
struct ConnectorEvent;

// Takes the place of a server on a playground's network. It passes the client's requests on as they are, and plays
// tricks with what comes back: it changes messages, drops them, sends them late or again, and invents others of every
// kind that a client can receive from there. It serves one connection at a time.
class GoBetween : public Owner {
public:
    struct Count {
        long heard = 0;     // messages of the server
        long nonsense = 0;  // those that were changed, dropped, late, repeated or invented
    };

    enum class Server { game, platform };

    GoBetween(Playground& playground, Dice& dice, Server server);
    ~GoBetween() override;

    double mischief = 0;   // the chance of a trick for each message; the way in is mostly spared
    Duration babbling{0};  // between the messages that it sends unasked; 0 for none
    std::function<void(std::string_view trick, std::string_view message)> listener;

    const Count& count() const { return m_count; }
    void hangUp();

private:
    using Message = std::shared_ptr<const IKivMsg>;

    void connect(std::shared_ptr<Socket> client);
    void onMessage(const ConnectorEvent& event);

    // The tricks.
    void babble(std::size_t index);
    void change(const Message& message);
    void drop(const Message& message);
    void delay(const Message& message);
    void repeat(const Message& message);
    void replay(const Message& message);  // a stretch of the past
    void invent(const Message& message);

    bool isWayIn(const IKivMsg& message) const;
    Message garbled(const IKivMsg& message);
    void sendAfter(Duration time, std::string_view trick, const Message& message);
    void sendNonsense(std::string_view trick, const IKivMsg& message);
    void tell(std::string_view trick, const IKivMsg& message) const;

    Playground& m_playground;
    Dice& m_dice;
    const Server m_place;
    Garbler m_garbler{m_dice};
    std::vector<const MessageClass*> m_kinds;  // that a client can receive
    std::vector<Message> m_heard;
    Count m_count;
    bool m_isIn = false;  // the client has come through the sign-in of the platform server
    std::shared_ptr<Listener> m_door;
    std::shared_ptr<CommonConnector> m_client;
    std::shared_ptr<CommonConnector> m_server;
};

}  // namespace marovell
