#include "ui/loading/CLoadingView.h"

#include "core/CCompositClassManager.h"
#include "core/CGlobalInfo.h"
#include "core/Constants.h"
#include "core/SDefine.h"
#include "display/Image.h"
#include "display/motion/StageClock.h"
#include "display/motion/Ticker.h"
#include "resources/download/IFileLoader.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CGameResourceManager.h"
#include "resources/text/LocalizedText.h"
#include "ui/loading/LoadingParts.h"

namespace marovell {

namespace {

constexpr const char* gameDataPrefix = "GameData Loading: ";
constexpr Point barPlace{331.5, 690};
constexpr double lowerOnWeb = 80;  // where the page goes on below the stage, for the strip of friends

std::string wordsAt(int percentage) {
    constexpr int cleaningHall = 2, placingDealers = 3, shufflingCards = 4;
    return localized(percentage < 30 ? cleaningHall : percentage <= 90 ? placingDealers : shufflingCards);
}

// It looks as on the sign-in screen.
std::shared_ptr<TextField> versionText(double bottom) {
    const std::string version = "Ver. " + CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strAppVersion;
    const auto text = std::make_shared<TextField>(120, 26, version, "nanumgothic", 16, white);
    text->alpha(0.75);
    text->horizontalAlign(HorizontalAlign::right);
    text->verticalAlign(VerticalAlign::top);
    text->x(Constants::STAGE_WIDTH - 130);
    text->y(bottom - 30);
    return text;
}

}  // namespace

CLoadingView::CLoadingView(SLoadingShell shell) : m_shell(std::move(shell)) {
    const bool isWeb = CGlobalInfo::getInstance().gs_bWeb();
    const double lower = isWeb ? lowerOnWeb : 0;
    const auto background =
        std::make_shared<Image>(isWeb ? CAssetManager::getInstance().getTexture("Loading_Web_BG") : m_shell.background);
    m_start->add(background);
    m_bar->x(barPlace.x);
    m_bar->y(barPlace.y + lower);
    m_start->add(m_bar);
    m_fireworks = loadingEffect("mainloadingreeffect");
    m_fireworks->y(lower);
    m_fireworks->OnPlayEffect();
    m_start->add(m_fireworks);
    m_start->add(versionText(isWeb ? background->height() : Constants::STAGE_HEIGHT));
    m_cover->add(versionText(Constants::STAGE_HEIGHT));
    add(m_start);
    add(m_cover);
    m_loader.loader_each_complete.add(*this, &CLoadingView::onFile);
    m_closing.onTick = {*this, [this] { close(); }};
}

void CLoadingView::initialFileLoad() {
    refreshDisplay();
    const auto& downloads = CCompositClassManager::getInterface().gs_oFileLoader();
    if (downloads && CGlobalInfo::getInstance().gs_bFileDownLoad()) return download(*downloads);
    loadList();
}

void CLoadingView::download(IFileLoader& downloads) {
    downloads.addMessageEventListener(CFileEvent::EVENT_EACH_COMPLETE, *this, &CLoadingView::onDownload);
    const auto goOn = [this, &downloads] {
        downloads.removeMessageEventListener(CFileEvent::EVENT_EACH_COMPLETE, *this, &CLoadingView::onDownload);
        m_bar->play();
        loadList();
    };
    downloads.StartLoad({*this, goOn});
}

void CLoadingView::onDownload() {
    const IFileLoader& downloads = *CCompositClassManager::getInterface().gs_oFileLoader();
    setProgress(downloads.gs_iCurrentFileNum(), downloads.gs_iTotalFileNum(), std::string(downloads.gs_strPreFix()));
}

void CLoadingView::loadList() {
    const auto loadGame = [this] {
        refreshDisplay();
        m_loader.StartHomeLoad("tessarro", {*this, [this] { signIn(); }});
    };
    m_loader.StartXMLLoad({*this, loadGame});
}

void CLoadingView::signIn() {
    m_shell.GLSConnect();
    for (const std::string& language : m_loader.gs_vLanguageType()) m_loader.LanguageLoad(language);
}

void CLoadingView::onFile() {
    setProgress(m_loader.gs_iCurrentFileNum(), m_loader.gs_iTotalFileNum(), gameDataPrefix);
}

void CLoadingView::showDataload(const std::string& group, Task complete, const std::string& prefix,
                                bool autoClosePass) {
    if (disposed()) return;
    showReloadData();
    m_timed = Timed::off;
    gs_strPreFix(prefix);
    m_loader.StartHomeLoad(group, {*this, [this, complete, autoClosePass] { onGroup(complete, autoClosePass); }});
}

// A table can't be shown without its pictures. They are tried again the next time.
void CLoadingView::onGroup(const Task& complete, bool autoClosePass) {
    if (m_loader.missesFiles()) {
        CGlobalInfo::getInstance().gs_bResourceLoadCompleted(false);
        return CCompositClassManager::getInterface().gs_oNaitiveAlertWindow()->showResourceLoadFail();
    }
    complete();
    m_shell.home();
    if (!autoClosePass) fillToEnd();
}

void CLoadingView::fillToEnd() {
    const auto showPercentage = [this] {
        const std::string percentage = std::to_string(int(m_iPersent)) + " %";
        m_bar->text(percentage);
        m_cover->text(gs_strPreFix() + percentage);
        m_bar->fill(std::trunc(m_iPersent));
    };
    m_filling =
        tween(*this, 500ms).to(m_iPersent, 100).onStep({*this, showPercentage}).onEnd({*this, [this] { close(); }});
}

void CLoadingView::show() {
    m_closing.reset();
    m_filling.stop();
    visible(true);
}

void CLoadingView::showReloadData() {
    show();
    constexpr int preparingSeat = 87;
    refreshDisplay(CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId);
    setDataLoadingDisplay(localized(preparingSeat));
}

void CLoadingView::refreshDisplay(std::string_view gameId) {
    m_bar->text("");
    m_bar->fill(0);
    const bool isRound = gameId == SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    const bool isCovered = isRound || gameId == SDefine::GAMEID_BLACKJACK;
    m_start->visible(!isCovered);
    if (!isCovered) return m_cover->hide();
    using Kind = CLoadingCover::Kind;
    m_cover->show(!isRound ? Kind::freeBet : m_shell.IsSpinAndGo() ? Kind::spinAndGo : Kind::roundTournament);
}

void CLoadingView::HideLoading() {
    debug("LOG4", "CLoadingView::HideLoading 0.5 dealy");
    m_closing.reset();
    m_closing.start();
}

void CLoadingView::close() {
    debug("LOG4", "CLoadingView::CloseLoading");
    visible(false);
    endMovie();
    const bool isFreeBet = CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId == SDefine::GAMEID_BLACKJACK;
    if (isFreeBet) CGameResourceManager::GetInstance().RemoveLoading();
}

void CLoadingView::endMovie() {
    refreshDisplay();
    m_bar->stop();
}

void CLoadingView::DeleteEffect() {
    m_fireworks->dispose();
}

void CLoadingView::setDataLoadingDisplay(std::string_view text) {
    m_cover->text(text);
    m_bar->text(text);
}

void CLoadingView::ChangeLoadingBarType(Duration time) {
    debug("LOG7", "ChangeLoadingBarType()- _nLoadingTime:", std::chrono::duration<double>(time).count());
    show();
    refreshDisplay();
    m_timed = Timed::running;
    m_bTimeMoveLoadingHide = false;
    m_iPersent = 0;
    m_filling = Ticker::current()
                    .tween(*this, time)
                    .to(m_iPersent, 100)
                    .ease("Quad.easeOut")
                    .onStep({*this, [this] { setProgress(m_iPersent, 100, gameDataPrefix); }})
                    .onEnd({*this, [this] { CompleteProgress(); }});
}

void CLoadingView::CompleteProgress() {
    m_filling.stop();
    m_timed = Timed::over;
    if (m_bTimeMoveLoadingHide) HideLoading();
    m_shell.home();
}

void CLoadingView::gs_bTimeMoveLoadingHide(bool hide) {
    m_bTimeMoveLoadingHide = hide;
    if (!hide || m_timed != Timed::over) return;
    HideLoading();
    m_shell.home();
}

void CLoadingView::setLoadingDisplayInit(int lastCount) {
    m_iCount = 0;
    m_iLastCount = lastCount;
}

void CLoadingView::setLoadingDisplay(std::string_view text) {
    setProgress(++m_iCount, m_iLastCount, "");
    m_bar->text(text);
}

void CLoadingView::setProgress(double current, double total, const std::string& prefix) {
    const double percentage = current * 100 / total;
    const int whole = int(percentage);
    m_iPersent = whole;
    if (whole > 99) return m_cover->text("100%");
    gs_strPreFix(prefix);
    if (prefix == "Files DownLoading: ") {
        m_bar->text(prefix + numberText(current) + " / " + numberText(total));
    } else {
        m_bar->text(wordsAt(whole));
        m_cover->text(std::to_string(whole) + " %");
    }
    m_bar->fill(percentage);
}

void CLoadingView::onDispose() {
    m_closing.dispose();
    m_loader.dispose();
    Container::onDispose();
}

}  // namespace marovell
