#pragma once

#include "core/Property.h"
#include "display/motion/Tween.h"
#include "mvc/Notifier.h"
#include "platform/Timer.h"
#include "resources/loading/CGameDataLoading.h"
#include "ui/loading/CLoadingBar.h"
#include "ui/loading/CLoadingCover.h"
#include "ui/loading/SLoadingShell.h"

namespace marovell {

class IFileLoader;

// The screen over all long waits: the load after the sign-in, with a bar, and the way to a table, with a cover for its
// kind of game. It is made once and hidden between its uses.
class CLoadingView : public Container, Notifier {
public:
    explicit CLoadingView(SLoadingShell shell);

    // Loads the game, then begins to sign in at the servers. The screen stays until HideLoading().
    void initialFileLoad();

    // Loads a group behind the cover of the player's game. Without `autoClosePass` the screen goes by itself when the
    // group is there.
    void showDataload(const std::string& group, Task complete, const std::string& prefix, bool autoClosePass = false);

    void showReloadData();  // only the cover
    void HideLoading();     // after half a second, unless it is needed again by then
    void DeleteEffect();    // the fireworks of the first load

    // Words under way: for bar and cover, or a percentage for the cover.
    void setDataLoadingDisplay(std::string_view text);
    void setDataLoading(const std::string& text) { m_cover->text(text + "%"); }

    // Fills the bar in a given time. The screen goes when that is over and somebody wants it to.
    void ChangeLoadingBarType(Duration time = 1s);
    void CompleteProgress();

    // The cover of a game, or with any other id the bar.
    void refreshDisplay(std::string_view gameId = {});
    void endMovie();

    Property<std::string> gs_strPreFix;

    // Nobody here calls these.
    void gs_bTimeMoveLoadingHide(bool hide);
    // Fills the bar in steps, each with its own words.
    void setLoadingDisplayInit(int lastCount);
    void setLoadingDisplay(std::string_view text);

private:
    void download(IFileLoader& downloads);
    void onDownload();
    void loadList();
    void signIn();
    void onFile();
    void onGroup(const Task& complete, bool autoClosePass);
    void fillToEnd();
    void show();
    void close();
    void setProgress(double current, double total, const std::string& prefix);
    void onDispose() override;

    SLoadingShell m_shell;
    CGameDataLoading m_loader;
    std::shared_ptr<Container> m_start = std::make_shared<Container>();  // what is seen without a cover
    std::shared_ptr<CClipEffect> m_fireworks;
    std::shared_ptr<CLoadingBar> m_bar = std::make_shared<CLoadingBar>();
    std::shared_ptr<CLoadingCover> m_cover = std::make_shared<CLoadingCover>(m_shell.isHalloween);
    Timer m_closing{500ms, 1};

    double m_iPersent = 0;
    int m_iCount = 0, m_iLastCount = 1;
    Tween m_filling;

    enum class Timed { off, running, over };
    Timed m_timed = Timed::off;
    bool m_bTimeMoveLoadingHide = false;
};

}  // namespace marovell
