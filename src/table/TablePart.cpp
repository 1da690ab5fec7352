#include "table/TablePart.h"

#include "base/CDebug.h"
#include "core/GameSound.h"
#include "pieces/Props.h"
#include "state/CChannelListManager.h"
#include "table/CBlackjackView.h"

namespace marovell {

TablePart::TablePart(CBlackjackView& view) : m_view(view) {}

CBlackjackProxy& TablePart::proxy() const {
    return m_view.proxy();
}

TablePieces& TablePart::pieces() const {
    return m_view.pieces();
}

Point TablePart::placeOf(std::string_view id) const {
    const SControlInfo& place = *layout().getChildInfo(id);
    return {place.nX, place.nY};
}

const CGUIManager& TablePart::layout() const {
    return m_view.gs_oGUIManager();
}

bool TablePart::isRoundTournament() {
    return TablePieces::isTournament();
}

bool TablePart::isSpinAndGo() {
    return CChannelListManager::getInstance().isSpinAndGoChosen();
}

const SPlayerInfo& TablePart::me() const {
    static const SPlayerInfo nobody;
    const auto player = model().gs_myUserinfo();
    return player ? *player : nobody;
}

bool TablePart::isMe(std::string_view playerId) const {
    return pieces().IsMe(playerId);
}

CGamePlayer* TablePart::mySeat() const {
    return m_view.GetMyPlayerUI();
}

CGamePlayer* TablePart::seat(std::uint32_t seatId) const {
    if (seatId > MAX_BJPLYAERCOUNT) debug("ERROR", "the table has no seat ", seatId);
    return pieces().seat(seatId);
}

std::vector<CGamePlayer*> TablePart::allSeats() const {
    std::vector<CGamePlayer*> seats;
    for (const auto& each : pieces().gs_vGamePlayerUI()) seats.push_back(each.get());
    return seats;
}

std::vector<CGamePlayer*> TablePart::tableSeats() const {
    std::vector<CGamePlayer*> seats = allSeats();
    seats.resize(std::min(model().MAX_PLAYER(), MAX_BJPLYAERCOUNT));
    return seats;
}

void TablePart::playTableMusic() {
    props::play("fx_enter_room");
    GameSound::playMusic("bgm_ingame");
}

void TablePart::onTap(Button& button, std::function<void()> action) {
    button.triggered().add({*this, [action = std::move(action)](Button&) { action(); }});
}

void TablePart::onRelease(Node& node, std::function<void()> action) {
    const auto onTouch = [action = std::move(action)](const TouchEvent& touch) {
        if (touch.phase == TouchPhase::ended) action();
    };
    node.touched().add({*this, onTouch});
}

}  // namespace marovell
