/*
 * Keeps accounts as numbered records in a vault, as JSON, and finds the one that counts now. find
 * takes the highest number and lets playerOf read it. A record can name another that it stands in
 * place of; when it holds no account itself, playerOf follows that link backwards. Where record 1
 * is missing, an unclaimed account, stored as separate tokens, can stand for it.
 */
#include "core/AccountRecords.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace marovell {
namespace {

// The key under which a record's values hold the number of the other record. It is stored among
// the ordinary values, so settle has to take it out again.
constexpr const char* otherRecord = "in place of";

Path folder(const Files& files) {
    return files.documentsFolder / "accounts";
}

bool haveAccount(const AccountRecords::Values& values) {
    return std::ranges::any_of(
        values, [](const auto& value) { return value.first.ends_with("phurnaccesstoken") && !value.second.empty(); });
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
    const auto latest = this->latest();
    if (!latest) return {.player = {.state = Opened::closed}};
    // With no record at all the number is 1, which lets playerOf try the unclaimed account.
    const int number = std::max(*latest, 1);
    Found found{.number = number, .player = playerOf(number, takesUnclaimed, true)};
    const Values& values = found.player.values;
    if (const auto other = values.find(otherRecord); other != values.end()) {
        // This second look passes false for mayAskPlayer, and its result is dropped unless it
        // opened as known. The link is the one in the values just found, which may belong to an
        // older record than number.
        Player earlier = playerOf(std::stoi(other->second), takesUnclaimed, false);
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

// Takes a record out of the chain. If 3 stands in place of 2 and 2 in place of 1, settling the
// values of 3 with those of 2 leaves 3 in place of 1.
void AccountRecords::settle(Values& values, const Values& other) {
    values.erase(otherRecord);
    if (const auto further = other.find(otherRecord); further != other.end()) values.insert(*further);
}

Path AccountRecords::file(int number) const {
    return m_records.file(m_service + ' ' + std::to_string(number));
}

// What can't be looked at seems to be there, even a record with a number that none has. The first may be missing, where
// an unclaimed account stands for it.
std::optional<int> AccountRecords::latest() const {
    if (m_files.exists(file(0))) return {};
    int number = 0;
    // Looks two numbers past the last one found, so a single gap doesn't end the search. With
    // records 1 and 3 it passes over 2, finds 3, tries 4 and 5, and returns 3.
    for (int next = 1; next <= number + 2; ++next) {
        if (m_files.exists(file(next))) number = next;
    }
    return number;
}

AccountRecords::Player AccountRecords::read(int number, bool mayAskPlayer) const {
    const Opened record = m_vault.read(file(number), mayAskPlayer);
    Player player{.state = record.state, .isLocked = record.isLocked};
    // The values stay empty in any other state, so playerOf finds no link to follow. Text that
    // isn't valid JSON makes parse throw.
    if (record.state == Opened::known) player.values = nlohmann::json::parse(record.secret).get<Values>();
    return player;
}

// Whoever stands in the place of another and has signed out since leaves it to him.
AccountRecords::Player AccountRecords::playerOf(int number, bool takesUnclaimed, bool mayAskPlayer) const {
    Player player = read(number, mayAskPlayer);
    if (player.state == Opened::nothing && number == 1 && takesUnclaimed) return readUnclaimed(mayAskPlayer);
    const auto other = player.values.find(otherRecord);
    if (other == player.values.end() || haveAccount(player.values)) return player;
    // Links must not form a circle, since this recursion ends at a record that has no link or
    // holds an account. If nothing is found behind the link, the record itself is returned.
    Player earlier = playerOf(std::stoi(other->second), takesUnclaimed, mayAskPlayer);
    return earlier.state == Opened::nothing ? player : earlier;
}

AccountRecords::Player AccountRecords::readUnclaimed(bool mayAskPlayer) const {
    Player player{.isUnclaimed = true, .values = m_numbers.value_or(Values())};
    for (const std::string_view key : tokens) {
        const Opened token = m_vault.read(folder(m_files) / key, mayAskPlayer);
        if (token.state == Opened::nothing) continue;
        // Without m_numbers a token that is found can't be used: the state becomes closed and the
        // search stops. With them, a closed token also ends the loop, so a later one can't cover
        // up its state.
        player.state = m_numbers ? token.state : Opened::closed;
        player.isLocked = token.isLocked;
        if (player.state == Opened::closed) break;
        player.values.emplace(key, token.secret);
    }
    // A fresh Player drops the numbers and the unclaimed mark, which mean nothing without a token.
    return player.state == Opened::nothing ? Player() : player;
}

}  // namespace marovell
