#pragma once

#include <optional>

#include "platform/Owner.h"

namespace marovell {

// Starts the games of a lobby panel: it has a channel's tables loaded, and then asks the lobby model for one. It
// remembers the last tournament, so that it can be started again when its table could not be entered.
class CGamePlayManager : public Owner {
public:
    // A restart asks for a new table. While one start is still loading, another changes nothing.
    void OnGameStart(int channel, bool bReStart = false);
    void OnFreeBetGameStart(int channel, bool bReStart = false);
    void OnRoundGameReStart(bool bReStart = false);  // nothing unless a channel is remembered

    std::optional<int> gs_oSaveChannelData() const { return m_oSaveChannelData; }
    void saveChannelData(int channel) { m_oSaveChannelData = channel; }
    void ClearSaveChannelData() { m_oSaveChannelData.reset(); }

private:
    void GameStart2(int channel, bool bReStart);

    std::optional<int> m_oSaveChannelData;
};

}  // namespace marovell
