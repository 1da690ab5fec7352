#include "core/CLogReportManager.h"

#include <algorithm>

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"

namespace marovell {

void CLogReportManager::SendLogReport(std::string_view stateType, std::uint32_t result) {
    const auto& global = CGlobalInfo::getInstance();
    send({.method = "POST",
          .url = global.gs_strLogBaseURL() + "clientlog.php?",
          .form = {{"uid", global.gs_oMobileAppInfo().gs_strUID()},
                   {"fbid", global.gs_oMyInfo().gs_strFbid},
                   {"loc", std::string(stateType)},
                   {"result", std::to_string(result)},
                   {"oat", global.gs_strHurnUID()}}},
         {*this, [](const HttpAnswer& answer) {
              if (!answer.arrived()) debug("ERROR", "CLogReportManager:OnIOError : ", answer.error);
          }});
}

void CLogReportManager::send(HttpRequest report, Callback<void(const HttpAnswer&)> done) {
    const auto idle = std::ranges::find_if(m_loaders, [](const HttpLoader& loader) { return !loader.loading(); });
    HttpLoader& loader = idle == m_loaders.end() ? m_loaders.emplace_back() : *idle;
    loader.load(std::move(report), std::move(done));
}

}  // namespace marovell
