#include "shell/CSetUserLocationCommand.h"

#include "core/CGlobalInfo.h"
#include "state/bodies/SUserLocation.h"

namespace marovell {

void CSetUserLocationCommand::execute(const Notification& notification) {
    CGlobalInfo::getInstance().gs_strCurrentStage(notification.body<SUserLocation>().stage);
}

}  // namespace marovell
