// What a tournament ends with.

#include "results/CPendentCongratulationView.h"
#include "results/CRoundTournamentResultView.h"
#include "results/CSpinAndGoResultView.h"
#include "shell/routes/Route.h"

namespace marovell {
namespace {

void ShowRoundTournamentResultView(const SRoundResult& result) {
    if (const auto earlier = Popup::find<CRoundTournamentResultView>()) earlier->close();
    const auto popup = std::make_shared<CRoundTournamentResultView>();
    popup->OnRefresh(result);
    popup->present();
}

void ShowSpinAndGoResult(CJovView& view, const SSpinAndGoResult& result) {
    if (const auto earlier = Popup::find<CSpinAndGoResultView>()) earlier->close();
    view.release<CSpinAndGoResultView>();
    view.get<CSpinAndGoResultView>(result).present();
}

void showPendantCongratulation() {
    Popup::open<CPendentCongratulationView>()->onRefresh();
}

}  // namespace

Routes resultsRoutes() {
    return {
        {SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMENTRESULT, ShowRoundTournamentResultView},
        {SFacadeMessage::DIALOG_SHOW_SPINANDGORESULT, ShowSpinAndGoResult},
        {SFacadeMessage::DIALOG_SHOW_CONGRATURATIONGETPENDANT, showPendantCongratulation},
    };
}

}  // namespace marovell
