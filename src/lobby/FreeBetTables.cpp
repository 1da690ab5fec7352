/*
 * Runs the free-bet beach from one static list of tables, whose ids are also the prefixes of their
 * marks in the layout. The constructor wires the buttons and writes levels and bets; comeIn plays
 * the entrance with the close button and the switches hidden, and settle, a second later, shows
 * them and places the rosette. The kind of table asked for is kept in m_wish and mirrored in two
 * global flags.
 */
#include "lobby/FreeBetTables.h"

#include "Hurn/HostManager/ChannelSubInfo.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "display/motion/Ticker.h"
#include "lobby/Entrances.h"
#include "lobby/LobbyPanel.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "state/PlayerFacts.h"
#include "widgets/Affording.h"
#include "widgets/CFreeBetBnt.h"

namespace marovell {
namespace {

// Nothing when the server doesn't list that table.
std::optional<BigInt> minimumBetOf(int channel) {
    const SChannelInfo* const info =
        CChannelListManager::getInstance().getChannelInfo(SDefine::GAMEID_BLACKJACK, channel);
    if (!info || !info->gs_oInfo) return std::nullopt;
    return BigInt(info->gs_oInfo->Bet.Min.toString());
}

}  // namespace

// Order matters: OnModerateChannel takes the last match, so the tables have to run from the lowest
// code to the highest. The delays make them pop in out of turn: rookie, master, star, legend,
// champ, gambler.
const FreeBetTables::Table FreeBetTables::tables[] = {
    {CChannelListManager::FREEBET_CHANNEL_ROOKIE, "rookie", 300ms},
    {CChannelListManager::FREEBET_CHANNEL_GAMBLER, "gambler", 800ms},
    {CChannelListManager::FREEBET_CHANNEL_MASTER, "master", 400ms},
    {CChannelListManager::FREEBET_CHANNEL_CHAMP, "champ", 700ms},
    {CChannelListManager::FREEBET_CHANNEL_STAR, "star", 500ms},
    {CChannelListManager::FREEBET_CHANNEL_LEGEND, "legend", 600ms},
};

bool FreeBetTables::Table::isOpen() const {
    return CChannelListManager::isActivationChannel(code, playerLevel());
}

FreeBetTables::FreeBetTables(LobbyPanel& panel)
    : LayoutView("freebettables"), m_panel(panel), m_tile(std::make_shared<CFreeBetBnt>()) {
    get<Container>("city").add(m_tile);
    loop("arrow", "tutorialArrawRight");
    for (const Table& table : tables) prepare(table);

    const auto onSwitch = [this](const char* id, auto choice) {
        soundsLikeJoining(get<Button>(id));
        // The choice is worked out at the tap, not when the button is set up, since "newTable"
        // depends on the wish of that moment.
        onTap(id, [this, choice] { wish(choice()); });
    };
    onSwitch("newTable", [this] { return m_wish == Wish::anyTable ? Wish::newTable : Wish::anyTable; });
    onSwitch("public", [] { return Wish::newTable; });
    onSwitch("private", [] { return Wish::privateTable; });
    // These two are shown only while their wish is on, so a tap on them takes it back.
    onSwitch("publicOn", [] { return Wish::anyTable; });
    onSwitch("privateOn", [] { return Wish::anyTable; });
    wish(Wish::anyTable);
}

void FreeBetTables::prepare(const Table& table) {
    soundsLikeJoining(get<Button>(table.id));
    // The captured reference stays valid, since the tables are static.
    onTap(table.id, [this, &table] { startGame(table); });
    write(table.part("Level"), std::to_string(CChannelListManager::GetLockLevel(table.code)));
    // Without a listed minimum the layout's own text stays. The bet is written only here, so a
    // later change of the list doesn't reach it.
    if (const auto bet = minimumBetOf(table.code)) {
        constexpr int minimumText = 1220;
        const std::string amount = CCurrencyFormatter::getInstance().NumberEllipsisByString(bet->toString());
        write(table.part("Bet"), localized(minimumText) + " " + amount);
    }
}

void FreeBetTables::refresh(bool isRepeat) {
    if (!isBeginner()) show("arrow", false);
    // A repeat leaves the player's wish and the rosette as they are.
    if (!isRepeat) comeIn();
}

void FreeBetTables::comeIn() {
    constexpr double farRight = 992;
    CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer(
        CChannelListManager::seatsOf(CChannelListManager::FREEBET_CHANNEL_ROOKIE));
    wish(Wish::anyTable);
    m_panel.show("close", false);
    show("switches", false);
    show("arrow", false);
    get("oFreebetMc").alpha(0.5);
    slideIn(get("oFreebetMc"), farRight);
    for (const Table& table : tables) {
        lock(table, !table.isOpen());
        show(table.part("Rosette"), false);
        popIn(get(table.id), table.popsInAfter);
        popIn(get(table.part("Lock")), table.popsInAfter);
    }
    m_tile->replayLoops();
    // An earlier entrance may still have its timer running; settle is to come once, a second after
    // the latest.
    m_settling.stop();
    m_settling = Ticker::current().call(1s, {*this, [this] { settle(); }});
}

void FreeBetTables::leave() {
    constexpr double nearlyGone = 988;
    // Stopped first, or settle could bring the close button back while the beach slides out.
    rest();
    slideOut(get("oFreebetMc"), nearlyGone);
}

void FreeBetTables::settle() {
    SetLevelEnable();
    OnModerateChannel();
    m_panel.show("close");
    show("switches");
    show("arrow", isBeginner());
    replayLoops();
}

void FreeBetTables::SetLevelEnable() {
    for (const Table& table : tables) lock(table, !table.isOpen());
}

// The rosette goes to the table that the player's chips suit, or to the highest open one below it.
void FreeBetTables::OnModerateChannel() {
    const BigInt& chips = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
    const int suited = CChannelListManager::getRecommendEnterChannelCode(chips);
    // The first table is the fallback, so the rosette has a place even if no table matches.
    const Table* recommended = tables;
    for (const Table& table : tables) {
        if (table.isOpen() && table.code <= suited) recommended = &table;
    }
    show(recommended->part("Rosette"));
}

void FreeBetTables::lock(const Table& table, bool isLocked) {
    get<Button>(table.id).enabled(!isLocked);
    get(table.id).tint(isLocked ? lockedTint : white);
    show(table.part("Lock"), isLocked);
}

void FreeBetTables::wish(Wish wish) {
    // One value drives both flags, so a new public table and a private one can't be asked for
    // together.
    m_wish = wish;
    show("newTableMark", wish != Wish::anyTable);
    OnShowNewLock(wish == Wish::newTable);
    OnShowPrivateLock(wish == Wish::privateTable);
}

void FreeBetTables::OnShowNewLock(bool isOn) {
    CGlobalInfo::getInstance().gs_bFreebetNew(isOn);
    show("publicOn", isOn);
    markOpenTables("New", isOn);
}

void FreeBetTables::OnShowPrivateLock(bool isOn) {
    CGlobalInfo::getInstance().gs_bFreebetPrivate(isOn);
    show("privateOn", isOn);
    markOpenTables("Private", isOn);
}

void FreeBetTables::markOpenTables(const char* mark, bool isOn) {
    for (const Table& table : tables) show(table.part(mark), isOn && table.isOpen());
}

void FreeBetTables::startGame(const Table& table) {
    const auto bet = minimumBetOf(table.code);
    // affordsOrShops comes last, so a locked or unlisted table never reaches it.
    if (table.isOpen() && bet && affordsOrShops(*bet)) m_panel.games().OnFreeBetGameStart(table.code);
}

}  // namespace marovell
