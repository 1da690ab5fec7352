#pragma once

#include "platform/Platform.h"
#include "platform/SystemLoop.h"
#include "platform/device/DesktopDevice.h"
#include "platform/network/SystemNetwork.h"
#include "platform/phone/Phone.h"
#include "platform/sound/MixerSound.h"
#include "platform/storage/DesktopSecretService.h"
#include "platform/storage/DiskFiles.h"
#include "platform/storage/Vault.h"

namespace marovell {

// The services of this machine, for the worlds of the program to stand on.
struct MachineServices {
    ~MachineServices() { keyring.end(); }  // or the loop would wait for it

    // They outlive the loop's workers.
    DiskFiles files{"marovell"};
    DesktopSecretService keyring{"marovell"};
    Vault vault{files, keyring};

    SystemLoop loop;
    SystemNetwork network{loop};
    DesktopDevice device{files};  // sets hints for SDL, which the thread of the sound reads
    MixerSound sound;
    Phone phone;
    Platform platform{loop, network, files, vault, sound, device, phone};
};

}  // namespace marovell
