#pragma once

#include "platform/device/Device.h"

namespace marovell {

// A machine as a test wants it, which remembers what was asked of it.
class ScriptedDevice : public Device {
public:
    NetworkKind networkKind = NetworkKind::wifi;
    bool hasBrowser = true;
    bool awake = false;
    std::string clipboard;
    std::vector<std::string> opened;

    NetworkKind network() const override { return networkKind; }
    void keepAwake(bool on) override { awake = on; }
    void copyText(const std::string& text) override { clipboard = text; }

private:
    void openChecked(const std::string& address) override { hasBrowser ? opened.push_back(address) : notOpened(); }
};

}  // namespace marovell
