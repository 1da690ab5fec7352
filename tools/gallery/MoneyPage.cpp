/*
 * Tries the effects of money on a scaled container of its own. A button starts an effect of the
 * shared CMoneyParticle from its middle; for the collected chips a callback adds the amount to the
 * total and lets the counter bring it into the purse. The effects need their layer, which the
 * constructor hands over before it starts the first one.
 */
#include "core/CApplicationFacade.h"
#include "display/Button.h"
#include "display/Image.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"
#include "ui/money/CMoneyParticle.h"
#include "ui/money/CStageMoneyChange.h"

namespace marovell::gallery {
namespace {

// A smaller stage below the gallery's arrows, with the player's money and tickets where top bar and menu have them.
class MoneyPage : public Container {
public:
    MoneyPage() {
        x(67);
        y(64);
        scaleX(0.9);
        scaleY(0.9);
        gallery::place(*this, std::make_shared<Image>(texture({130, 84, 17, 0x3B2F98, 0x0F0D3C})), 380, 652);
        gallery::place(*this, caption("tickets", 0, 0, 130), 380, 684);
        gallery::place(*this, std::make_shared<Image>(texture({430, 52, 26, 0x15124A, 0x0A0A24, 0xEFA52F, 4})), 544,
                       18);
        gallery::place(*this, m_purse, 584, 22);
        addButton("Collect 1,500", 160, [this](Point from) {
            // The only place where the total changes. The counter gets the new total, not the
            // amount added.
            const auto credit = [this](const BigInt& amount) {
                m_chips += amount;
                m_counter.IncreaseMoney(m_chips, m_purse);
            };
            // The amount is a hundred times that of the label: 150,000 for 1,500.
            CMoneyParticle::getInstance().Start(from, BigInt(150'000), {*this, credit});
        });
        addButton("Bonus", 420, [](Point) { CMoneyParticle::getInstance().setCommonMoneyEffect({}); });
        addButton("Big bonus", 680, [](Point) { CMoneyParticle::getInstance().setBigMoneyEffect(); });
        addButton("Ticket", 940, [](Point from) { CMoneyParticle::getInstance().TicketStart(from, {}); });

        CApplicationFacade::getInstance().gs_oNotiLayer(m_effects);
        // Added after purse and buttons, so the effects lie above them.
        add(m_effects);
        CMoneyParticle::getInstance().dispose();  // the layer is another one each time
        // Comes after the layer is set and the old state disposed of. The empty callback means
        // that this opening effect leaves m_chips as it is.
        CMoneyParticle::getInstance().Start({250, 550}, {});
    }

private:
    void addButton(const std::string& label, double x, const std::function<void(Point)>& tap) {
        const auto made = gallery::place(*this, button(label, 200, 60, Paint::green), x, 520);
        // The middle of a button of 200 by 60 at y 520: for x 160 that is 260, 550, in this
        // container's coordinates. The function is copied, as the argument ends with the
        // constructor's call.
        made->triggered().add({*this, [x, tap](Button&) { tap({x + 100, 550}); }});
    }

    std::shared_ptr<TextField> m_purse = std::make_shared<TextField>(350, 44, "0", "nanumgothicbold", 30, 0xFFEA79);
    std::shared_ptr<Container> m_effects = std::make_shared<Container>();
    CStageMoneyChange m_counter;
    BigInt m_chips;
};

}  // namespace

std::shared_ptr<Container> moneyPage() {
    return std::make_shared<MoneyPage>();
}

}  // namespace marovell::gallery
