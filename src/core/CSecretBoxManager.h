#pragma once

#include <vector>

#include "core/Property.h"
#include "core/records/SPaymentInfo.h"
#include "platform/World.h"

namespace marovell {

// The player's secret boxes, and what keys for them cost.
class CSecretBoxManager {
public:
    static CSecretBoxManager& getInstance() { return World::current().single<CSecretBoxManager>(); }

    bool bBoxCopmlete = false;
    Property<int> gs_iMaxBoxCnt;
    Property<int> gs_iSecretBoxNum;
    int iCurrentGauge = 0;
    int iMaxGauge = 0;

    const std::vector<SPaymentInfo>& gs_vKeyPayList() const { return m_vKeyPayList; }

    void clear() { *this = {}; }

private:
    friend class World;
    CSecretBoxManager();

    std::vector<SPaymentInfo> m_vKeyPayList;
};

}  // namespace marovell
