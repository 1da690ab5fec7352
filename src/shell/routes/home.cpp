// The home screen with its top bar, and the ways there.

#include "core/CGlobalInfo.h"
#include "core/GameSound.h"
#include "core/SFileURLDefine.h"
#include "core/ShownChips.h"
#include "home/CHomeView.h"
#include "home/CTopUIView.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CAssetManager.h"
#include "session/CJovModel.h"
#include "session/proxies/CLobbyProxy.h"
#include "shell/Rejoin.h"
#include "shell/TableRoad.h"
#include "shell/routes/Route.h"
#include "startup/social/CFBAPI.h"
#include "state/CChannelListManager.h"
#include "state/bodies/SMissionNotice.h"
#include "ui/loading/CLoadingView.h"
#include "ui/money/CMoneyParticle.h"

namespace marovell {
namespace {

// A route that is followed once there is a top bar.
template <class Action>
Route toTopBar(std::string_view notification, Action action) {
    const auto ifThere = [action](CJovView& view) {
        if (CTopUIView* const bar = view.gs_oTopView()) action(*bar);
    };
    return {notification, ifThere};
}

void showScreens(CJovView& view) {
    const bool isBack = view.gs_oHome();
    CHomeView& home = view.show<CHomeView>();
    CTopUIView& bar = view.show<CTopUIView>();
    home.visible(true);
    home.onRefresh();
    bar.visible(true);
    if (!isBack) return;
    CFBAPI::getInstance()->onGameAppEventCustomEvent("GamePlay");
    home.onRePlayCityMotion(true);
    home.onlockMove(false);
    bar.MoveBottomMenu(true);
    bar.menu().onTimer();
    bar.Show();
    bar.OnRefreshAnimation();
}

void hideHome(CJovView& view, const Notification& loading) {
    if (!loading.body()) return;
    if (CHomeView* const home = view.gs_oHome()) home->visible(false);
    if (CTopUIView* const bar = view.gs_oTopView()) bar->visible(false);
}

void setMoneyRefresh(CTopUIView& bar) {
    bar.setTotalMoney(CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney);
}

void onSecondPassed(CTopUIView& bar) {
    bar.menu().onTimer();
    ShownChips::getInstance().settleDoubt();
}

void setLevelRefresh(CJovView& view) {
    if (CTopUIView* const bar = view.gs_oTopView()) bar->setLevel();
    if (CHomeView* const home = view.gs_oHome()) home->onRefresh();
}

void setMyInfoByGlobalInfo(CJovView& view) {
    if (CTopUIView* const bar = view.gs_oTopView()) setMoneyRefresh(*bar);
    setLevelRefresh(view);
}

void OnRefreshTicketCount(CTopUIView& bar) {
    bar.menu().refreshTicketNum();
}

void tellOfMission(CJovView& view, const SMissionNotice& notice) {
    if (CTopUIView* const bar = view.gs_oTopView()) bar->setMission(notice);
}

void goToLobbyOfTicket(CJovView& view, int lobby) {
    CHomeView* const home = view.gs_oHome();
    if (!home) return;
    home->onEnterGame(std::to_string(lobby));
    home->onTicketOnMoveCity(lobby);
}

void playLobbyMusic() {
    World::current().platform().sound.stop("bgm_loading");
    if (CGlobalInfo::getInstance().gs_bSlowNetworkCountry()) return World::current().platform().sound.stopAll();
    GameSound::playMusic("bgm_lobby");
}

// The home screen stays away when a table that could not be entered is tried again at once.
void ShowHome(CJovView& view) {
    CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId.clear();
    if (view.get<Rejoin>().restarts()) return;
    playLobbyMusic();
    CMoneyParticle::getInstance().createCommonMoney();
    CMoneyParticle::getInstance().addParticle();
    CLoadingView& loading = *view.find<CLoadingView>();
    loading.HideLoading();
    loading.DeleteEffect();
    showScreens(view);
    view.sendNotification(ShellMessage::HOME_SHOWN);
}

void SetGameCommonData() {
    const XmlPtr data = CAssetManager::getInstance().getXml(std::string(SFileURLDefine::COMMON_DATA_XML));
    if (!data) return;
    CChannelListManager& channels = CChannelListManager::getInstance();
    for (const pugi::xml_node& group : data->document_element().children("group")) {
        if (std::string_view(group.first_attribute().value()) != "recommendchannel") continue;
        channels.clearRecommendList();
        for (const pugi::xml_node& game : group.children("game")) {
            for (const pugi::xml_node& channel : game.children()) {
                channels.addRecommendChannelInfo({game.attribute("id").value(), channel.attribute("id").as_int(),
                                                  channel.attribute("min").value(), channel.attribute("max").value()});
            }
        }
    }
}

void sendTicketList(CJovView& view) {
    const auto tell = [&view] { view.sendNotification(ShellMessage::TICKETS_RECEIVED); };
    CJovModel::current()->OnGetItemInfoListReq(Awaited<void()>::inPassing(view, tell));
}

void comeFromSignIn(CJovView& view) {
    SetGameCommonData();
    CLobbyProxy::find()->MakeChannelList();
    ShowHome(view);
    sendTicketList(view);
}

void comeFromTable(CJovView& view) {
    if (CGlobalInfo::getInstance().gs_nCurrentRoundTicket() > 0) return view.get<TableRoad>().startNextTournament();
    ShowHome(view);
    sendTicketList(view);
}

}  // namespace

Routes homeRoutes() {
    return {
        {SFacadeMessage::TESSARO_HOME, comeFromSignIn},
        {SFacadeMessage::TYPE_EVENT_HOMESHOW, comeFromTable},
        {SFacadeMessage::TESSARO_LOADING, hideHome},
        {SFacadeMessage::TICKET_SHOW_LOBBY, goToLobbyOfTicket},
        {SFacadeMessage::TYPE_EVENT_LOBBY_MISSIONACHIEVE, tellOfMission},
        {SFacadeMessage::MAIN_MYINFOUPDATE_USING_GLOBALINFO, setMyInfoByGlobalInfo},
        toTopBar(ShellMessage::MONEY_CHANGED, setMoneyRefresh),
        toTopBar(ShellMessage::SECOND_PASSED, onSecondPassed),
        toTopBar(SFacadeMessage::TYPE_EVENT_AVATARCHANGE, [](CTopUIView& bar) { bar.refreshPhoto(); }),
        toTopBar(SFacadeMessage::TYPE_EVENT_OFFER_ICON_CHANGE, [](CTopUIView& bar) { bar.ChangeEventPackageIcon(); }),
        toTopBar(SFacadeMessage::TYPE_EVENT_REFRESH_TICKETCOUNT, OnRefreshTicketCount),
        toTopBar(SFacadeMessage::MAIN_REFRESH_APPREQUEST_COUNT_IN_GNB,
                 [](CTopUIView& bar) { bar.menu().refreshInboxNum(); }),
        toTopBar(SFacadeMessage::TYPE_EVENT_TUTORIAL_SHOW_EVENT_BANNER,
                 [](CTopUIView& bar) { bar.menu().ShowEventBanner(true); }),
        {ShellMessage::SIGNING_OUT, [] { CMoneyParticle::getInstance().dispose(); }},
    };
}

}  // namespace marovell
