/*
 * Runs the slot machine from the lever to the badge. The constructor looks up the drawn prize and
 * lays out the reel, OnStart() begins the ticks, and each tick moves the SlotReel and copies its
 * positions to the sprites. Landing leads to leave(), which clears the machine and calls the task
 * given to OnStart(). The item list, the reel's sprites and the SlotReel share one index, so their
 * order must stay the same.
 */
#include "table/tournament/slot/CSpinAndGoSlotAni.h"

#include "base/CDebug.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"

namespace marovell {

namespace {

constexpr auto reelTick = 30ms;
constexpr auto shortestSpin = 2s, prizeStays = 2s;
constexpr int restingFrame = 1;

const char* topPrizeOf(int channel) {
    if (channel == CChannelListManager::ROUND_CHANNEL_SPINANDGO1) return "10M";
    return channel == CChannelListManager::ROUND_CHANNEL_SPINANDGO2 ? "100M" : "1B";
}

}  // namespace

// find() needs m_prize and m_maker, so these have to stay declared before m_prizeItem.
CSpinAndGoSlotAni::CSpinAndGoSlotAni(int channel, SSlotPrize prize)
    : LayoutView("spinandgoslot"), m_prize(std::move(prize)), m_maker(channel), m_prizeItem(m_maker.find(m_prize)) {
    touchable(false);
    show("machine", m_prizeItem.has_value());
    // Without a matching item m_reel stays empty, by which OnStart() knows that there is nothing
    // to play.
    if (!m_prizeItem) {
        debug("ERROR", "Receive prize not match : ", m_prize.code, " ", m_prize.value.toString());
        return;
    }
    Container& reel = get<Container>("reel");
    reel.clip(get("SpinNGo_Slot_back").bounds());
    m_maker.MakeSlotItems(reel);
    m_reel.emplace(m_maker.gs_oItemList().size(), *m_prizeItem);
    // Gives the sprites their places before the first tick.
    placeItems();
    write("topPrize", topPrizeOf(channel));
    m_shutter = props::addClip(get<Container>("shutter"), "spinandgoslotopen");
    m_shutter->setFrame(restingFrame);
    m_lever = props::addClip(get<Container>("lever"), "spinandgoslothandle", {}, {*this, [this] { onLeverPulled(); }});
}

void CSpinAndGoSlotAni::OnStart(Task allSeated) {
    // Stored before anything else, because leave() on the next line calls it.
    m_allSeated = std::move(allSeated);
    if (!m_reel) return leave();
    m_lever->OnPlayEffect();
    props::play("fx_rt_spinandgo_lever");
    loop("lamps", "spinandgoslotlight");
    m_reelLoop = DelayCallManager::GetInstance().CallLoop(m_steps.bind([this] { tick(); }), reelTick);
    // The reel may look for its stop only after two seconds; how long it then still turns depends
    // on where the prize is.
    m_steps.after(shortestSpin, [this] { m_reel->allowStop(); });
}

void CSpinAndGoSlotAni::onLeverPulled() {
    // The lever may finish after the machine has gone, and the progress sound must not start then.
    if (!IsShow()) return;
    m_shutter->OnPlayEffect();
    m_lever->setFrame(restingFrame);
    m_progressSound.start();
}

void CSpinAndGoSlotAni::tick() {
    m_reel->tick();
    placeItems();
    // The prize stays in sight for many ticks, so it is the result of stop() that decides whether
    // the closing sound is played.
    if (m_reel->isPrizeInSight() && m_progressSound.stop()) props::play("fx_rt_spinandgo_slot_complete");
    if (m_reel->hasLanded()) onLanded();
}

void CSpinAndGoSlotAni::placeItems() {
    const auto& sprites = get<Container>("reel").children();
    for (std::size_t item = 0; item < sprites.size(); ++item) sprites[item]->y(m_reel->y(item));
}

void CSpinAndGoSlotAni::onLanded() {
    // Without this the next tick would find the reel landed and come here again.
    DelayCallManager::GetInstance().RemoveAt(m_reelLoop);
    show("lamps", false);
    loop("prizeLight", prizeItem().m_bBestItem ? "spinandgoprizespecial" : "spinandgoprizenormal");
    m_steps.after(prizeStays, [this] {
        // leave() has to come first: it ends m_steps, and would otherwise cut off the badge's
        // tween.
        leave();
        showBadge();
    });
}

void CSpinAndGoSlotAni::leave() {
    m_steps.end();
    m_progressSound.stop();
    show("machine", false);
    for (const char* sprite : {"reel", "lamps", "prizeLight"}) props::disposeChildren(get<Container>(sprite));
    m_allSeated();
}

void CSpinAndGoSlotAni::SkipAnimation() {
    m_bSkipAnimation = true;
    leave();
}

// Shows the badge that SkipAnimation() left out, since that one calls leave() without showBadge().
void CSpinAndGoSlotAni::ForceCreateTablePrize() {
    m_bSkipAnimation = false;
    showBadge();
}

void CSpinAndGoSlotAni::showBadge() {
    if (!m_prizeItem) return;
    constexpr int firstText = 312, prizeText = 41;
    const CSpinAndGoItem& item = prizeItem();
    write("badgeTitle", localized(firstText) + " " + localized(prizeText));
    show("Table_1stPrize_Light", item.m_bBestItem);
    show("badgeTicket", m_prize.isTicket());
    if (!m_prize.isTicket()) get<Container>("badgeChips").add(item.makeSprite());
    if (const std::string city = m_prize.cityPicture(); !city.empty()) picture("badgeCity", city);
    Node& badge = get("badge");
    badge.visible(true);
    // With the pivot in the middle the badge grows from its centre, from a tenth to full size in
    // half a second.
    badge.centrePivot();
    props::scale(badge, 0.1);
    m_steps.tween(badge, 500ms).scale(1).ease("easeInOutBack");
}

void CSpinAndGoSlotAni::onDispose() {
    m_steps.end();
    m_progressSound.stop();
    LayoutView::onDispose();
}

}  // namespace marovell
