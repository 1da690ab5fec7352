#pragma once

#include "platform/Platform.h"
#include "platform/device/ScriptedDevice.h"
#include "platform/phone/ScriptedPhone.h"
#include "platform/sound/SilentSound.h"
#include "platform/storage/MemoryFiles.h"
#include "platform/storage/ScriptedSecretService.h"
#include "platform/storage/Vault.h"

namespace marovell {

// Services without a device behind them, for tests and for programs that nobody plays on. Loop and network are the
// program's own.
struct MemoryServices {
    MemoryFiles files;
    ScriptedSecretService keyring;
    Vault vault{files, keyring};
    SilentSound sound;
    ScriptedDevice device;
    ScriptedPhone phone;

    Platform on(Loop& loop, Network& network, Sound* speakers = nullptr) {
        return {loop, network, files, vault, speakers ? *speakers : sound, device, phone};
    }
};

}  // namespace marovell
