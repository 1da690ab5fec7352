#include "core/Credentials.h"

#include <algorithm>

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "platform/Platform.h"

namespace marovell {
namespace {

constexpr std::string_view numbers[] = {"fbid", "fbuid", "guestuid"};

// What an earlier build has left among the settings.
std::optional<AccountRecords::Values> numbersInSettings() {
    const auto& settings = CGlobalInfo::getInstance().gs_oCookieManager();
    if (!settings || !settings->isComplete()) return {};
    AccountRecords::Values found;
    for (const std::string_view key : numbers) found.emplace(key, settings->getCookietoString(key));
    return found;
}

}  // namespace

Credentials::Credentials() {
    m_again.onTick = {*this, [this] { keep(); }};
}

bool Credentials::areUnder(std::string_view key) {
    return std::ranges::count(numbers, key) || std::ranges::count(AccountRecords::tokens, key);
}

void Credentials::open(Task done) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const Platform& platform = World::current().platform();
    m_records.emplace(platform.files, platform.vault, global.buildName(), global.gs_strServiceID(),
                      numbersInSettings());
    const auto found = std::make_shared<AccountRecords::Found>();
    const auto take = [this, found, done] {
        m_found = std::move(*found);
        m_areOpen = m_found.player.state != Opened::closed;
        done();
    };
    World::current().loop().work(
        [found, records = *m_records, takes = m_takesUnclaimed] { *found = records.find(takes); }, {*this, take});
}

void Credentials::beginAnew() {
    m_found = {.number = m_found.number + 1, .player = {.values = AccountRecords::inPlaceOf(m_found.number)}};
    m_areOpen = true;
}

void Credentials::decide(bool earlierPlays) {
    const auto earlier = std::exchange(m_found.earlier, std::nullopt);
    if (earlierPlays) m_found = {.number = m_found.number + 1, .player = *earlier};
    if (!earlierPlays) AccountRecords::settle(m_found.player.values, earlier->values);
    change();
}

void Credentials::claim() {
    if (std::exchange(m_found.player.isUnclaimed, false)) change();
}

bool Credentials::forget() {
    if (!m_found.player.isUnclaimed) return false;
    m_found = {};
    m_areOpen = m_takesUnclaimed = m_isChanged = false;
    return true;
}

std::string Credentials::read(std::string_view key) const {
    const auto& values = m_found.player.values;
    const auto found = values.find(key);
    return found == values.end() ? "" : found->second;
}

void Credentials::write(std::string_view key, std::string_view value) {
    if (read(key) == value) return;
    m_found.player.values.insert_or_assign(std::string(key), value);
    change();
}

// What changes together reaches the disk together.
void Credentials::change() {
    m_isChanged = true;
    World::current().loop().post({*this, [this] { keep(); }});
}

void Credentials::keep() {
    if (!m_isChanged || !m_areOpen || m_found.player.isUnclaimed) return;
    m_isChanged = !hasRecord() || !m_records->write(m_found.number, m_found.player.values);
    if (!m_isChanged) return m_again.stop();
    debug("LOG1", "The player's account can't be kept");
    if (m_again.running()) return;
    m_again.start();
    notKept();
}

// A second game on this device may have kept somebody since this one has looked. Both stay, and the player is asked at
// the next start.
bool Credentials::hasRecord() {
    AccountRecords::Player& player = m_found.player;
    if (player.state == Opened::known) return true;
    const auto latest = m_records->latest();
    if (!latest) return false;
    if (*latest >= m_found.number) {
        m_found.number = *latest + 1;
        AccountRecords::Values values = AccountRecords::inPlaceOf(*latest);
        values.merge(player.values);
        player.values = std::move(values);
    }
    player.state = Opened::known;
    return true;
}

}  // namespace marovell
