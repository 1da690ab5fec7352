#pragma once

#include "service/tables/Table.h"

namespace marovell::tables {

// A table at which persons play from their wallets, hand after hand as long as one of them is seated. Bots take the
// places that persons leave empty, unless it is private.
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

    void fillWithBots(int guests);
};

}  // namespace marovell::tables
