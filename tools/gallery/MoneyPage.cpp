#include "core/CApplicationFacade.h"
#include "display/Button.h"
#include "display/Image.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"
#include "ui/clips/CMoneyParticle.h"
#include "ui/money/CStageMoneyChange.h"

namespace marovell::gallery {
namespace {

// A stage of its own below the gallery's arrows, with the player's money where the top bar has it.
class MoneyPage : public Container {
public:
    MoneyPage() {
        y(64);
        gallery::place(*this, std::make_shared<Image>(texture({430, 52, 26, 0x15124A, 0x0A0A24, 0xEFA52F, 4})), 544,
                       18);
        gallery::place(*this, m_purse, 584, 22);
        addButton("Collect 1,500", 160, [this](Point from) {
            CMoneyParticle::getInstance().Start(from, BigInt(150'000), {*this, [this](const BigInt& amount) {
                                                                            m_chips += amount;
                                                                            m_counter.IncreaseMoney(m_chips, m_purse);
                                                                        }});
        });
        addButton("Bonus", 420, [](Point) { CMoneyParticle::getInstance().setCommonMoneyEffect({}); });
        addButton("Big bonus", 680, [](Point) { CMoneyParticle::getInstance().setBigMoneyEffect(); });
        addButton("Ticket", 940, [](Point from) { CMoneyParticle::getInstance().TicketStart(from, {}); });

        CApplicationFacade::getInstance().gs_oNotiLayer(m_effects);
        add(m_effects);
        CMoneyParticle::getInstance().dispose();  // the layer is another one each time
        CMoneyParticle::getInstance().Start({250, 550}, {});
    }

private:
    void addButton(const std::string& label, double x, const std::function<void(Point)>& tap) {
        const auto button = std::make_shared<Button>(texture({200, 60, 16, 0x8EDB3E, 0x126B2B}));
        button->label().text(label);
        button->label().size(22);
        button->label().color(white);
        button->triggered().add({*this, [x, tap](Button&) { tap({x + 100, 550}); }});
        gallery::place(*this, button, x, 520);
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
