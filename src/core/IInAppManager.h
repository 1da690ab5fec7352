#pragma once

#include "core/records/SPaymentInfo.h"
#include "platform/Owner.h"

namespace marovell {

// Buys for real money.
class IInAppManager {
public:
    virtual ~IInAppManager() = default;

    // Tells the outcome as an error code, 0 on success.
    virtual void onBuyInApp(const SPaymentInfo& payment, Callback<void(int errorCode)> listener = nullptr,
                            bool ticket = false) = 0;
    virtual void dispose() = 0;
};

}  // namespace marovell
