// The hostess, who shows a new player round.

#include "home/CHomeView.h"
#include "home/CTopUIView.h"
#include "lobby/CLobbyView.h"
#include "resources/loading/CGameResourceManager.h"
#include "session/CJovModel.h"
#include "shell/routes/Route.h"
#include "state/TutorialStatus.h"
#include "state/bodies/STutorialReport.h"
#include "tutorial/TutorialView.h"

namespace marovell {
namespace {

void OnChangeTutorialStep(CJovView& view, const Notification& sent) {
    const auto show = [&view, step = sent.body<int>(), city = sent.type()] {
        if (CHomeView* const home = view.gs_oHome()) view.get<TutorialView>(*home).OnShow(step, city);
    };
    CGameResourceManager::GetInstance().LoadGroup("tutorialpopup", {view, show});
}

void onStartTutorial(CJovView& view) {
    if (!view.gs_oTutorialView()) return;
    view.gs_oTopView()->onTutorialStart();
    view.gs_oHome()->onTutorialStart();
}

void onEndTutorial(CJovView& view) {
    if (!view.gs_oTutorialView()) return;
    view.gs_oTopView()->onTutorialEnd();
    view.gs_oHome()->onTutorialEnd();
    if (CLobbyView* const lobby = view.find<CLobbyView>()) {
        lobby->OnGuideEnd();
        lobby->OnTutorialEnd();
    }
}

void reportTutorial(const STutorialReport& report) {
    CJovModel::current()->sendStartUserTutorialInfoReq(report.type, report.msg);
}

// For whoever comes home before he has sat at the tutorial's table it is over. The next sign-in offers it again.
void welcomeBack(CJovView& view) {
    TutorialView* const tutorial = view.gs_oTutorialView();
    if (!tutorial) return;
    if (tutorialStatus() != CTutorialInfoManager::TUTORIAL_STATUS_PROGRESS) return tutorial->ShowRewardPopup();
    onEndTutorial(view);
    tutorialStatus(CTutorialInfoManager::TUTORIAL_STATUS_COMPLETE);
    view.release<TutorialView>();
}

}  // namespace

Routes tutorialRoutes() {
    return {
        {SFacadeMessage::TYPE_EVENT_TUTORIAL_LOBBY_STEP, OnChangeTutorialStep},
        {SFacadeMessage::TYPE_EVENT_TUTORIAL_LOBBY_START, onStartTutorial},
        {SFacadeMessage::TYPE_EVENT_TUTORIAL_LOBBY_END, onEndTutorial},
        {SFacadeMessage::TYPE_EVENT_TUTORIAL_COMPLETE, reportTutorial},
        {ShellMessage::HOME_SHOWN, welcomeBack},
        {ShellMessage::SIGNING_OUT, [](CJovView& view) { view.release<TutorialView>(); }},
    };
}

}  // namespace marovell
