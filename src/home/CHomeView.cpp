#include "home/CHomeView.h"

#include "core/CGlobalInfo.h"
#include "core/EventManager.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "home/CGameElent.h"
#include "platform/Loop.h"
#include "startup/social/CFBAPI.h"
#include "state/CChannelListManager.h"
#include "state/CPaymentManager.h"
#include "state/TutorialStatus.h"
#include "state/bodies/SLobbyData.h"
#include "tutorial/TutorialStep.h"
#include "widgets/CFreeBetBnt.h"
#include "widgets/CSpinAndGoCityView.h"
#include "widgets/OpenControl.h"

namespace marovell {

namespace {

using Channel = CChannelListManager;

// The channels of the tournament lobbies, by the lobbies' numbers.
constexpr int lobbyChannels[][3] = {
    {Channel::ROUND_CHANNEL_SPINANDGO1, Channel::ROUND_CHANNEL_SPINANDGO2, Channel::ROUND_CHANNEL_SPINANDGO3},
    {Channel::ROUND_CHANNEL_RIO1, Channel::ROUND_CHANNEL_RIO2},
    {Channel::ROUND_CHANNEL_LASVEGAS1, Channel::ROUND_CHANNEL_LASVEGAS2},
    {Channel::ROUND_CHANNEL_SYDNEY1, Channel::ROUND_CHANNEL_SYDNEY2},
    {Channel::ROUND_CHANNEL_MACAU1, Channel::ROUND_CHANNEL_MACAU2},
};

bool hasMetTutorial() {
    using Tutorial = CTutorialInfoManager;
    return tutorialStatus() == Tutorial::TUTORIAL_STATUS_COMPLETE ||
           tutorialStatus() == Tutorial::TUTORIAL_STATUS_PROGRESS;
}

}  // namespace

CHomeView::CHomeView() : LayoutView("homeuidata"), m_row(get<Container>("oContainer")), m_motion(m_row.x()) {
    addTile("oFreeBetContain", std::make_shared<CFreeBetBnt>(Task{*this, [this] { onFreeBetEnterGame(); }}));
    addTile("spinAndGo", std::make_shared<CSpinAndGoCityView>(Task{*this, [this] { onEnterGame("0"); }}));
    addCities();
    recommendCity();
    onTap("oHomeLeftBtn", [this] { setMove(m_motion.current() - 1); });
    onTap("oHomeRightBtn", [this] { setMove(m_motion.current() + 1); });

    constexpr double softEdge = 8;
    Node& window = get("oRootContainer");
    window.name("cities");
    window.clip(Clip{get("window").bounds(), softEdge});
    window.touched().add(*this, &CHomeView::onRowTouch);
    World::current().loop().everyFrame({*this, [this](Duration) { onFrame(); }});
    setScale();
    CPaymentManager::getInstance().sendTicketShop(CFBAPI::getInstance()->gs_strAccessToken(), false);
}

CHomeView::~CHomeView() = default;

void CHomeView::addTile(std::string_view holder, std::shared_ptr<CityTile> tile) {
    tile->SetScale(CityTile::restingScale, CityTile::restingScale);
    get<Container>(holder).add(tile);
    m_tiles.push_back(std::move(tile));
}

void CHomeView::addCities() {
    for (const City& city : allCities) {
        const std::string index = std::to_string(m_vGameElent.size() + 1);
        m_vGameElent.push_back(std::make_unique<CGameElent>(city, m_oGUI.getDisplayObject<Container>("oList" + index),
                                                            Task{*this, [this, index] { onEnterGame(index); }}));
    }
}

void CHomeView::recommendCity() {
    const City* const recommended = recommendedCity();
    const int city = recommended ? int(recommended - allCities.data()) : 0;
    if (recommended) m_vGameElent[std::size_t(city)]->ShowStar();
    setMove(city);
}

void CHomeView::onEnterGame(const std::string& index, bool tutorialCheck) {
    const std::size_t lobby = std::stoul(index);
    if (lobby >= std::size(lobbyChannels)) return;
    const bool offersTutorial = lobby > 0 && tutorialCheck && !hasMetTutorial();
    if (offersTutorial || (lobby > 0 && !tutorialCheck)) forceMove(0);
    if (offersTutorial) {
        EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::OnClick_RTM));
        return sendNotification(SFacadeMessage::TYPE_EVENT_TUTORIAL_LOBBY_STEP, int{TutorialStep::STEP_RTM_START},
                                index);
    }
    const auto& channels = lobbyChannels[lobby];
    CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer(Channel::seatsOf(channels[0]));
    if (lobby > 0) Button::click();  // the tile has clicked already
    sendNotification(SLobbyState::LOBBY_VIEW_SHOW, SLobbyData{std::string(SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT),
                                                              channels[0], channels[1], channels[2]});
}

void CHomeView::onFreeBetEnterGame() {
    sendNotification(SLobbyState::LOBBY_VIEW_SHOW, SLobbyData{std::string(SDefine::GAMEID_BLACKJACK)});
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::OnClick_Freebet));
}

void CHomeView::onTicketOnMoveCity(int lobby) {
    setMove(std::max(lobby - 1, 0));
}

void CHomeView::onlockMove(bool lock) {
    show("places", !lock);
    if (lock) return;
    for (const char* arrow : {"oHomeLeftBtn", "oHomeRightBtn"}) openControl(get(arrow), true);
    onRePlayCityMotion();
}

void CHomeView::onRefresh() {
    for (const auto& city : m_vGameElent) city->onCheckLevel();
}

void CHomeView::onRePlayCityMotion(bool replay) {
    for (const auto& city : m_vGameElent) {
        if (city == m_vGameElent[std::size_t(m_motion.current())]) {
            city->OnActive();
            city->OnEffectStart();
            city->playEffect(replay);
        } else {
            city->OnDeActive();
            city->OnEffectEnd();
            city->stopEffect();
        }
    }
    if (!replay) return;
    for (const auto& tile : m_tiles) tile->replayLoops();
}

void CHomeView::tutorialMode(bool on) {
    m_bTutorialMode = on;
    for (const char* id : {"oFreeBetContain", "oHomeLeftBtn", "oHomeRightBtn"}) openControl(get(id), !on);
}

std::shared_ptr<Node> CHomeView::GetRTObject(std::string_view picture) const {
    const auto city = std::ranges::find(m_vGameElent, picture, &CGameElent::getTopLevel);
    return city == m_vGameElent.end() ? nullptr : (*city)->getSprite();
}

void CHomeView::onRowTouch(const TouchEvent& touch) {
    if (m_bTutorialMode) return;
    if (touch.phase == TouchPhase::began) return m_motion.grab(touch.place.x);
    if (touch.phase == TouchPhase::moved) return m_motion.drag(touch.place.x);
    m_motion.release();
    if (get("places").visible()) onRePlayCityMotion();
}

void CHomeView::onFrame() {
    m_motion.step();
    m_row.x(m_motion.x());
    if (m_bAutoScale) setScale();
}

void CHomeView::setMove(int city) {
    if (city < 0 || city >= RowMotion::cities) return;
    m_motion.glideTo(city);
    onRePlayCityMotion();
}

void CHomeView::forceMove(int city) {
    m_motion.jumpTo(city);
    m_row.x(m_motion.x());
    onRePlayCityMotion();
    setScale();
}

// The nearer a city is to the middle of the window, the larger, brighter and further forward it stands.
void CHomeView::setScale() {
    constexpr double middle = 997, reach = 180, least = 0.65, frontScale = 0.8, lightOfScale = 1.15, farAlpha = 0.3;
    double lights[RowMotion::cities] = {};
    std::optional<int> front;
    for (int place = 0; const auto& element : m_vGameElent) {
        Container& city = *element->getSprite();
        const double nearness = reach - std::abs(m_row.parent()->x() + m_row.x() + city.x() - middle);
        const double scale = least + std::max(nearness, 0.0) / 1000;
        city.scaleX(scale);
        city.scaleY(scale);
        city.y(element->gs_nPrevY() + (nearness > 0 ? nearness / 2 : 0.25));
        lights[place] = nearness > 0 ? lightOfScale * scale : least;
        if (!front && scale >= frontScale) front = place;
        ++place;
    }
    for (int place = 0; const auto& element : m_vGameElent) {
        const bool isFar = front && std::abs(place - *front) > 1;
        element->getSprite()->alpha(isFar ? farAlpha : lights[place]);
        ++place;
    }
    if (front) bringToFront(m_vGameElent[std::size_t(*front)]->getSprite());
}

// A city that the tutorial has borrowed stays where it is.
void CHomeView::bringToFront(const std::shared_ptr<Container>& city) {
    if (city->parent() == &m_row && m_row.children().back() != city) m_row.add(city);
}

}  // namespace marovell
