#pragma once

#include <string>

#include "core/CGlobalInfo.h"
#include "display/Button.h"
#include "display/Display.h"
#include "platform/storage/ProjectFolders.h"
#include "platform/storage/Signature.h"
#include "service/PracticeService.h"
#include "startup/CMain.h"
#include "startup/JOV.h"
#include "startup/PlainShell.h"
#include "support/TestWorld.h"

namespace marovell {

// A device on which the game runs against the practice service. The program can be started again on what it left.
class StartedGame {
public:
    explicit StartedGame(ShellFactory shell = PlainShell::factory(), decltype(MemoryFiles::delivered) pack = nullptr)
        : m_shell(std::move(shell)) {
        service.files.programFolder = device.files.programFolder = packFolder();
        device.files.delivered = pack;
        device.files.write(device.files.programFolder / "builtin/builtin.tex", "");  // takes long, and nobody looks
        device.files.write(device.files.documentsFolder / "store/key", storeKey.secret());
        start();
    }

    void start() {
        m_scope.reset();
        device.vault.lock();
        m_world.emplace(device.services);
        m_scope.emplace(*m_world);
        Display::current().native().add(std::make_shared<JOV>(Settings::read().forService(serviceId), m_shell));
    }

    // Those of these nodes that the player sees after a while, the lowest first.
    std::string seen(Duration after = 2s) {
        device.loop.advance(after);
        std::string names;
        for (const char* name :
             {"homeuidata", "sign-out-button", "guest-button", "spinner", "network-notice", "maintenance-notice",
              "error-notice", "closed-account-notice", "server-notice", "update-notice", "restriction-notice"}) {
            if (find(name)) names += (names.empty() ? "" : " ") + std::string(name);
        }
        return names;
    }

    void press(const std::string& button) {
        auto* found = dynamic_cast<Button*>(find(button));
        ASSERT_NE(found, nullptr) << button;
        found->triggered()(*found);
    }

    // The uppermost node of that name that is visible, with all that it is in.
    static Node* find(std::string_view name) {
        Node* const found = findIn(Display::current().native(), name);
        return found ? found : findIn(Display::current().stage(), name);
    }

    TestWorld service;
    SigningKey storeKey;  // of the device's own store
    PracticeService practice{{.webPort = 443, .storeKey = storeKey.publicKey()}};
    TestWorld device{service.ground};
    std::string serviceId = practice.id();

private:
    static Node* findIn(Node& node, std::string_view name) {
        if (!node.visible()) return nullptr;
        if (node.name() == name) return &node;
        const auto* const container = dynamic_cast<const Container*>(&node);
        if (!container) return nullptr;
        for (auto child = container->children().rbegin(); child != container->children().rend(); ++child) {
            if (Node* const found = findIn(**child, name)) return found;
        }
        return nullptr;
    }

    const ShellFactory m_shell;
    std::optional<World> m_world;
    std::optional<WorldScope> m_scope;
};

}  // namespace marovell
