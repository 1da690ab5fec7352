#pragma once

#include <memory>

#include "display/Container.h"
#include "display/Texture.h"
#include "mvc/Notifier.h"

namespace marovell {

class CAlertDialog;
class CLoadingView;
class CPlayerPlate;
struct SAlertInfo;

// The game's root view, on the lowest layer. It makes the game's screens when they are first needed, each on its own
// layer, and keeps them as long as the player is signed in.
class CJovView : public Container, Notifier {
public:
    void Init();

    void showLoading();  // loads the game, then signs in
    void showHomeLoading(const std::string& group, Task listener, bool autoClosePass = false);  // behind a cover
    void showReloadLoading();                                                                   // only the cover
    void showDataLoading(std::string_view text);
    void hideLoading();

    void ShowHome();
    void showPlayer();  // as his record is now

    // A second alert takes the place of an open one.
    void showAlretDialog(const SAlertInfo* alert);

    TexturePtr loadingPicture;  // behind the first load

private:
    void onAlertClose();

    std::shared_ptr<CLoadingView> m_oLoading;
    std::shared_ptr<CPlayerPlate> m_player;
    std::shared_ptr<Node> m_oAlertCanvasBg;
    std::shared_ptr<CAlertDialog> m_oAlertDialogView;
};

}  // namespace marovell
