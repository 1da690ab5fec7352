#pragma once

#include "display/motion/Tween.h"
#include "widgets/LayoutView.h"

namespace marovell {

class CityTile;
class LobbyPanel;

// The beach with the six free-bet tables, each open from a level on. The one that suits the player's chips has a
// rosette, and a beginner is shown the first. He may ask for a table of his own, public or private, instead of a seat
// at one that is played.
class FreeBetTables : public LayoutView {
public:
    explicit FreeBetTables(LobbyPanel& panel);

    void refresh(bool isRepeat);
    void leave();
    void rest() { m_settling.stop(); }  // it is no longer seen

private:
    enum class Wish { anyTable, newTable, privateTable };
    struct Table {
        int code;
        const char* id;  // of its button; those of its marks begin with it
        Duration popsInAfter;

        std::string part(const char* name) const { return std::string(id) + name; }
        bool isOpen() const;
    };
    static const Table tables[6];

    void prepare(const Table& table);
    void comeIn();
    void settle();
    void SetLevelEnable();
    void OnModerateChannel();
    void lock(const Table& table, bool isLocked);
    void wish(Wish wish);
    void OnShowNewLock(bool isOn);
    void OnShowPrivateLock(bool isOn);
    void markOpenTables(const char* mark, bool isOn);
    void startGame(const Table& table);

    LobbyPanel& m_panel;
    const std::shared_ptr<CityTile> m_tile;
    Wish m_wish = Wish::anyTable;
    Tween m_settling;
};

}  // namespace marovell
