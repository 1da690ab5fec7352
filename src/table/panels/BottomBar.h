#pragma once

#include "pieces/TableContext.h"
#include "platform/Timer.h"
#include "table/TablePart.h"

namespace marovell {

// The line of text at the bottom of the table: a notice that stays, or the progress of a mission for two seconds. In a
// tournament it lies above all dialogs.
class BottomBar : public TablePart {
public:
    explicit BottomBar(CBlackjackView& view);

    void OnBottomEventBar(TableNotice notice);

    void setMission(bool isComplete, const std::string& text, Task afterwards);
    void clearMission();  // and whatever else it shows

private:
    void endMission();
    void show(const std::string& text);
    void onDispose() override;

    std::shared_ptr<Container> m_oMissionContainer;
    std::shared_ptr<TextField> m_oText;
    std::shared_ptr<CClipEffect> m_oMissionCompleteEffect, m_oMissionInprogressEffect;
    Task m_oMissionProcessCallback;
    Timer m_oMissionTimer{2s, 1};
};

}  // namespace marovell
