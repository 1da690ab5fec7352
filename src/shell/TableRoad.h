#pragma once

#include <string>

#include "mvc/Notifier.h"
#include "platform/Owner.h"

namespace marovell {

struct STableInfo;

// The shell's share of the way to a table: from the table that was found to the running table module, and from a
// tournament's result straight to the next one. What it has loaded for tables goes with it.
class TableRoad : public Owner, Notifier {
public:
    void PlayNowSuccess(const STableInfo& table);  // has its game server connected
    void LoadedGameStart();                        // it is

    void startNextTournament();  // in the channel of gs_nCurrentRoundTicket

private:
    void GameStartCall();
    void askForTablesSoon();
    void onDispose() override;

    std::string m_strGameId;  // of the table that was found
    int m_iChannelCode = 0;
};

}  // namespace marovell
