#include "home/MissionBanner.h"

#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "state/bodies/SMissionNotice.h"

namespace marovell {

MissionBanner::MissionBanner() : LayoutView("missionbanner") {
    loop("complete", "popupbottomcompletedanireEffect");
    loop("inProgress", "popupbottominprogressanireEffect");
    m_oMissionTimer.onTick = {*this, [this] { visible(false); }};
    touchable(false);
    visible(false);
}

void MissionBanner::tell(const SMissionNotice& notice, bool isMenuSeen) {
    const bool isComplete = notice.type == SMissionNotice::TYPE_COMPLETE;
    show("complete", isComplete);
    show("inProgress", !isComplete);
    write("message", notice.msg);
    replayLoops();
    World::current().platform().sound.playEffect(isComplete ? "fx_levelup_mission" : "fx_auto_popup");
    m_oMissionTimer.reset();
    m_oMissionTimer.start();
    const bool isMenuFree = isMenuSeen && !isComplete;  // a completed mission opens a popup over it
    y(isMenuFree ? m_oGUI.getChildInfo("aboveMenu")->nY : 0);
    visible(true);
}

}  // namespace marovell
