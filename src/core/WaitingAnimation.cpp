#include "core/WaitingAnimation.h"

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"

namespace marovell {

void WaitingAnimation::start() {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_WAITINGMOVIECONTROL, nullptr,
                                                       SFacadeMessage::TYPE_WAITINGMOVIECONTROL_START);
}

void WaitingAnimation::stop() {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_WAITINGMOVIECONTROL, nullptr,
                                                       SFacadeMessage::TYPE_WAITINGMOVIECONTROL_STOP);
}

}  // namespace marovell
