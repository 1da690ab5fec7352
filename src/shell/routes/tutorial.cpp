// The hostess, who shows a new player round.

#include "session/CJovModel.h"
#include "shell/routes/Route.h"
#include "state/bodies/STutorialReport.h"

namespace marovell {

Routes tutorialRoutes() {
    return {
        {SFacadeMessage::TYPE_EVENT_TUTORIAL_COMPLETE,
         [](const STutorialReport& report) {
             CJovModel::current()->sendStartUserTutorialInfoReq(report.type, report.msg);
         }},
    };
}

}  // namespace marovell
