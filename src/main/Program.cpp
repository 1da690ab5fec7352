#include "main/Program.h"

#include "display/Display.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "startup/JOV.h"
#include "startup/PlainShell.h"
#include "startup/Settings.h"

namespace marovell {

Program::Program(const Platform& platform, const Options& options) : m_servers(platform), m_game(platform) {
    const WorldScope scope(m_game);
    const Settings settings = Settings::read();
    const bool isServerReal = !settings["platformHost"].ends_with(".example");  // nobody can own such a name
    if (!isServerReal) startService(settings, options.scene);

    m_window = std::make_shared<Window>("Marovell");
    Display::current().native().add(std::make_shared<JOV>(settings, plainShell()));
    platform.device.launched(options.launch);
}

void Program::startService(const Settings& settings, const std::string& scene) {
    const WorldScope scope(m_servers);
    m_service = std::make_shared<PracticeService>(
        PracticeService::Settings{.hosts = {settings["platformHost"], settings.webHost(), settings["facebookGraphHost"],
                                            settings["avatarHost"]}});
    m_service->play(scene);
    m_servers.platform().network.addresses = m_service->addresses();
}

}  // namespace marovell
