/*
 * Finds the CJovModel through the registered CJovProxy, and gives null when there is no proxy or
 * no model.
 */
#include "session/CJovModel.h"

#include "core/CApplicationFacade.h"
#include "session/proxies/CJovProxy.h"

namespace marovell {

CJovModel* CJovModel::current() {
    const auto* const proxy = CApplicationFacade::getInstance().retrieveProxy<CJovProxy>(CJovProxy::NAME);
    return proxy ? proxy->gs_oTessaroModel().get() : nullptr;
}

}  // namespace marovell
