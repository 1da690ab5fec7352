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
    if (!options.servers.empty()) {
        m_local = LocalServers::read(platform.files, options.servers);
    } else if (!isServerReal) {
        startService(settings, options.scene);
    }
    platform.network.addresses = m_local.addresses;

    // This machine has neither of them.
    platform.phone.purchases = std::make_unique<SimulatedStore>();
    platform.phone.social = std::make_unique<WebSocialNetwork>();

    m_window = std::make_shared<Window>("Marovell");
    Display::current().native().add(std::make_shared<JOV>(settings, CJov::factory()));
    platform.device.launched(options.launch);
}

void Program::startService(const Settings& settings, const std::string& scene) {
    const WorldScope scope(m_servers);
    m_service = std::make_shared<PracticeService>(LocalServers::practiceFor(settings));
    m_service->play(scene);
    m_local = LocalServers::of(*m_service);
}

}  // namespace marovell
