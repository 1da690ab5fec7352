// The home screen with its top bar, and the ways there.

#include "core/CGlobalInfo.h"
#include "core/SFileURLDefine.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CAssetManager.h"
#include "session/CJovModel.h"
#include "session/CLobbyProxy.h"
#include "shell/CPlayerPlate.h"
#include "shell/Rejoin.h"
#include "shell/TableRoad.h"
#include "shell/routes/Route.h"
#include "startup/social/CFBAPI.h"
#include "state/CChannelListManager.h"
#include "ui/loading/CLoadingView.h"
#include "ui/money/CMoneyParticle.h"

namespace marovell {
namespace {

constexpr double musicVolume = 0.2;

void showScreens(CJovView& view) {
    if (view.find<CPlayerPlate>()) CFBAPI::getInstance()->onGameAppEventCustomEvent("GamePlay");
    view.show<CPlayerPlate>(view.loadingPicture).visible(true);
}

void hideHome(CJovView& view, const Notification& loading) {
    CPlayerPlate* const plate = view.find<CPlayerPlate>();
    if (plate && loading.body()) plate->visible(false);
}

void showPlayer(CJovView& view) {
    if (CPlayerPlate* const plate = view.find<CPlayerPlate>()) plate->refresh();
}

// Unless a table that could not be entered is tried again at once.
void ShowHome(CJovView& view) {
    CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId.clear();
    if (view.get<Rejoin>().restarts()) return;
    CMoneyParticle::getInstance().createCommonMoney();
    CMoneyParticle::getInstance().addParticle();
    World::current().platform().sound.playMusic("bgm_lobby", musicVolume);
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
    CJovModel::current()->OnGetItemInfoListReq({view, tell});
}

void comeFromSignIn(CJovView& view) {
    SetGameCommonData();
    CLobbyProxy::find()->MakeChannelList();
    sendTicketList(view);
    ShowHome(view);
}

void comeFromTable(CJovView& view) {
    if (CGlobalInfo::getInstance().gs_nCurrentRoundTicket() > 0) return view.get<TableRoad>().startNextTournament();
    sendTicketList(view);
    ShowHome(view);
}

}  // namespace

Routes homeRoutes() {
    return {
        {SFacadeMessage::TESSARO_HOME, comeFromSignIn},
        {SFacadeMessage::TYPE_EVENT_HOMESHOW, comeFromTable},
        {SFacadeMessage::TESSARO_LOADING, hideHome},
        {SFacadeMessage::MAIN_MYINFOUPDATE_USING_GLOBALINFO, showPlayer},
        {ShellMessage::MONEY_CHANGED, showPlayer},
        {ShellMessage::SIGNING_OUT, [] { CMoneyParticle::getInstance().dispose(); }},
    };
}

}  // namespace marovell
