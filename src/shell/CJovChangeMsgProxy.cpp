/*
 * Maps the type of a change message to its effect: the end of loading leads to the home screen, a
 * changed player record to a refresh through the mediator, and other types are ignored.
 */
#include "shell/CJovChangeMsgProxy.h"

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "shell/CJovMediator.h"

namespace marovell {

void CJovChangeMsgProxy::ChangeStage(const Notification& notification) {
    if (notification.type() == SFacadeMessage::MAIN_LOADINGTOHOME) {
        sendNotification(SFacadeMessage::TESSARO_HOME);
    } else if (notification.type() == SFacadeMessage::MAIN_MYINFOUPDATE_USING_GLOBALINFO) {
        // Null before the mediator is registered and after the sign-out; the update is then
        // dropped.
        auto* const shell = CApplicationFacade::getInstance().retrieveMediator<CJovMediator>(CJovMediator::NAME);
        if (shell) shell->setMyInfoByGlobalInfo();
    }
}

}  // namespace marovell
