#pragma once

#include <condition_variable>
#include <mutex>

#include "platform/storage/SecretService.h"

namespace marovell {

// The keyring of the desktop that runs, if it has one.
class DesktopSecretService : public SecretService {
public:
    explicit DesktopSecretService(std::string program) : m_program(std::move(program)) {}

    std::optional<std::vector<std::string>> find(const std::string& name, bool mayAskPlayer) override;
    bool keep(const std::string& name, const std::string& secret) override;

    // Breaks off whatever a worker still waits for, since the program ends.
    void end();

private:
    class Patience;

    const std::string m_program;
    std::mutex m_mutex;
    std::condition_variable m_changed;  // a call is over, or the program ends
    bool m_ended = false;
};

}  // namespace marovell
