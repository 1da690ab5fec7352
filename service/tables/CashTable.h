#pragma once

#include "service/tables/Table.h"

namespace marovell::tables {

// A table at which persons play from their wallets, hand after hand. Bots take the places that persons leave empty,
// unless it is private, and play on while somebody watches. Whoever has just come or stood up has a place for a minute;
// one seat stays free of bots as long as anybody watches.
class CashTable : public Table {
public:
    explicit CashTable(Setting setting);

private:
    bool hasPlace() const override;
    bool canAfford(Uid person) const override;
    Result giveSeat(Guest& person, int asked) override;
    void review() override;

    std::shared_ptr<Phase> openBetting(Game& game, StartGame_Noti start) override;
    void handShown() override;

    void haveBots(std::ptrdiff_t wanted);
};

}  // namespace marovell::tables
