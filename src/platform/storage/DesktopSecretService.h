#pragma once

#include "platform/storage/SecretService.h"

namespace marovell {

// The keyring of the desktop that runs, if it has one.
class DesktopSecretService : public SecretService {
public:
    explicit DesktopSecretService(std::string program) : m_program(std::move(program)) {}
    std::optional<std::string> findOrKeep(const std::string& name, const std::string& fresh) override;
    std::optional<std::string> find(const std::string& name) override;

private:
    std::string m_program;
};

}  // namespace marovell
