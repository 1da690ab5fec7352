/*
 * Holds the parts of the app record that do more than store a value: packing the version into one
 * number, clamping the maintenance time and noticing a change of account.
 */
#include "core/records/SAppInfo.h"

#include <algorithm>
#include <sstream>

#include "base/CDebug.h"

namespace marovell {

double SAppInfo::gs_nAppVersion() const {
    std::istringstream text(gs_strAppVersion);
    int parts[3] = {};
    char point;
    // Parts that are missing stay 0: "1.2" gives 1002000.
    text >> parts[0] >> point >> parts[1] >> point >> parts[2];
    return parts[0] * 1'000'000. + parts[1] * 1'000. + parts[2];
}

void SAppInfo::gs_iMaintenanceRemainingTime(int time) {
    if (time < 0) debug("LOG6", "gs_iMaintenanceRemainingTime: ", time);
    m_iMaintenanceRemainingTime = std::max(time, 0);
}

void SAppInfo::gs_strUID(std::string_view uid) {
    m_strUID = uid;
    if (uid.empty() || uid == m_lastAccount) return;
    const bool another = !m_lastAccount.empty();
    // Set before the signal, so a listener that sets the same id again doesn't raise it twice.
    // Signing in as A, out, and as A again is silent; B after A signals, the very first id
    // doesn't.
    m_lastAccount = uid;
    if (another) accountChanged();
}

}  // namespace marovell
