#include "core/Credentials.h"

#include <algorithm>

#include "base/CDebug.h"
#include "platform/Platform.h"
#include "platform/World.h"
#include "platform/storage/Vault.h"

namespace marovell {

namespace {

constexpr std::string_view keys[] = {"fbaccesstoken", "fbphurnaccesstoken", "guestphurnaccesstoken"};

Path fileOf(std::string_view key) {
    return World::current().platform().files.documentsFolder / "accounts" / key;
}

}  // namespace

bool Credentials::areUnder(std::string_view key) {
    return std::ranges::find(keys, key) != std::end(keys);
}

std::string Credentials::read(std::string_view key) const {
    const Platform& platform = World::current().platform();
    const auto sealed = platform.files.read(fileOf(key));
    return sealed ? platform.vault.open(*sealed).value_or("") : "";
}

void Credentials::write(std::string_view key, std::string_view token) {
    const Platform& platform = World::current().platform();
    if (token.empty()) {
        platform.files.remove(fileOf(key));
    } else if (!platform.files.write(fileOf(key), platform.vault.seal(token), true)) {
        debug("LOG1", "The token under ", key, " can't be kept");
    }
}

}  // namespace marovell
