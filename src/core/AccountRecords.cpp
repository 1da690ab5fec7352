#include "core/AccountRecords.h"

#include <nlohmann/json.hpp>

namespace marovell {
namespace {

constexpr const char* otherRecord = "in place of";

constexpr std::string_view tokensOfBefore[] = {"fbaccesstoken", "fbphurnaccesstoken", "guestphurnaccesstoken",
                                               "socialnetwork"};

Path folder(const Files& files) {
    return files.documentsFolder / "accounts";
}

}  // namespace

AccountRecords::AccountRecords(Files& files, Vault& vault, const std::string& build, std::string service,
                               std::optional<Values> numbers)
    : m_files(files),
      m_vault(vault),
      m_records(files, folder(files) / build),
      m_service(std::move(service)),
      m_numbers(std::move(numbers)) {}

AccountRecords::Found AccountRecords::find(bool takesUnclaimed) const {
    const auto readWith = [&](int number, bool mayAskPlayer) {
        Player player = read(number, mayAskPlayer);
        const bool isMissing = player.state == Opened::nothing && number == 1;
        return isMissing && takesUnclaimed ? readUnclaimed(mayAskPlayer) : player;
    };
    const int number = std::max(highest(), 1);
    Found found{.number = number, .player = readWith(number, true)};
    const Values& values = found.player.values;
    if (const auto other = values.find(otherRecord); other != values.end()) {
        Player earlier = readWith(std::stoi(other->second), false);
        if (earlier.state == Opened::known) found.earlier = std::move(earlier);
    }
    if (found.player.state == Opened::nothing) m_vault.prepare();
    return found;
}

bool AccountRecords::write(int number, const Values& values) const {
    return m_vault.write(file(number), nlohmann::json(values).dump());
}

AccountRecords::Values AccountRecords::inPlaceOf(int number) {
    return {{otherRecord, std::to_string(number)}};
}

void AccountRecords::settle(Values& values) {
    values.erase(otherRecord);
}

Path AccountRecords::file(int number) const {
    return m_records.file(m_service + ' ' + std::to_string(number));
}

// The first may be missing, where an unclaimed account stands for it.
int AccountRecords::highest() const {
    int number = 0;
    for (int next = 1; next <= number + 2; ++next) {
        if (m_files.exists(file(next))) number = next;
    }
    return number;
}

AccountRecords::Player AccountRecords::read(int number, bool mayAskPlayer) const {
    const Opened record = m_vault.read(file(number), mayAskPlayer);
    Player player{.state = record.state, .isLocked = record.isLocked};
    if (record.state == Opened::known) player.values = nlohmann::json::parse(record.secret).get<Values>();
    return player;
}

AccountRecords::Player AccountRecords::readUnclaimed(bool mayAskPlayer) const {
    Player player{.isUnclaimed = true, .values = m_numbers.value_or(Values())};
    for (const std::string_view key : tokensOfBefore) {
        const Opened token = m_vault.read(folder(m_files) / key, mayAskPlayer);
        if (token.state == Opened::nothing) continue;
        player.state = m_numbers ? token.state : Opened::closed;
        player.isLocked = token.isLocked;
        if (player.state == Opened::closed) break;
        player.values.emplace(key, token.secret);
    }
    return player.state == Opened::nothing ? Player() : player;
}

}  // namespace marovell
