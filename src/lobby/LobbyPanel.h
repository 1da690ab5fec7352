#pragma once

#include <optional>

#include "lobby/CGamePlayManager.h"
#include "mvc/Notifier.h"
#include "platform/Loop.h"
#include "state/bodies/SLobbyData.h"
#include "widgets/LayoutView.h"

namespace marovell {

// What the panels that lie over the home screen have in common: the channels that they offer, the way to a table, and
// the buttons "close", "rules", "top100" and "store" of their layouts.
class LobbyPanel : public LayoutView, protected Notifier {
public:
    CGamePlayManager& games() { return m_oGamePlayManager; }

    void clear() { m_oChannelData.reset(); }

protected:
    explicit LobbyPanel(const std::string& layout);

    virtual void onClose();  // asks the shell to forget and to hide the panel
    void OnBottomBtnScaleMove(Duration delay = {});
    void showTop100(int type);
    void showStore(int tab);

    std::optional<SLobbyData> m_oChannelData;

private:
    CGamePlayManager m_oGamePlayManager;
};

}  // namespace marovell
