/*
 * Runs the choice of one card out of two, from opening the panel to sending the chosen card's id
 * as a bet. OnStart copies the ids and pictures of the hand's cards, and a touch moves the choice
 * and its glow. Cancel closes the panel and runs the caller's task, while Confirm sends the bet
 * and leaves closing to HideDialog. In the tutorial state touches on the cards are ignored.
 */
#include "table/tournament/CSpecialChangeDlg.h"

#include "core/EventManager.h"
#include "display/TouchEvent.h"
#include "pieces/Props.h"
#include "pieces/cards/CCardGroup.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableTurns.h"
#include "widgets/OpenControl.h"

namespace marovell {

CSpecialChangeDlg::CSpecialChangeDlg(CBlackjackView& view)
    : TableDialog(view, "oSpecialChangeMc"),
      m_oCancelBtn(inPanel<Button>("oSpecialChangeCancelBtn")),
      m_oConfirmBtn(inPanel<Button>("oSpecialChangeConfirmBtn")),
      m_ornaments{props::addLoop(*inPanel<Container>("oSpecialArrow"), "specialchangeiconreEffect"),
                  props::addLoop(*inPanel<Container>("oSpecialTextLight"), "specialchangecardtextlightEffect")} {
    for (std::size_t card = 0; card < choices; ++card) {
        const std::string number = std::to_string(card + 1);
        m_glows[card] =
            props::addLoop(*inPanel<Container>("oSpecialSelectLigint" + number), "specialchangecardbacklightreEffect");
        const auto onTouch = [this, card](const TouchEvent& touch) {
            // Counts when the finger is lifted while still on what it touched, so sliding off
            // changes nothing.
            if (touch.phase == TouchPhase::ended && touch.on(touch.target) && !m_bTutorialState) choose(card);
        };
        for (const char* target : {"oSpeicalCard", "oSpecialCheckbg"}) {
            inPanel(target + number)->touched().add({*this, onTouch});
        }
    }
    onTap(*m_oCancelBtn, [this] { cancel(); });
    onTap(*m_oConfirmBtn, [this] { confirm(); });
}

void CSpecialChangeDlg::OnStart(std::uint32_t seatId, Task onCancel, std::uint32_t handId) {
    const CGamePlayer* box = seat(seatId);
    const SPlayerHands* hand = box ? box->GetPlayerHands(handId) : nullptr;
    const auto cards = hand ? hand->gs_oCards().gs_vCards() : std::vector<SCards::Card>();
    // Leaves before anything is stored or opened. A missing box or hand ends here too, as an empty
    // list; of a longer hand the first two cards are offered.
    if (cards.size() < choices) return onCancel();
    for (std::size_t card = 0; card < choices; ++card) {
        m_cardIds[card] = cards[card]->gs_uiCardId();
        props::show(*inPanel<Image>("oSpeicalCard" + std::to_string(card + 1)), CCardGroup::FaceOf(m_cardIds[card]));
    }
    m_fCallBack = std::move(onCancel);
    m_bTutorialState = false;
    choose(0);
    // The last Cancel or Confirm has left both buttons off.
    allowButtons(true);
    for (const auto& ornament : m_ornaments) showLoop(*ornament, true);
    open();
}

Button& CSpecialChangeDlg::OnTutorialState3Patch() {
    m_bTutorialState = true;
    openControl(*m_oCancelBtn, false);
    openControl(*m_oConfirmBtn, true);
    return *m_oConfirmBtn;
}

void CSpecialChangeDlg::choose(std::size_t card) {
    m_chosen = card;
    for (std::size_t each = 0; each < choices; ++each) {
        inPanel("oSpecialCheck" + std::to_string(each + 1))->visible(each == card);
        showLoop(*m_glows[each], each == card);
    }
}

void CSpecialChangeDlg::allowButtons(bool on) {
    openControl(*m_oCancelBtn, on);
    openControl(*m_oConfirmBtn, on);
}

void CSpecialChangeDlg::cancel() {
    // Off before anything else, so a second tap can't cancel or send again.
    allowButtons(false);
    close();
    m_fCallBack();
}

void CSpecialChangeDlg::confirm() {
    allowButtons(false);
    // The choice goes out as a card id and not as a position in the hand.
    model().SendBetting(m_view.turns().gs_oCurrentBettingInfo(), BET_SPEICALCHANGE, m_cardIds[m_chosen]);
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::OnConfirmChange));
}

}  // namespace marovell
