#include "shell/CJovView.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/CUtilFunctions.h"
#include "core/Constants.h"
#include "core/SFacadeMessage.h"
#include "dialogs/CAlertDialog.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "session/CJovProxy.h"
#include "session/CLogInModel.h"
#include "shell/CPlayerPlate.h"
#include "ui/loading/CLoadingView.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

// A switch of the options dialog, which is on until the player uses it.
bool isOn(std::string_view option) {
    const std::string choice = CGlobalInfo::getInstance().getCookietoString(option);
    return choice.empty() || choice == "true";
}

void signIn() {
    CApplicationFacade::getInstance().retrieveProxy<CJovProxy>(CJovProxy::NAME)->gs_oLoginModel()->GLSConnect();
}

}  // namespace

void CJovView::Init() {
    sendNotification(SFacadeMessage::TESSARO_LOADING);
    CGlobalInfo::getInstance().gs_bOptionEmoticonAndChat(isOn("emoticon_and_chat"));
}

void CJovView::showLoading() {
    m_oLoading =
        std::make_shared<CLoadingView>(SLoadingShell{.background = loadingPicture, .GLSConnect = {*this, signIn}});
    m_oLoading->initialFileLoad();
    CApplicationFacade::getInstance().gs_oLoadingLayer()->add(m_oLoading);

    Sound& sound = World::current().platform().sound;
    sound.effectsOn(isOn("effectMusic"));
    sound.musicOn(isOn("effectBgm"));
    sound.playEffect("bgm_loading");
}

void CJovView::showHomeLoading(const std::string& group, Task listener, bool autoClosePass) {
    m_oLoading->showDataload(group, std::move(listener), "FileLoading ", autoClosePass);
}

void CJovView::showReloadLoading() {
    m_oLoading->showReloadData();
}

void CJovView::hideLoading() {
    m_oLoading->HideLoading();
}

void CJovView::showDataLoading(std::string_view text) {
    m_oLoading->setDataLoadingDisplay(text);
}

void CJovView::ShowHome() {
    m_player = std::make_shared<CPlayerPlate>();
    m_player->x((Constants::STAGE_WIDTH - m_player->width()) / 2);
    m_player->y(632);
    m_oLoading->replaceBar(m_player);
}

void CJovView::showPlayer() {
    if (m_player) m_player->refresh();
}

void CJovView::showAlretDialog(const SAlertInfo* alert) {
    if (!m_oAlertDialogView) {
        m_oAlertCanvasBg = CUtilFunctions::DefaultOverlayFactory(0.5);
        m_oAlertCanvasBg->width(Constants::STAGE_WIDTH);
        m_oAlertCanvasBg->height(Constants::STAGE_HEIGHT);
        m_oAlertDialogView = std::make_shared<CAlertDialog>(Task(*this, [this] { onAlertClose(); }));
    }
    m_oAlertDialogView->setAlert(alert);
    Container& layer = *CApplicationFacade::getInstance().gs_oAlertLayer();
    layer.add(m_oAlertCanvasBg);
    layer.add(m_oAlertDialogView);
    CDialogManager::centerPopUp(*m_oAlertDialogView);
}

void CJovView::onAlertClose() {
    m_oAlertCanvasBg->removeFromParent();
}

}  // namespace marovell
