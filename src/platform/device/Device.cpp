/*
 * Tells of the active state only when it changes, turns the closing of the window into a question
 * or an end, and hands an address to openChecked() only after a look at its start and its letters.
 */
#include "platform/device/Device.h"

#include <algorithm>
#include <array>
#include <string_view>

namespace marovell {

void Device::active(bool active) {
    if (active == m_active) return;
    m_active = active;
    (active ? activated : deactivated)();
}

void Device::close() {
    m_active && !closing.empty() ? closing() : quit();
}

bool Device::open(const std::string& address) {
    constexpr std::array<std::string_view, 4> known{"https://", "http://", "market://", "itms-apps://"};
    const bool good = std::ranges::any_of(known, [&](auto start) { return address.starts_with(start); }) &&
                      std::ranges::all_of(address, [](unsigned char letter) { return letter > ' ' && letter != 127; });
    if (good) openChecked(address);
    return good;
}

}  // namespace marovell
