#pragma once

#include "display/Button.h"
#include "display/Image.h"
#include "pieces/StepScope.h"
#include "pieces/seats/Seat.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

// The panel of a seat, with its player's picture and name and the small marks on them, and the button that offers the
// seat while it is free. Both are elements of the table's layout.
class SeatPanel {
public:
    static void showPicture(Container& holder, const SPlayerInfo& player);  // in the size of the panel's

    void UserInfoShow();                    // of a player
    void UserInfoHide(bool force = false);  // fades panel and button of a free seat
    void SetUserInfoDisplayShow() { m_oUserInfoUI->visible(true); }
    void SetUserInfoDisplayHide() { m_oUserInfoUI->visible(false); }
    void SetEmptySit();  // a seat that this table doesn't have
    void SetImageGray() { m_oUserInfoUI->saturation(0); }
    void SetImageNoGray() { m_oUserInfoUI->saturation(1); }

    // The button is for somebody who watches a cash table.
    void JoinBtnShow();
    void SetSitButton(bool enabled);
    void ChangeLanguage(std::string_view language = {});

    void SetBetCommandMark(std::uint32_t button);
    void HideBetCommandMark() { element("betcommand")->visible(false); }
    void onRoundTMCurrentRank(int rank);
    void setExitonHold(bool show);
    void showFrame(int leagueGroup);
    void showPicture(const SPlayerInfo& player);

protected:
    explicit SeatPanel(const Seat* seat);
    ~SeatPanel() = default;

    template <class Kind = Node>
    std::shared_ptr<Kind> element(std::string_view id) const {
        return m_seat.table().view().gs_oGUIManager().getParentChildObject<Kind>(m_oUserInfoUI->name(), id);
    }

    void showPlayer(const SPlayerInfo& player);
    void hidePlayer();

    const Seat& m_seat;
    const std::shared_ptr<Container> m_oUserInfoUI;
    StepScope m_listening;

private:
    void UserInfoHideEnd() { SetEmptySit(); }
    void join();
    void openProfile();

    const std::shared_ptr<Button> m_oJoinBtn;
    StepScope m_fade;
};

}  // namespace marovell
