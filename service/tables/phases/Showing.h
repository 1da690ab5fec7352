#pragma once

#include <optional>

#include "service/tables/phases/Phase.h"

namespace marovell::tables {

// Waits while screens show something: as long as that takes, and until the persons among the viewers have said that
// they are ready, but for them no longer than the patience lasts. Without one it waits for the tutorial's pupil.
class Showing : public Phase {
public:
    Showing(Room& room, Ready awaited, Room::Guests viewers, Duration time, std::optional<Duration> patience);

    void begin() override;
    void ready(Guest& guest, Ready state) override;
    void leave(Guest& guest, Witness) override { ready(guest, m_awaited); }

private:
    void timeOver();

    Ready m_awaited;
    Room::Guests m_viewers;  // who are not ready yet
    Duration m_time;
    std::optional<Duration> m_patience;
    bool m_timeOver = false;
};

}  // namespace marovell::tables
