#pragma once

#include "session/CLeagueInfo.h"
#include "widgets/LayoutView.h"

namespace marovell {

// One slot of the ranking bar: a player's rank, picture and points. Its pivot is its middle. The player's own slot has
// the colour of his zone (up, stay or down), and all others have a line of that colour.
class CUserListItem : public LayoutView {
public:
    static constexpr double SLOT_SIZE = 124, HEIGHT = 93;

    CUserListItem();

    static bool isOwn(const CLeagueUserInfo& row);

    void OnRefresh(const CLeagueUserInfo& row);
    void MakeLine(std::uint32_t ownRank);  // none for 0
    void showPicture();                    // not before this, since it may have to be fetched

    const CLeagueUserInfo& GetUserInfo() const { return m_oInfo; }
    bool IsMe() const { return m_bMe; }

private:
    void makeRank();

    CLeagueUserInfo m_oInfo;
    bool m_bMe = false;
    int m_playersShown = 0;  // one after the other
    bool m_hasPicture = false;
};

}  // namespace marovell
