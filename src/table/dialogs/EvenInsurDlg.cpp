#include "table/dialogs/EvenInsurDlg.h"

#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"
#include "table/CBlackjackView.h"

namespace marovell {

namespace {

constexpr std::uint32_t cardsShown = 2;
constexpr double rowWithoutOffer = 0.3;

// The next question may come up under the finger that has just answered the last one.
void ignoreDoubleTap(Node& button) {
    button.touchable(false);
    World::current().loop().after(400ms, {button, [&button] { button.touchable(true); }});
}

}  // namespace

EvenInsurDlg::EvenInsurDlg(CBlackjackView& view, std::string panel)
    : TableDialog(view, std::move(panel)),
      m_countdown(dialogLayout(), m_panelId, 5s, {*this, [this] { answer(false); }}) {
    onTap(*inPanel<Button>("decline"), [this] { answer(false); });
    onTap(*inPanel<Button>("accept"), [this] { answer(true); });
}

void EvenInsurDlg::Show(const std::vector<SInsuranceInfo>& offers, Task answered, std::uint32_t kind) {
    const bool isInsurance = kind == BET_INSURANCE;
    m_uiBetType = kind;
    m_fCallback = std::move(answered);
    m_vInsuranceInfo = offers;
    std::erase_if(m_vInsuranceInfo,
                  [&](const auto& offer) { return !std::ranges::count(offer.gs_vEnableButtons, int(kind)); });
    constexpr int insuranceTitle = 101, evenMoneyTitle = 99, insuranceOffer = 102, evenMoneyOffer = 100;
    inPanel<TextField>("title")->text(isInsurance ? localized(insuranceTitle) + "?" : localized(evenMoneyTitle));
    inPanel<TextField>("message")->text(localized(isInsurance ? insuranceOffer : evenMoneyOffer));
    if (!proxy().gs_bVoicePlayerLock()) props::say(isInsurance ? "fx_choice_insurance" : "fx_choice_even_money");
    showHands(m_vInsuranceInfo);
    m_countdown.start();
    open();
    for (const char* button : {"decline", "accept"}) ignoreDoubleTap(*inPanel(button));
}

void EvenInsurDlg::CloseWindow() {
    m_countdown.stop();
    close();
}

void EvenInsurDlg::showCards(std::uint32_t seatId, const std::string& image, std::uint32_t firstImage) {
    const CGamePlayer* box = seat(seatId);
    const SPlayerHands* hand = box ? box->GetPlayerHands(1) : nullptr;
    const auto cards = hand ? hand->gs_oCards().gs_vCards() : std::vector<SCards::Card>();
    for (std::uint32_t index = 0; index < cardsShown; ++index) {
        const auto face = inPanel<Image>(image + std::to_string(firstImage + index));
        face->visible(index < cards.size());
        if (face->visible()) face->texture(props::texture(CCardGroup::FaceOf(cards[index]->gs_uiCardId())));
    }
}

void EvenInsurDlg::answer(bool accepts) {
    for (const SInsuranceInfo& offer : std::exchange(m_vInsuranceInfo, {})) {
        const std::uint32_t choice = accepts && isWanted(offer) ? m_uiBetType : BET_NOBET;
        if (choice == BET_EVENMONEY) ++proxy().gs_iEvenMoneySendCount();
        model().sendSelectInsuranceandEvenMoney(offer.gs_uiBettingSeatId, choice, offer.gs_uiKey);
    }
    CloseWindow();
    std::exchange(m_fCallback, nullptr)();
}

void CEvenInsurSimpleDlg::showHands(const std::vector<SInsuranceInfo>& offers) {
    for (const SInsuranceInfo& offer : offers) showCards(offer.gs_uiBettingSeatId, "oSingleCard", 1);
}

CEvenInsurMultiDlg::CEvenInsurMultiDlg(CBlackjackView& view) : EvenInsurDlg(view, "insuarancedlg") {
    for (std::uint32_t seatId = 1; seatId <= TABLE_3; ++seatId) {
        constexpr int seatText = 1113;
        const std::string number = std::to_string(seatId);
        const auto row = std::make_shared<CCheckButton>(inPanel("check" + number), inPanel("checkbtn" + number),
                                                        nullptr, "SEAT" + number);
        m_vInsBtn[seatId] = row;
        inPanel<TextField>("seat" + number)->text(localized(seatText) + " " + number);
        for (const std::uint32_t card : {2 * seatId - 1, 2 * seatId}) {
            onRelease(*inPanel("card" + std::to_string(card)), [row] { row->OnCheckState(); });
        }
    }
}

void CEvenInsurMultiDlg::showHands(const std::vector<SInsuranceInfo>& offers) {
    for (const auto& [seatId, row] : m_vInsBtn) {
        const bool isOffered = std::ranges::count(offers, seatId, &SInsuranceInfo::gs_uiBettingSeatId) > 0;
        row->gs_bEnable(isOffered);
        row->gs_nAlpha(isOffered ? 1 : rowWithoutOffer);
        isOffered ? row->Check() : row->UnCheck();
        inPanel("seat" + std::to_string(seatId))->alpha(row->gs_nAlpha());
        showCards(isOffered ? seatId : 0, "card", 2 * seatId - 1);
    }
}

bool CEvenInsurMultiDlg::isWanted(const SInsuranceInfo& offer) const {
    const auto row = m_vInsBtn.find(offer.gs_uiBettingSeatId);
    return row != m_vInsBtn.end() && row->second->gs_bCheckFlag();
}

}  // namespace marovell
