/*
 * Creates tables, finds them by id and lets go of them when they end. A table reports its end
 * through onEnd, which moves it from the open tables to the ended ones, where lookUp() still finds
 * it for a while. The other queries go through the open tables alone. Ids count up from 1, so the
 * map's order is the order of creation.
 */
#include "service/tables/Directory.h"

#include "platform/Loop.h"
#include "platform/World.h"
#include "service/tables/CashTable.h"
#include "service/tables/Pace.h"
#include "service/tables/Tournament.h"

namespace marovell::tables {

std::shared_ptr<Table> Directory::create(const Channel& channel, Uid maker, std::string_view name) {
    const std::uint32_t id = ++m_lastId;
    const bool onlyForMaker = channel.kind == Channel::tutorial || (channel.kind == Channel::cash && name == "private");
    const Table::Setting setting{id, channel, maker, onlyForMaker, m_bank, rigging, m_chance.branch()};
    std::shared_ptr<Table> table;
    if (channel.tournament()) {
        table = std::make_shared<Tournament>(setting);
    } else {
        table = std::make_shared<CashTable>(setting);
    }
    // The callback carries the id and not the table's pointer, which would make the table own
    // itself.
    table->onEnd = {*this, [this, id] { end(id); }};
    return m_tables[id] = table;
}

void Directory::end(std::int64_t id) {
    // Moves the entry over without releasing the table, which may still be running the call that
    // reports its end. An unknown id extracts nothing, and nothing is inserted.
    m_ended.insert(m_tables.extract(id));
    World::current().loop().after(pace::stillFound, {*this, [this, id] { m_ended.erase(id); }});
}

std::shared_ptr<Table> Directory::find(std::int64_t id) const {
    const auto found = m_tables.find(id);
    return found == m_tables.end() ? nullptr : found->second;
}

std::shared_ptr<const Table> Directory::lookUp(std::int64_t id) const {
    const auto ended = m_ended.find(id);
    return ended == m_ended.end() ? find(id) : ended->second;
}

std::vector<const Table*> Directory::listed() const {
    std::vector<const Table*> tables;
    for (const auto& [id, table] : m_tables) {
        if (table->listed()) tables.push_back(table.get());
    }
    return tables;
}

std::optional<Money> Directory::chipsOf(Uid bot) const {
    for (const auto& [id, table] : m_tables) {
        // Tournament tables are skipped, since the chips there are a stack and not the bot's own.
        const auto guest = table->room().channel.tournament() ? nullptr : table->room().find(bot);
        if (guest && guest->bot) return guest->chips;
    }
    return {};
}

std::size_t Directory::unvisitedOf(Uid maker) const {
    return std::ranges::count_if(
        m_tables, [=](const auto& known) { return known.second->maker() == maker && !known.second->visited(); });
}

void Directory::breakUpAll() {
    // Goes through a copy, because a table that ends while it breaks up takes itself out of the
    // map. The copy also keeps it alive until its turn is over.
    for (const auto& [id, table] : std::map(m_tables)) {
        World::current().loop().guard([&] { table->breakUp(); });
    }
}

void Directory::onDispose() {
    // The map is emptied first, so that an end reported during disposal finds no entry to move.
    for (const auto& [id, table] : std::exchange(m_tables, {})) table->dispose();
}

}  // namespace marovell::tables
