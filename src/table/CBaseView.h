#pragma once

#include "ui/layout/CGUIManager.h"

namespace marovell {

// What the screen of any card game has: the layout that all their tables share.
class CBaseView : public Container {
public:
    const CGUIManager& gs_oCommonGUIManager() const { return m_oCommonGUIManager; }

protected:
    CGUIManager m_oCommonGUIManager;
};

}  // namespace marovell
