#pragma once

#include <map>
#include <vector>

#include "service/tables/Table.h"

namespace marovell::tables {

// A table that plays one tournament: a city's round, a spin-and-go or the tutorial. It fills with persons and then with
// bots, takes the entries, plays its hands with stacks, and pays each player as soon as his place is fixed.
class Tournament : public Table {
public:
    explicit Tournament(Setting setting) : Table(std::move(setting)), m_prizes(m_room.channel.prizes) {}

private:
    enum class Stage { filling, playing, over };
    struct Finisher {
        std::shared_ptr<Guest> guest;
        bool byLot;
        Prize prize;
    };

    bool hasPlace() const override;
    bool canAfford(Uid person) const override { return m_room.bank.canEnter(person, m_room.channel); }
    Result giveSeat(Guest& person, int asked) override;
    void vacate(Guest& guest, Witness witness) override;
    void review() override;

    bool takesBackEntries() const override { return m_stage == Stage::filling || m_room.channel.entry == Prize(); }
    std::shared_ptr<Phase> openBetting(Game& game, StartGame_Noti start) override;
    void handSettled() override;
    void handShown() override;

    int anyFreeSeat();
    void judge(int hand);
    void awaitSeatRequests();
    bool wantsBot() const { return m_rigging.withBots && hasPlace() && m_room.personSeated(); }
    void begin();
    const Spin& drawSpin();
    void drawPrize();
    void fixPlace(const rules::Place& place, Witness witness);
    void eliminate(Guest& guest);
    void tellResult();

    Stage m_stage = Stage::filling;
    std::map<Uid, Alarm> m_seatRequests;  // of those who have no seat yet
    Alarm m_nextBot{m_room.onFailure};
    std::vector<Prize> m_prizes;  // by place
    int m_firstSeat = 0;
    bool m_eliminated = false;            // somebody, by the last hand
    std::map<int, Finisher> m_finishers;  // by rank
};

}  // namespace marovell::tables
