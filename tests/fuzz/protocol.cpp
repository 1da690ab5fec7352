// Feeds made-up data to a message and to a connector that takes it. libFuzzer makes the data; the test
// Fuzz.FindsNothing runs this for a few seconds.
#include <cstdlib>

#include "protocol/CommonConnector.h"
#include "protocol/MessageClass.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct SilentLink : Link {
    void start(Events events) override { told = std::move(events); }
    void write(Bytes) override {}
    void close() override {}
    Events told;
};

struct Model : Owner {
    void onMessage(const ConnectorEvent& event) { event.kivMsg->toJsonString(); }
};

// Half of the data comes at once and half later.
void receive(const IKivMsg& message, Bytes data) {
    const auto link = std::make_shared<SilentLink>();
    CommonConnector connector("fuzzed", std::make_shared<Socket>(link));
    Model model;
    connector.AddDispatcherFunc(message, model, &Model::onMessage);
    for (const Bytes part : {data.first(data.size() / 2), data.subspan(data.size() / 2)}) {
        World::current().loop().guard([&] { link->told.data(part); });
    }
}

// What a message reads it writes again in the same way.
void load(IKivMsg& message, std::endian order, Bytes data) {
    const auto again = message.NewInstance();
    ByteStream from(data), first, second;
    from.order = order;
    if (!message.Load(from)) return;
    message.Save(first);
    again->Load(first);
    again->Save(second);
    if (!first.unread().empty() || !std::ranges::equal(first.written(), second.written())) std::abort();
}

}  // namespace
}  // namespace marovell

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace marovell;
    static TestWorld world;
    world.loop.onError = [](std::string_view) {};
    if (size == 0) return 0;
    const auto all = messageCatalogue();
    const auto message = all[(data[0] & 127) % all.size()]->create();
    const Bytes rest(data + 1, size - 1);
    receive(*message, rest);
    load(*message, data[0] & 128 ? std::endian::big : std::endian::little, rest);
    world.loop.advance(1us);
    return 0;
}
