/*
 * Runs a panel of three cabinets, each tied to one of the three channel codes in the lobby data.
 * SetChannelData must come first: it stores the codes that the star and the joining buttons look
 * up, and then starts the entrance. A join that passes the buy-in check starts the game and stores
 * the share choice, which closing does as well.
 */
#include "lobby/CSpinAndGoLobbyView.h"

#include "core/SFacadeMessage.h"
#include "lobby/Entrances.h"
#include "state/CChannelListManager.h"
#include "state/bodies/STop100Request.h"
#include "state/bodies/StoreTab.h"
#include "widgets/Affording.h"
#include "widgets/CSpinAndGoCityView.h"
#include "widgets/ShareBox.h"

namespace marovell {

CSpinAndGoLobbyView::CSpinAndGoLobbyView()
    : LobbyPanel("spinandgolobbydata"),
      m_share(ShareBox::in(*this, "share", SDefine::FEED_COOKIE_SPIN_START)),
      m_tile(std::make_shared<CSpinAndGoCityView>()) {
    for (int cabinet = 1; cabinet <= cabinets; ++cabinet) {
        const std::string number = std::to_string(cabinet);
        write("prizeCaption" + number, prizeCaption(1));
        onTap("join" + number, [this, cabinet] { onRoundGameStart(cabinet); });
    }
    onTap("rules", [this] { sendNotification(SFacadeMessage::DIALOG_SHOW_SPINANDGORULE); });
    onTap("top100", [this] { showTop100(STop100Request::TYPE_SPIN); });
    onTap("store", [this] { showStore(StoreTab::TAB_TYPE_MONEY); });
    get<Container>("city").add(m_tile);
    loop("sky", "lobbyfireworks");
    loop("arrow", "tutorialarrowdown");
}

void CSpinAndGoLobbyView::SetChannelData(const SLobbyData& data) {
    m_oChannelData = data;
    startAnimation();
    m_share->refresh();
    showStar();
    show("arrow", isBeginner());
    replayLoops();
    m_tile->replayLoops();
}

void CSpinAndGoLobbyView::startAnimation() {
    constexpr double farLeft = -488;
    slideIn(get("cabinets"), farLeft);
    // The buttons wait for the cabinets: with these 300 ms on top of their own delays, "rules"
    // starts after 600 ms and "store" after 1000.
    OnBottomBtnScaleMove(entranceTime);
}

int CSpinAndGoLobbyView::channelOf(int cabinet) const {
    // Needs channel data, and a cabinet from 1 to 3.
    const int channels[] = {m_oChannelData->iChannelCode, m_oChannelData->iChannelCode2, m_oChannelData->iChannelCode3};
    return channels[cabinet - 1];
}

void CSpinAndGoLobbyView::showStar() {
    // Searches from the dearest down and stops at the first recommended channel. If 3 isn't
    // recommended but 2 is, 2 gets the star; if none is, 1 does.
    int recommended = cabinets;
    while (recommended > 1 && !CChannelListManager::GetRecommendChannel(channelOf(recommended))) --recommended;
    for (int cabinet = 1; cabinet <= cabinets; ++cabinet) {
        show("star" + std::to_string(cabinet), cabinet == recommended);
    }
}

void CSpinAndGoLobbyView::onRoundGameStart(int cabinet) {
    // After clear() there are no codes to look up, so a tap does nothing.
    if (!m_oChannelData) return;
    const int channel = channelOf(cabinet);
    if (!affordsOrShops(CChannelListManager::gs_oHashChannelInfo().at(channel).obuyinMoney)) return;
    games().OnGameStart(channel);
    m_share->store();
}

void CSpinAndGoLobbyView::onClose() {
    LobbyPanel::onClose();
    m_share->store();
}

}  // namespace marovell
