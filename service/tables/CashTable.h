#pragma once

#include "service/tables/Table.h"

namespace marovell::tables {

// A table at which persons play from their wallets, hand after hand as long as one of them is seated. Bots take the
// places that persons leave empty, unless it is private. Whoever has just come or stood up has a place for a minute;
// one seat stays free of bots as long as anybody watches.
class CashTable : public Table {
public:
    explicit CashTable(Setting setting);

private:
    bool hasPlace() const override;
    bool canAfford(Uid person) const override;
    Result giveSeat(Guest& person, int asked) override;
    void review() override;

    bool mayStartHand() const override { return m_room.personSeated(); }
    std::shared_ptr<Phase> openBetting(Game& game, StartGame_Noti start) override;
    void handShown() override;

    void haveBots(std::ptrdiff_t wanted);
};

}  // namespace marovell::tables
