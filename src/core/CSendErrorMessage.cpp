#include "core/CSendErrorMessage.h"

#include "core/CGlobalInfo.h"
#include "core/CUtilFunctions.h"
#include "platform/network/HttpLoaders.h"

namespace marovell {

void CSendErrorMessage::Send(std::string_view message) {
    const std::string& log = CGlobalInfo::getInstance().gs_strTempLogURL();
    if (log.empty()) return;
    HttpLoaders::getInstance().load({.url = log + "/addTempLog?msg=" + CUtilFunctions::encodeURIComponent(message)});
}

}  // namespace marovell
