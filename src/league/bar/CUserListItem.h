#pragma once

#include "session/CLeagueInfo.h"
#include "widgets/LayoutView.h"

namespace marovell {

// One slot of the ranking bar: a player's rank, picture and points. The slots stand side by side, each by its middle.
// The player's own slot has the colour of his zone (up, stay or down), and all others have a line of that colour.
class CUserListItem : public LayoutView {
public:
    static constexpr double SLOT_SIZE = 124, HEIGHT = 93;

    CUserListItem();

    static bool isOwn(const CLeagueUserInfo& row);
    static double middleOf(int index) { return (index + 0.5) * SLOT_SIZE; }

    void OnRefresh(const CLeagueUserInfo& row);
    void MakeLine(std::uint32_t ownRank);  // none for 0
    void showPicture();                    // not before this, since it may have to be fetched
    void RefreshIndex(int index);          // puts it into a place of the strip, from 0

    const CLeagueUserInfo& GetUserInfo() const { return m_oInfo; }
    bool IsMe() const { return m_bMe; }
    int GetIndex() const { return m_iIndex; }

private:
    void makeRank();

    CLeagueUserInfo m_oInfo;
    bool m_bMe = false;
    int m_iIndex = 0;
    int m_avatar = 0;  // that the player has chosen
    bool m_hasPicture = false;
};

}  // namespace marovell
