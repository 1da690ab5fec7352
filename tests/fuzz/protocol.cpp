// Takes made-up data for what a peer sends: feeds it to a connector, and what follows its first header to a message.
// libFuzzer makes the data; the test Fuzz.FindsNothing runs this for a few seconds.
#include <cstdlib>

#include "protocol/CommonConnector.h"
#include "protocol/Samples.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

void require(bool holds) {
    if (!holds) std::abort();
}

struct SilentLink : Link {
    void start(Events events) override { told = std::move(events); }
    void write(Bytes) override {}
    std::size_t unsent() const override { return 0; }
    void close() override {}
    Events told;
};

struct Model : Owner {
    void onMessage(const ConnectorEvent& event) { heard += event.kivMsg->toJsonString(); }
    std::string heard;
};

// What a handler hears of data that comes in two parts, up to the first thing that the connector refuses.
std::string receive(const IKivMsg& prototype, Bytes data, std::size_t cut) {
    const auto link = std::make_shared<SilentLink>();
    CommonConnector connector("fuzzed", std::make_shared<Socket>(link));
    Model model;
    connector.AddDispatcherFunc(prototype, model, &Model::onMessage);
    try {
        link->told.data(data.first(cut));
        link->told.data(data.subspan(cut));
    } catch (const std::runtime_error&) {
        model.heard += "refused";
    }
    return model.heard;
}

// What a message reads it writes again in the same way.
void load(IKivMsg& message, std::endian order, Bytes body) {
    ByteStream from(body);
    from.order = order;
    if (!message.Load(from)) return;
    const Data written = save(message);
    const auto again = message.NewInstance();
    ByteStream own(written);
    require(again->Load(own) && own.unread().empty() && save(*again) == written);
}

// The class that has an id, else any.
const MessageClass& classOf(std::uint32_t id) {
    static const auto all = allClasses();
    const auto found = std::find_if(all.begin(), all.end(), [id](const auto* type) { return type->msgid == id; });
    return found == all.end() ? *all[id % all.size()] : **found;
}

void fuzz(Bytes data) {
    static TestWorld world;
    world.loop.onError = [](std::string_view) { std::abort(); };

    PacketHeader header;
    const std::size_t start = std::min(data.size(), PacketHeader::packet_header_len);
    header.InitHeader(data.first(start));
    const auto message = classOf(header.msgid).create();

    const std::size_t cut = data.empty() ? 0 : data.size() * data.back() / 255;
    require(receive(*message, data, cut) == receive(*message, data, data.size()));
    load(*message, header.GetPacketEndianType(), data.subspan(start));
    world.loop.advance(1us);
}

}  // namespace
}  // namespace marovell

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    marovell::fuzz({data, size});
    return 0;
}
