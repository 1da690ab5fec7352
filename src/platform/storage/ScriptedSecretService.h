#pragma once

#include <map>

#include "platform/storage/SecretService.h"

namespace marovell {

// A keyring as a test wants it. It begins as a desktop without any.
struct ScriptedSecretService : SecretService {
    std::optional<std::vector<std::string>> find(const std::string& name, bool mayAskPlayer) override {
        ++questions;
        isOpen = isOpen || (mayAskPlayer && playerUnlocks);
        return isOpen ? std::optional(secrets[name]) : std::nullopt;
    }
    bool keep(const std::string& name, const std::string& secret) override {
        if (isOpen) secrets[name].push_back(secret);
        return isOpen;
    }

    bool isOpen = false;
    bool playerUnlocks = false;  // when he is asked to
    int questions = 0;
    std::map<std::string, std::vector<std::string>> secrets;
};

}  // namespace marovell
