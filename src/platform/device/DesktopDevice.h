#pragma once

#include "platform/Loop.h"
#include "platform/device/Device.h"

namespace marovell {

class Files;

// The desktop, through SDL: keeping awake and copying text work while there is a window.
class DesktopDevice : public Device {
public:
    // Keeps its id among the files.
    explicit DesktopDevice(Files& files);

    NetworkKind network() const override;
    void keepAwake(bool on) override;
    void copyText(const std::string& text) override;

    Signal<> browserSent;  // to a page; it may take its time to start

private:
    void openChecked(const std::string& address) override;
    void watch(int opener, Duration begun);
};

}  // namespace marovell
