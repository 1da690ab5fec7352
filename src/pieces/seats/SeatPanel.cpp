#include "pieces/seats/SeatPanel.h"

#include "core/CApplicationFacade.h"
#include "core/CCollectionManager.h"
#include "core/CGlobalInfo.h"
#include "core/CUtilFunctions.h"
#include "core/SFacadeMessage.h"
#include "pieces/Props.h"
#include "resources/language/CLanguageContnesManager.h"
#include "startup/social/CFBAPI.h"
#include "state/CChannelListManager.h"
#include "state/bodies/SUserProfileRequest.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

namespace {

constexpr Duration panelFade = 100ms;
constexpr double pictureSize = 97;
constexpr int winsOfPendant = 5, slowPing = 700;

const std::map<std::uint32_t, std::string> commandMarks{
    {SBlackjackDefine::BET_SURRENDER, "BlackJack_Table_Status_Surrender"},
    {SBlackjackDefine::BET_HIT, "BlackJack_Table_Status_Hit"},
    {SBlackjackDefine::BET_STAND, "BlackJack_Table_Status_Stand"},
    {SBlackjackDefine::BET_DOUBLEDOWN, "BlackJack_Table_Status_Double"},
    {SBlackjackDefine::BET_SPLIT, "BlackJack_Table_Status_Split"},
};
const std::map<int, std::string> leagueFrames{{5, "Seat_Frame_Star"}, {6, "Seat_Frame_Legend"}};

template <class Kind>
std::shared_ptr<Kind> elementOf(const Seat& seat, const std::string& id) {
    return seat.table().view().gs_oGUIManager().getDisplayObject<Kind>(id + std::to_string(seat.gs_uiSeatId()));
}

}  // namespace

SeatPanel::SeatPanel(const Seat* seat)
    : m_seat(*seat),
      m_oUserInfoUI(elementOf<Container>(*seat, "userinfo")),
      m_oJoinBtn(elementOf<Button>(*seat, "joinbtn")) {
    for (const auto& child : m_oUserInfoUI->children()) child->touchable(child == element("blackjack_profile_bg"));
    for (const char* mark : {"ready_mark", "betcommand"}) element(mark)->visible(false);
    element("oRankContainer")->visible(false);
    setExitonHold(false);
    m_oUserInfoUI->visible(false);

    m_oJoinBtn->visible(!TablePieces::isTournament());
    m_oJoinBtn->clickSound(false);
    m_oJoinBtn->triggered().add({m_listening.owner(), [this](Button&) { join(); }});
    const auto onPicture = [this](const TouchEvent& touch) {
        if (touch.phase == TouchPhase::ended) openProfile();
    };
    element("blackjack_profile_bg")->touched().add({m_listening.owner(), onPicture});
}

void SeatPanel::showPlayer(const SPlayerInfo& player) {
    setExitonHold(false);
    showFrame(player.gs_uiLeagueGroup);
    showPicture(player);
    props::show(*element<Image>("icon_Network"),
                player.gs_iNetworkPing > slowPing ? "icon_Network_1" : "icon_Network_3");
    element<TextField>("name_txt")->text(CUtilFunctions::GetParseName(player.gs_strName));

    const auto& channels = CChannelListManager::getInstance();
    const auto pendant = element<Container>("oPendant");
    pendant->removeAll();
    if (TablePieces::isTournament() && !channels.isSpinAndGoChosen() && player.gs_nRoundWinCnt >= winsOfPendant) {
        props::addImage(*pendant, CCollectionManager::getPendantImgName(CCollectionManager::TYPE_INGAMEIMG,
                                                                        channels.gs_iNowChannelCode()));
    }

    m_fade.end();
    m_oJoinBtn->visible(false);
    m_oUserInfoUI->visible(true);
    m_oUserInfoUI->alpha(m_seat.table().IsPlaying() ? 1 : 0);
    m_fade.tween(*m_oUserInfoUI, panelFade).alpha(1);
}

void SeatPanel::showFrame(int leagueGroup) {
    const auto league = leagueFrames.find(leagueGroup);
    const bool isPlain = league == leagueFrames.end();
    element("BlackJack_User_photo")->visible(isPlain && !m_seat.isMine());
    element("BlackJack_User_Photo_Me")->visible(isPlain && m_seat.isMine());
    const auto frame = element<Container>("oLeagueFrame");
    frame->removeAll();
    if (!isPlain) props::addImage(*frame, league->second);
}

void SeatPanel::showPicture(const SPlayerInfo& player) {
    showPicture(*element<Container>("blackjack_profile_bg"), player);
}

void SeatPanel::showPicture(Container& holder, const SPlayerInfo& player) {
    props::disposeChildren(holder);
    if (ICFBAPI* network = CFBAPI::getInstance()) {
        holder.add(network->getPicSquareByAccountSite(nullptr, player.gs_strFBId, int(player.gs_uiAccountSite),
                                                      pictureSize, pictureSize, player.gs_iAvatarId));
    }
}

void SeatPanel::hidePlayer() {
    m_fade.end();
    m_oUserInfoUI->visible(false);
    m_oUserInfoUI->alpha(1);
    element<TextField>("name_txt")->text("");
    JoinBtnShow();
}

void SeatPanel::UserInfoShow() {
    if (!m_seat.gs_bSitDownFlag()) return;
    m_fade.end();
    m_oUserInfoUI->visible(true);
    m_oUserInfoUI->alpha(1);
    m_oJoinBtn->visible(false);
}

void SeatPanel::UserInfoHide(bool force) {
    if (m_seat.gs_bSitDownFlag() && !force) return;
    m_fade.tween(*m_oUserInfoUI, panelFade).alpha(0);
    m_fade.tween(*m_oJoinBtn, panelFade).alpha(0).onEnd(m_fade.bind([this] { UserInfoHideEnd(); }));
}

void SeatPanel::SetEmptySit() {
    m_oJoinBtn->visible(false);
    m_oUserInfoUI->visible(false);
}

void SeatPanel::JoinBtnShow() {
    const auto me = m_seat.table().model().gs_myUserinfo();
    const bool exists = m_seat.gs_uiSeatId() <= CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer();
    if (!exists || m_seat.gs_bSitDownFlag() || !me || me->gs_bIsPlayer || TablePieces::isTournament()) return;
    m_fade.end();
    m_oJoinBtn->visible(true);
    m_oJoinBtn->alpha(1);
}

void SeatPanel::SetSitButton(bool enabled) {
    if (!TablePieces::isTournament()) m_oJoinBtn->enabled(enabled);
}

void SeatPanel::ChangeLanguage(std::string_view language) {
    CLanguageContnesManager::getInstance().ChangeLang_SimpleButton(*m_oJoinBtn, language, "gamecommon_player_joinbtn");
}

void SeatPanel::join() {
    props::play("fx_sitdown");
    CBlackjackModel& model = m_seat.table().model();
    if (model.IsCheckChairSitDown(m_seat.gs_uiSeatId())) model.sendSitDown(m_seat.gs_uiSeatId());
}

void SeatPanel::openProfile() {
    const auto player = m_seat.table().model().getPlayer(int(m_seat.gs_uiSeatId()));
    if (!player) return;
    SUserProfileRequest request{.uid = player->gs_strPlayerID, .avataid = player->gs_iAvatarId};
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_USER_PROFILE, request);
}

void SeatPanel::SetBetCommandMark(std::uint32_t button) {
    const auto found = commandMarks.find(button);
    const auto mark = element<Image>("betcommand");
    mark->visible(found != commandMarks.end());
    if (mark->visible()) props::show(*mark, found->second);
}

void SeatPanel::onRoundTMCurrentRank(int rank) {
    constexpr std::array places{"1st", "2nd", "3rd", "4th", "5th"};
    if (rank < 1 || rank > std::ssize(places)) rank = 1;
    const bool isOfThree = CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer() == SBlackjackDefine::TABLE_3;
    const auto icon = element<Image>("oRankContainer");
    props::show(*icon, std::string("BlackJack_RankIcon_") + places[std::size_t(rank - 1)] +
                           (isOfThree && (rank == 2 || rank == 3) ? "_2" : ""));
    icon->visible(TablePieces::isTournament());
}

void SeatPanel::setExitonHold(bool show) {
    for (const char* part : {"exit_back", "exit_txt"}) element(part)->visible(show);
}

}  // namespace marovell
