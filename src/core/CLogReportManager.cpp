#include "core/CLogReportManager.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "platform/HttpLoaders.h"

namespace marovell {

void CLogReportManager::SendLogReport(std::string_view stateType, std::uint32_t result) {
    const auto& global = CGlobalInfo::getInstance();
    const auto logFailure = [](const HttpAnswer& answer) {
        if (!answer.arrived()) debug("ERROR", "CLogReportManager:OnIOError : ", answer.error);
    };
    HttpLoaders::getInstance().load({.method = "POST",
                                     .url = global.gs_strLogBaseURL() + "clientlog.php?",
                                     .form = {{"uid", global.gs_oMobileAppInfo().gs_strUID()},
                                              {"fbid", global.gs_oMyInfo().gs_strFbid},
                                              {"loc", std::string(stateType)},
                                              {"result", std::to_string(result)},
                                              {"oat", global.gs_strHurnUID()}}},
                                    {*this, logFailure});
}

}  // namespace marovell
