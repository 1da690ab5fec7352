#include "table/dialogs/CReloadingDlg.h"

#include "core/CGlobalInfo.h"
#include "core/Constants.h"
#include "core/SFacadeMessage.h"
#include "display/Quad.h"
#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"
#include "table/CBlackjackView.h"

namespace marovell {

CReloadingDlg::CReloadingDlg(CBlackjackView& view)
    : TableDialog(view, "reloadingDlg"),
      m_oOKBtn(inPanel<Button>("ok")),
      m_oLoadingIconEffect(props::addLoop(*inPanel<Container>("oLoadingIcon"), "connect_reloading")) {
    const auto backdrop = std::make_shared<Quad>(Constants::STAGE_WIDTH, Constants::STAGE_HEIGHT, 0);
    backdrop->alpha(0.9);
    props::place(*backdrop, m_oPanel->fromStage({}));
    m_oPanel->add(backdrop, 0);
    onTap(*m_oOKBtn, [this] { onOk(); });
    m_patience.onTick = {*this, [this] { model().OnClientExitRoom(); }};
}

void CReloadingDlg::ShowReloading() {
    if (IsOpen() && m_oOKBtn->visible()) return;
    show(false);
    if (!isRoundTournament()) m_patience.start();
    CGlobalInfo::getInstance().gs_bReloadInGameResource(true);
}

void CReloadingDlg::ShowSorryDlg(Task onOk) {
    m_fCallBack = std::move(onOk);
    m_patience.reset();
    show(true);
}

void CReloadingDlg::show(bool isSorry) {
    constexpr int droppedOut = 1588, welcomeBack = 274;
    inPanel<TextField>("oBodyTxt")->text(localized(isSorry ? droppedOut : welcomeBack));
    inPanel("Txt_Sorry")->visible(isSorry);
    inPanel("Txt_Reloading")->visible(!isSorry);
    m_oOKBtn->visible(isSorry);
    m_oOKBtn->touchable(true);
    showLoop(*m_oLoadingIconEffect, !isSorry);
    m_view.add(m_oPanel);
    m_oPanel->visible(true);
    CGlobalInfo::getInstance().gs_bReloadingDlgOpen(true);
}

void CReloadingDlg::onOk() {
    m_oOKBtn->touchable(false);
    if (m_fCallBack) return m_fCallBack();
    sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, false);
}

void CReloadingDlg::HideReloading() {
    if (IsOpen() && !m_oOKBtn->visible()) Hide();
}

void CReloadingDlg::Hide() {
    m_patience.reset();
    showLoop(*m_oLoadingIconEffect, false);
    close();
    CGlobalInfo::getInstance().gs_bReloadingDlgOpen(false);
    m_fCallBack = {};
}

}  // namespace marovell
