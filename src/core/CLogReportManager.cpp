#include "core/CLogReportManager.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "platform/network/HttpLoaders.h"

namespace marovell {

void CLogReportManager::SendLogReport(std::string_view stateType, std::uint32_t result) {
    const auto& global = CGlobalInfo::getInstance();
    const std::string url = global.gs_strLogBaseURL() + "clientlog.php?";
    const auto logFailure = [url](const HttpAnswer& answer) {
        if (answer.arrived()) return;
        debug("ERROR", "CLogReportManager:OnIOError : ", url, "Type :ioError, Text : ", answer.error);
    };
    HttpLoaders::getInstance().load({.method = "POST",
                                     .url = url,
                                     .form = {{"uid", global.gs_oMobileAppInfo().gs_strUID()},
                                              {"fbid", global.gs_oMyInfo().gs_strFbid},
                                              {"loc", std::string(stateType)},
                                              {"result", std::to_string(result)},
                                              {"oat", global.gs_strHurnUID()}}},
                                    {*this, logFailure});
}

}  // namespace marovell
