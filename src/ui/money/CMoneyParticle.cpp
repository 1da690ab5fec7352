/*
 * Plays the money animations on the notification layer. Start() sends out the coins and separately
 * times the landing, which announces the amount and calls back; the bursts and the ticket report
 * through their own end calls. Clips are kept in members and reused, so each use has to bring them
 * back to their starting state. Once dispose() has emptied the members, the next use makes them
 * anew.
 */
#include "ui/money/CMoneyParticle.h"

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "core/records/SMoneyUpdate.h"
#include "display/Image.h"
#include "display/motion/Ticker.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CAssetManager.h"
#include "ui/clips/ClipDataImporter.h"

namespace marovell {

constexpr Point money{754, 47};  // where the top bar shows it

static Container& layer() {
    return *CApplicationFacade::getInstance().gs_oNotiLayer();
}

static void sound(const char* name) {
    World::current().platform().sound.playEffect(name);
}

static void putAt(Node& node, Point point) {
    node.x(point.x);
    node.y(point.y);
}

static std::shared_ptr<ConvertedClip> makeClip(const char* name, bool loop) {
    const auto clip = ClipDataImporter::import(name, loop);
    clip->touchable(false);
    clip->visible(false);
    return clip;
}

CMoneyParticle::CMoneyParticle() {
    CAssetManager::getInstance().disposed.add({m_life, [this] { dispose(); }});
}

// Tops up what is missing, so it can be called ahead of time and again by each Start(). A second
// call makes nothing.
void CMoneyParticle::addParticle() {
    constexpr int coins = 10;
    if (!m_oLanding) m_oLanding = makeClip("money_particle_effect", false);
    while (m_vCoins.size() < coins) m_vCoins.push_back(makeClip("gnb_money_ani", true));
}

void CMoneyParticle::Start(Point from, const std::optional<BigInt>& amount, Callback<void(const BigInt&)> end) {
    addParticle();
    for (int i = 0; i < int(m_vCoins.size()); ++i) fly(m_vCoins[std::size_t(i)], i, from);
    // The landing has its own call and doesn't hang on any coin. Coin 0 arrives after 1000ms and
    // coin 9, which leaves 450ms later, after 1450ms, so the amount is handed over while the last
    // coins still fly.
    Ticker::current().call(1200ms, {*m_oLanding, [this, amount, end] { land(amount, end); }});
    sound("fx_gold_move");
}

// A coin from an earlier flight was shrunk to 0.63, so its place and scale are set again before it
// sets off.
void CMoneyParticle::fly(const std::shared_ptr<ConvertedClip>& coin, int number, Point from) {
    Ticker::current().stop(*coin);  // it may still be on its way
    layer().add(coin);
    putAt(*coin, from);
    coin->scaleX(1);
    coin->scaleY(1);
    coin->playFromStart();

    // Spreads the coins to both sides of one path: numbers 0, 1, 2 and 3 give 0, 5, -10 and 15.
    // From 100,400 coin 1 passes 427,475 and 749,223.5 before it meets the others at 754,47.
    const double aside = number % 2 ? 5 * number : -5 * number;
    const auto arrive = [coin = coin.get()] {
        coin->putAway();
        coin->removeFromParent();
    };
    Ticker::current()
        .tween(*coin, 1s)
        .delay(50ms * number)
        .along({from, {(from.x + money.x) / 2, from.y + 70 + aside}, {money.x - aside, (from.y + money.y) / 2}, money})
        .scale(0.63)
        .ease("easeOutSine")
        .onEnd({*coin, arrive});
}

void CMoneyParticle::land(const std::optional<BigInt>& amount, const Callback<void(const BigInt&)>& end) {
    sound("moneyparticleend");
    layer().add(m_oLanding);
    putAt(*m_oLanding, {money.x, money.y + 6});
    m_oLanding->playFromStart();
    // Without an amount the landing is only a show: nothing is announced and nobody is called.
    // With one, the notice goes out before the callback.
    if (!amount) return;
    sendNotification(SFacadeMessage::MAIN_CHANGEMSG, SMoneyUpdate{*amount}, SFacadeMessage::MAIN_MYINFOUPDATE);
    end(*amount);
}

void CMoneyParticle::createCommonMoney() {
    make(m_common);
    make(m_big);
}

// Makes a burst's clip once and leaves it hidden on the layer until play() shows it. The callback
// keeps a reference to the burst, which works because both bursts are members of this object.
void CMoneyParticle::make(Burst& burst) {
    if (burst.effect) return;
    burst.effect = makeClip(burst.clip, false);
    burst.effect->SetCompleteCallback({m_life, [&burst] { finish(burst); }});
    putAt(*burst.effect, {666.2, 376.1});
    layer().add(burst.effect);
}

void CMoneyParticle::finish(Burst& burst) {
    burst.effect->visible(false);
    Ticker::current().remove(*burst.effect);
    // The task is taken out before it runs, so it can start the same burst again without its new
    // task being lost.
    std::exchange(burst.end, {})();
}

void CMoneyParticle::play(Burst& burst, Task end) {
    make(burst);
    // The new task is in place before the overtaken one is called, so each keeps its own call even
    // if the clip was still playing.
    const Task overtaken = std::exchange(burst.end, std::move(end));
    burst.effect->clear();
    burst.effect->visible(true);
    Ticker::current().add(*burst.effect);
    sound("fx_gold_move");
    overtaken();  // or its chips would never be added
}

void CMoneyParticle::TicketStart(Point from, Task end, Duration time, bool weekly) {
    if (!m_oTicket) {
        m_oTicket =
            std::make_shared<Image>(CAssetManager::getInstance().getTexture("JOV_Popup_Ticket_Icon_Ticket_Round1"));
        // With the pivot in the middle, the points of the path are those of the ticket's centre,
        // and it turns around it.
        m_oTicket->centrePivot();
        m_oTicket->touchable(false);
        layer().add(m_oTicket);
    }
    m_oTicket->visible(true);
    putAt(*m_oTicket, from);
    m_oTicket->rotation(0);

    constexpr Point menu{453, 690};
    // The two points bend the path to the left. From 500,300 they are 470,280 and 312,496; a
    // weekly ticket swings wider, by about 473,280 and 141,526.
    const Point one{from.x - (from.x - 440) / (weekly ? 2.2 : 2), from.y - 20};
    const Point other{from.x - one.x / 2.5 - (weekly ? 170 : 0), 692 - (692 - from.y) / 2 + (weekly ? 30 : 0)};
    const auto arrive = [this, end] {
        showTicketArrival();
        m_oTicket->visible(false);
        end();
    };
    Ticker::current()
        .tween(*m_oTicket, time)
        .along({from, one, other, menu})
        .scale(1)
        .rotation(0.13962634015954636)
        .ease("easeInOutSine")
        .onEnd({*m_oTicket, arrive});
}

void CMoneyParticle::showTicketArrival() {
    if (!m_oTicketArrival) {
        m_oTicketArrival = std::make_shared<CClipEffect>();
        m_oTicketArrival->setEffect("Ticket_arrive");
        putAt(*m_oTicketArrival, {438, 696});
    }
    layer().add(m_oTicketArrival);
    m_oTicketArrival->OnPlayEffect();
}

// Runs when the assets are disposed of. The pointers must become null, since addParticle(), make()
// and the ticket's methods make a new clip only where there is none. Tasks still waiting in the
// bursts are dropped here.
void CMoneyParticle::dispose() {
    const auto end = [](auto& node) {
        if (node) node->dispose();
        node = nullptr;
    };
    for (auto& coin : m_vCoins) end(coin);
    m_vCoins.clear();
    end(m_oLanding);
    end(m_oTicket);
    end(m_oTicketArrival);
    for (Burst* burst : {&m_common, &m_big}) {
        end(burst->effect);
        burst->end = {};
    }
}

}  // namespace marovell
