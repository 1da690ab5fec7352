#include "platform/device/DesktopDevice.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sodium.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <initializer_list>
#include <memory>

#include "platform/Platform.h"
#include "platform/World.h"
#include "platform/network/Network.h"
#include "platform/storage/Files.h"

namespace marovell {

namespace {

// The first of the variables that is set, as in "ko_KR": without what follows a point, nor further choices.
std::string localeIn(std::initializer_list<const char*> variables) {
    for (const char* variable : variables) {
        const char* value = std::getenv(variable);
        if (value && *value) return std::string(value).substr(0, std::string_view(value).find_first_of(".@:"));
    }
    return "C";
}

// Of the user. As everywhere on his desktop, LANGUAGE names the language of texts, unless there is no locale at all.
std::string userLocale() {
    const std::string locale = localeIn({"LC_ALL", "LC_MESSAGES", "LANG"});
    if (locale == "C" || locale == "POSIX") return "en_US";
    return localeIn({"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"});
}

std::string deviceId(Files& files) {
    const Path file = files.documentsFolder / "device";
    if (const auto kept = files.read(file); kept && !kept->empty()) return *kept;
    unsigned char number[16];
    randombytes_buf(number, sizeof number);
    char text[2 * sizeof number + 1];
    const std::string id = sodium_bin2hex(text, sizeof text, number, sizeof number);
    files.write(file, id, true);
    return id;
}

// A browser knows neither the names of local servers nor who vouches for them. It gets their pages in the clear.
std::string forBrowser(const std::string& address, const Network& network) {
    constexpr std::string_view secure = "https://";
    if (!address.starts_with(secure)) return address;
    const std::size_t path = std::min(address.find('/', secure.size()), address.size());
    const auto local = network.addresses.find(address.substr(secure.size(), path - secure.size()) + ":80");
    return local == network.addresses.end() ? address : "http://" + local->second + address.substr(path);
}

}  // namespace

DesktopDevice::DesktopDevice(Files& files) {
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");   // else any window keeps the screen awake
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // else the first click into another player's window is lost
    utsname system{};
    ::uname(&system);
    facts.name = system.nodename;
    facts.model = system.machine;
    facts.system = system.sysname;
    facts.systemVersion = system.release;
    facts.locale = userLocale();
    facts.id = deviceId(files);
#ifdef MAROVELL_FOR_DEVELOPERS
    facts.forDevelopers = true;
#endif
}

NetworkKind DesktopDevice::network() const {
    ifaddrs* first = nullptr;
    if (::getifaddrs(&first) != 0) return NetworkKind::none;
    const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> interfaces(first, ::freeifaddrs);
    NetworkKind kind = NetworkKind::none;
    for (const ifaddrs* each = first; each; each = each->ifa_next) {
        const bool outward = (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
        const bool hasAddress =
            each->ifa_addr && (each->ifa_addr->sa_family == AF_INET || each->ifa_addr->sa_family == AF_INET6);
        if (!outward || !hasAddress) continue;
        if (!std::filesystem::exists(Path("/sys/class/net") / each->ifa_name / "wireless")) return NetworkKind::wired;
        kind = NetworkKind::wifi;
    }
    return kind;
}

void DesktopDevice::keepAwake(bool on) {
    if (on) {
        SDL_DisableScreenSaver();
    } else {
        SDL_EnableScreenSaver();
    }
}

void DesktopDevice::copyText(const std::string& text) {
    SDL_SetClipboardText(text.c_str());
}

bool DesktopDevice::openChecked(const std::string& address) {
    const std::string known = forBrowser(address, World::current().platform().network);
    ::close_range(STDERR_FILENO + 1, ~0U, CLOSE_RANGE_CLOEXEC);  // or the browser would hold our connections open
    if (SDL_OpenURL(known.c_str()) != 0) return false;           // it starts xdg-open, without a shell
    browserSent();
    return true;
}

}  // namespace marovell
