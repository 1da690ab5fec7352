#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/Owner.h"
#include "service/tables/Bank.h"
#include "service/tables/Rigging.h"

namespace marovell::tables {

class Table;

// All tables of the service. They are made when somebody asks for one, and leave it by themselves.
class Directory : public Owner {
public:
    Directory(Bank& bank, rules::Chance chance) : m_bank(bank), m_chance(std::move(chance)) {}

    Rigging rigging;

    // A cash table with the name "private", and the tutorial's, are for their maker alone.
    std::shared_ptr<Table> create(const Channel& channel, Uid maker, std::string_view name = {});
    std::shared_ptr<Table> find(std::int64_t id) const;

    // Finds one that has just ended, too. Whoever was sent there by a list learns it when he joins, and gets a new one.
    std::shared_ptr<const Table> lookUp(std::int64_t id) const;

    std::vector<const Table*> listed() const;     // those that another person could join, the oldest first
    std::optional<Money> chipsOf(Uid bot) const;  // while he sits at a cash table
    std::size_t unvisitedOf(Uid maker) const;
    std::size_t size() const { return m_tables.size(); }

    // The house closes: whoever sits at a table has left it, and nothing stays open.
    void breakUpAll();

private:
    void end(std::int64_t id);
    void onDispose() override;

    Bank& m_bank;
    rules::Chance m_chance;
    std::map<std::int64_t, std::shared_ptr<Table>> m_tables, m_ended;
    std::uint32_t m_lastId = 0;
};

}  // namespace marovell::tables
