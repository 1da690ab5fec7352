#pragma once

#include "table/TablePart.h"

namespace marovell {

class CErrorTimer;
class CTableSelectEffect;

// The main zone and the pair zone of each seat. A tap on one places a bet. Lamps around a zone invite that, a glove
// shows a beginner where, and a tip tells why a bet was refused.
class BettingZones : public TablePart {
public:
    explicit BettingZones(CBlackjackView& view);

    // Which zones take taps. A tournament has no pair zones.
    void ZoneSelectedAll();
    void ZoneUnSelectedAll();
    void ZoneSelectedEach(std::uint32_t seatId, bool isPlayer);
    void MainZoneUnSelected();

    // Whether taps are listened to at all.
    void SetZoneClickEvnetAdd() { m_listens = true; }
    void SetZoneClickEvnetRemove() { m_listens = false; }

    void MySeletBettingZoneShow(std::uint32_t mySeatId);
    void MySeletBettingZoneHide();
    void MyClickEffectHide(std::uint32_t seatId);

    void ZoneErrorMessage(std::uint32_t error, int zone, std::uint32_t seatId);

private:
    struct Zone {
        std::shared_ptr<Button> button;
        std::shared_ptr<CErrorTimer> tip;
    };
    struct Box {
        std::uint32_t seatId;
        Zone main, pair;
        std::shared_ptr<CTableSelectEffect> invitation;
    };

    Zone makeZone(std::uint32_t seatId, int zone);
    Box* boxOf(std::uint32_t seatId);
    void onZone(std::uint32_t seatId, int zone);
    std::string errorText(std::uint32_t error, int zone) const;

    std::vector<Box> m_boxes;
    bool m_listens = true;
};

}  // namespace marovell
