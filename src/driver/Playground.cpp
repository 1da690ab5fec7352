/*
 * Sets up the practice service and the simulated players on one loop, and collects the errors they
 * raise. The service lives in a world of its own, which startService() and stopService() make and
 * discard, while its machine and its files outlast both. Players are made on demand by player(),
 * each with a device that holds the same program files as the service's.
 */
#include "driver/Playground.h"

#include "core/SDefine.h"
#include "driver/BlankPack.h"
#include "platform/storage/ProjectFolders.h"
#include "platform/storage/Signature.h"
#include "resources/loading/Content.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"

namespace marovell {
namespace {

// Of the store on all devices.
const SigningKey& storeKey() {
    // One pair for the whole run: players' devices get the secret half and the service the public
    // one, so the two must come from the same key.
    static const SigningKey key;
    return key;
}

}  // namespace

Playground::Playground(Settings settings)
    : loop(settings.seed),
      story(loop, settings.story),
      m_hasPictures(settings.hasPictures),
      m_speakers(settings.speakers) {
    SDefine::s_bTraced = false;
    loop.onError = [this](std::string_view message) { report({std::string(message), Error::raised}); };
    keepWhatIsRead(settings.keepsDocuments);
    install(m_machine.files);
    startService();
}

Playground::~Playground() {
    // Players go before the service they talk to. The error handler goes last, since the final
    // turn of the loop can still raise something.
    m_players.clear();
    if (m_service) stopService();
    loop.advance(0s);  // lets go of what was kept until the end of a turn
    loop.onError = nullptr;
}

void Playground::install(MemoryFiles& files) const {
    files.programFolder = packFolder();
    if (!m_hasPictures) files.delivered = blankPack();
}

SimulatedPlayer& Playground::player(const std::string& name) {
    const auto known = std::ranges::find(m_players, name, &SimulatedPlayer::name);
    if (known != m_players.end()) return *known;
    // A deque doesn't move its elements when it grows at the end, so references handed out earlier
    // stay valid.
    SimulatedPlayer& player = m_players.emplace_back(name, *this, m_players.empty() ? m_speakers : nullptr);
    MemoryFiles& files = player.device().files;
    install(files);
    files.write(files.documentsFolder / "store/key", storeKey().secret());
    player.device().device.facts.id = "device of " + name;
    player.network().weather() = fineWeather;
    return player;
}

void Playground::startService() {
    story.tell("service", "starts");
    // The new world must be current before the service is made in it.
    const WorldScope scope(m_serviceWorld.emplace(m_platform));
    const auto log = [this](const std::string& line) { story.tell("service", line); };
    m_service = std::make_shared<PracticeService>(
        PracticeService::Settings{.webPort = 443, .storeKey = storeKey().publicKey(), .log = log});
    m_serviceId = m_service->id();
}

void Playground::stopService() {
    story.tell("service", "stops");
    const WorldScope scope(serviceWorld());
    m_service.reset();
    m_serviceWorld.reset();
}

std::int64_t Playground::wallet(SimulatedPlayer& player) {
    // Read before the service's world becomes the current one.
    const std::int64_t uid = player.uid();
    const WorldScope scope(serviceWorld());
    return service().economy().wallets.money(uid);
}

void Playground::report(Error error) {
    story.tell("ERROR", error.text);
    m_errors.push_back(std::move(error));
}

}  // namespace marovell
