#pragma once

#include <functional>
#include <optional>

#include "mvc/Notifier.h"
#include "platform/Owner.h"
#include "state/bodies/SRejoinNotice.h"

namespace marovell {

// Deals with a table that could not be entered, once the player is back home. After some errors the game starts again
// at once, on a new table, but not more than twice in a row; after the others he is asked whether to try again. Who
// learns the game is only told. Starting is the job of the lobby panel from which he came: as long as that has not been
// named here, the failure is forgotten.
class Rejoin : public Owner, Notifier {
public:
    // A panel of tournaments, and the channel that was last joined from it.
    struct Tournaments {
        std::function<bool()> hasSavedChannel;
        Callback<void(bool newTable)> OnRoundGameReStart;
        Task ClearSaveChannelData;
        Callback<void(int channel)> saveChannelData = {};
    };
    struct FreeBet {
        Callback<void(int channel, bool newTable)> OnFreeBetGameStart;
    };

    Tournaments round, spinAndGo;
    FreeBet freeBet;

    void gs_oReserveRejoin(const SRejoinNotice& notice);
    void forget() { m_oReserveRejoin.reset(); }  // he is still at the table

    // Acts on what is reserved, if anything is, and tells whether the game starts again at once.
    bool restarts();

private:
    bool rejoin(const Tournaments& panel, const SRejoinNotice& notice);
    bool rejoinFreeBet(const SRejoinNotice& notice);
    bool startsAnew(const SRejoinNotice& notice);
    void showRejoinDialog(const std::string& message, Task yes, Task no = {});

    std::optional<SRejoinNotice> m_oReserveRejoin;
    bool m_wasFreeBet = false;
    int m_newTables = 0;  // that were tried by themselves since he last came home without a failure
};

}  // namespace marovell
