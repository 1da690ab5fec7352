#include "platform/device/DesktopDevice.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sodium.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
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

// A browser knows neither the names of local servers nor who vouches for them. It gets their pages in the clear, and in
// the game's language, which needn't be its own.
std::string forBrowser(const std::string& address, const Network& network, const std::string& locale) {
    constexpr std::string_view secure = "https://";
    if (!address.starts_with(secure)) return address;
    const std::size_t path = std::min(address.find('/', secure.size()), address.size());
    const auto local = network.addresses.find(address.substr(secure.size(), path - secure.size()) + ":80");
    if (local == network.addresses.end()) return address;
    const std::string page = address.substr(path);
    return "http://" + local->second + page + (page.find('?') == page.npos ? "?" : "&") + "lang=" + locale.substr(0, 2);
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

void DesktopDevice::openChecked(const std::string& address) {
    std::string known = forBrowser(address, World::current().platform().network, facts.locale);
    ::close_range(STDERR_FILENO + 1, ~0U, CLOSE_RANGE_CLOEXEC);  // or the browser would hold our connections open
    std::string program = "xdg-open";
    char* const words[] = {program.data(), known.data(), nullptr};
    pid_t opener = 0;
    if (::posix_spawnp(&opener, words[0], nullptr, nullptr, words, environ) != 0) return notOpened();
    browserSent();
    watch(opener, World::current().loop().now());
}

// It tells only by its end that it has found no browser. It may also last as long as the browser does.
void DesktopDevice::watch(int opener, Duration begun) {
    constexpr Duration betweenLooks = 200ms, longestSearch = 10s;
    Loop& loop = World::current().loop();
    int status = 0;
    if (::waitpid(opener, &status, WNOHANG) == 0) {
        loop.after(betweenLooks, {World::current().untilItsEnd(), [this, opener, begun] { watch(opener, begun); }});
    } else if (status != 0 && loop.now() - begun < longestSearch) {
        notOpened();
    }
}

}  // namespace marovell
