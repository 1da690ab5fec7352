/*
 * Checks the chips on display against the server's count and corrects them. doubt() sets the time
 * of the next look, settleDoubt() sends the request once nothing stands in its way, and take()
 * judges the answer. A newer request, a newer doubt or a hand-out still kept makes that answer
 * outdated and leads to another look.
 */
#include "core/ShownChips.h"

#include <algorithm>
#include <utility>

#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "protocol/CommonConnector.h"

namespace marovell {
namespace {

constexpr std::uint32_t doubtKey = 12;  // no other request for the chips has it
constexpr Duration settling = 1s;       // in which a purchase is answered that has been pushed already
constexpr Duration booking = 15s;       // in which a busy server books what the player has collected

Duration now() {
    return World::current().loop().now();
}

}  // namespace

ShownChips::HandOut ShownChips::handOut() {
    m_mayLackSome |= m_awaited.has_value();
    HandOut all = m_handOuts.lock();
    // All keepers share one dummy object, held here only weakly, so it expires when the last of
    // them lets go.
    if (!all) m_handOuts = all = std::make_shared<int>();
    return all;
}

bool ShownChips::Claim::isCounted() const {
    // Readings for a doubt needn't count in m_asked: none starts while a claim is kept, and the
    // answer to an earlier one is dropped as outdated.
    return m_asked != getInstance().m_asked || CGlobalInfo::getInstance().isAtTable();
}

void ShownChips::doubt() {
    // The later time wins, so a new doubt can't cut short the longer wait for booking.
    m_nextLook = std::max(m_nextLook.value_or(0s), now() + settling);
}

void ShownChips::settleDoubt() {
    if (!m_nextLook || now() < *m_nextLook) return;
    const bool isConnected = CApplicationFacade::getInstance().gs_oVOZConnector()->isConnected();
    if (m_awaited || !m_handOuts.expired() || CGlobalInfo::getInstance().isAtTable() || !isConnected) return;
    // Cleared before asking, so that a doubt raised while the answer is on its way is noticed in
    // take().
    m_nextLook.reset();
    read(doubtKey);
}

bool ShownChips::read(std::uint32_t key) {
    m_awaited = key;
    m_asked += key != doubtKey;
    VOZ::GDS::Tessaro::GetGameUserAssetInfo_Req request;
    request.seqKey = key;
    request.userKey.uid = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();
    return CApplicationFacade::getInstance().gs_oVOZConnector()->Send(request);
}

bool ShownChips::take(const VOZ::GDS::Tessaro::GetGameUserAssetInfo_Res& answer) {
    const bool isLast = m_awaited == answer.seqKey;
    if (answer.seqKey != doubtKey) {
        if (isLast && answer.errorCode == 0) m_awaited.reset();  // whom it was refused signs in anew, and reads again
        ++m_readings;
        m_mayLackSome |= m_looksAgain || isHandingOut();
        if (m_mayLackSome) doubt();
        return false;
    }
    if (isLast) m_awaited.reset();
    // m_awaited is still set here only if another request has followed this one.
    const bool isOutdated = m_awaited || m_nextLook || !m_handOuts.expired() || CGlobalInfo::getInstance().isAtTable();
    if (answer.errorCode != 0 || isOutdated) {
        doubt();
    } else {
        BigInt& shown = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
        const BigInt owned(answer.gameUserAssetInfo.totalMoney.gs_strNumber());
        const std::string difference = shown.toString() + " in place of " + owned.toString();
        // With 500 shown and 400 owned, the first look leaves 500 and returns after the booking
        // time; if the server still has fewer then, its number is taken.
        if (shown > owned && !std::exchange(m_looksAgain, true)) {
            m_nextLook = now() + booking;
            return true;
        }
        m_looksAgain = false;
        if (shown > owned) debug("ERROR", "chips were counted twice: ", difference);
        // No fault where a purchase still waits for its answer, or that was lost.
        if (shown < owned && !m_mayLackSome) CDebug::getInstance().warning("chips were missing: " + difference);
        m_mayLackSome = false;
        // Adds 1 only if the number changes.
        m_readings += shown != owned;
        shown = owned;
        sendNotification(SFacadeMessage::MAIN_SET_MYMONEY);
    }
    return true;
}

}  // namespace marovell
