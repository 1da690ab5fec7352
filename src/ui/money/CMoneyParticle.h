#pragma once

#include <optional>

#include "base/BigInt.h"
#include "mvc/Notifier.h"
#include "platform/World.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

class Image;

// Shows money that reaches the player, above all popups: coins that fly to the top bar, or that burst out in the middle
// of the stage. It credits nothing itself; whoever gives the money does so when he is called back.
//
// The animations are made once, when the home screen is shown or else for their first use, and go with the display.
class CMoneyParticle : Notifier {
public:
    static CMoneyParticle& getInstance() { return World::current().single<CMoneyParticle>(); }

    // Flies coins from a point of the stage to the money in the top bar. The amount is handed over when the first ones
    // have arrived, also when the stage's clock is emptied or the coins are sent on another flight; without an amount
    // there is no call.
    void Start(Point from, const std::optional<BigInt>& amount, Callback<void(const BigInt&)> end = {});

    // Bursts of coins, a medium one and a big one, that call back when they are over, also when the stage's clock is
    // emptied.
    void setCommonMoneyEffect(Task end) { play(m_common, std::move(end)); }
    void setBigMoneyEffect(Task end = {}) { play(m_big, std::move(end)); }

    void createCommonMoney();
    void addParticle();
    void dispose();

    // Nobody here calls this. Flies a ticket to the bottom menu.
    void TicketStart(Point from, Task end, Duration time = 250ms, bool weekly = false);

private:
    friend class World;
    CMoneyParticle();

    struct Burst {
        const char* clip;
        std::shared_ptr<ConvertedClip> effect = {};
        Task end = {};
    };

    void fly(const std::shared_ptr<ConvertedClip>& coin, int number, Point from);
    void land(const std::optional<BigInt>& amount, const Callback<void(const BigInt&)>& end);
    void make(Burst& burst);
    void play(Burst& burst, Task end);
    static void finish(Burst& burst);
    void showTicketArrival();

    Owner m_life;
    std::vector<std::shared_ptr<ConvertedClip>> m_vCoins;
    std::shared_ptr<ConvertedClip> m_oLanding;  // lights up where the coins arrive
    Burst m_common{"dailybonusMMoneyEffect"};
    Burst m_big{"dailybonusBMoneyEffect"};
    std::shared_ptr<Image> m_oTicket;
    std::shared_ptr<CClipEffect> m_oTicketArrival;
};

}  // namespace marovell
