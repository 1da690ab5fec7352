#include "core/CSendErrorMessage.h"

#include "core/CGlobalInfo.h"
#include "core/CLogReportManager.h"
#include "core/CUtilFunctions.h"

namespace marovell {

void CSendErrorMessage::Send(std::string_view message) {
    const std::string& log = CGlobalInfo::getInstance().gs_strTempLogURL();
    if (log.empty()) return;
    CLogReportManager::getInstance().send(
        {.url = log + "/addTempLog?msg=" + CUtilFunctions::encodeURIComponent(message)});
}

}  // namespace marovell
