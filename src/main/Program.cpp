#include "main/Program.h"

#include "display/Display.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "platform/phone/Phone.h"
#include "shell/CJov.h"
#include "startup/JOV.h"
#include "startup/Settings.h"
#include "startup/social/WebSocialNetwork.h"
#include "startup/store/SimulatedStore.h"

namespace marovell {

Program::Program(const Platform& platform, const Options& options) : m_servers(platform), m_game(platform) {
    const WorldScope scope(m_game);
    const Settings settings = Settings::read();
    const bool isServerReal = !settings["platformHost"].ends_with(".example");  // nobody can own such a name
    if (!isServerReal) startService(settings, options.scene);

    // This machine has neither of them.
    platform.phone.purchases = std::make_unique<SimulatedStore>();
    platform.phone.social = std::make_unique<WebSocialNetwork>();

    m_window = std::make_shared<Window>("Marovell");
    Display::current().native().add(std::make_shared<JOV>(settings, CJov::factory()));
    platform.device.launched(options.launch);
}

void Program::startService(const Settings& settings, const std::string& scene) {
    const std::string storeKey = SimulatedStore::publicKey();
    const WorldScope scope(m_servers);
    m_service = std::make_shared<PracticeService>(PracticeService::Settings{
        .hosts = {settings["platformHost"], settings.webHost(), settings["facebookGraphHost"], settings["avatarHost"]},
        .storeKey = storeKey});
    m_service->play(scene);
    m_servers.platform().network.addresses = m_service->addresses();
}

}  // namespace marovell
