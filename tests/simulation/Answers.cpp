/*
 * Checks from a simulated player's seat that a press changes something he can see, and that
 * buttons which look usable can be touched. notePress has to run before the touch, as it stores
 * the button and a digest of the display; await then takes new digests until one differs in a way
 * that counts, or throws after the longest wait. checkLooks is independent of presses and keeps
 * its own list of suspects from one call to the next. Each of the three first enters the player's
 * world, because the display it reads is that of the current world.
 */
#include "simulation/Answers.h"

#include <stdexcept>

#include "display/Button.h"
#include "display/Display.h"
#include "driver/Sight.h"
#include "simulation/Coverage.h"
#include "simulation/Simulation.h"
#include "ui/clips/CClipEffect.h"
#include "widgets/Lamps.h"

namespace marovell {
namespace {

constexpr Duration longestAnswer = 8s;
constexpr Duration betweenLooks = 400ms;
constexpr double slide = 10;           // that takes a button away under his finger, which others that bob don't do
constexpr double growth = 0.1;         // the same for one that pops in, as a share of its size
// Amounts are compared every 400 ms, so one has to stay the same over at least three such steps
// before it counts as settled.
constexpr Duration atRest = 1200ms;    // longer than any countdown shows the same second
constexpr Duration longestPause = 2s;  // in which a button takes no touch, as while it slides in

// Buttons whose answer is a picture, or none. A star stands for any end.
struct Exception {
    std::string_view button, reason;
};
constexpr Exception exceptions[] = {
    {"mainzone*", "it takes a chip, and only while its lamps blink: the rest of the time it is felt"},
    {"pairzone*", "the same"},
    {"BlackJack_Btn_Chip_*", "scrolls the chips"},
    {"BlackJack_Btn_Bet_Stand", "the word flies over the hand, and the same is asked about his next one"},
    {"BlackJack_Btn_emoticon_Btn*", "the face is shown at his seat"},
    {"cardpanel/clean", "writes a line that may be there already"},
};

// Buttons that are answered when a row moves.
struct Scroller {
    std::string_view button, row;
};
constexpr Scroller scrollers[] = {
    {"homeuidata/oHomeLeftBtn", "homeuidata/oContainer"},
    {"homeuidata/oHomeRightBtn", "homeuidata/oContainer"},
    {"leaguebar/leagueLeft", "leaguebar/ranks"},
    {"leaguebar/leagueRight", "leaguebar/ranks"},
};

// A star at the end turns the entry into a prefix: "mainzone*" accepts "mainzone5", while
// "cardpanel/clean" has to match as a whole.
bool isException(std::string_view button) {
    return std::ranges::any_of(exceptions, [button](const Exception& one) {
        const bool isWhole = !one.button.ends_with('*');
        return isWhole ? button == one.button : button.starts_with(one.button.substr(0, one.button.size() - 1));
    });
}

std::string_view rowOf(std::string_view button) {
    const auto* const scroller = std::ranges::find(scrollers, button, &Scroller::button);
    return scroller == std::end(scrollers) ? "" : scroller->row;
}

// Gives 0 for an empty name or a row that isn't found, so a button without a row compares 0 with 0
// and never seems to scroll.
double placeOf(std::string_view row) {
    const std::vector<Node*> seen = row.empty() ? std::vector<Node*>() : sight::find(row);
    return seen.empty() ? 0 : seen.front()->toStage({}).x;
}

// Bytes with the high bit set belong to UTF-8 letters outside ASCII and count as letters. The cast
// is needed because std::isalpha is undefined for negative values.
bool isLetter(char character) {
    return std::isalpha(static_cast<unsigned char>(character)) || (character & 0x80);
}

// The nearest button around the touched node decides: when it is disabled the search ends with
// null, even if an enabled one encloses it.
Button* buttonOf(const Node* touched) {
    for (auto* node = const_cast<Node*>(touched); node; node = node->parent()) {
        if (auto* const button = dynamic_cast<Button*>(node)) return button->enabled() ? button : nullptr;
    }
    return nullptr;
}

double distance(Point one, Point other) {
    return std::hypot(one.x - other.x, one.y - other.y);
}

// The length that one local unit has on the stage, so the scales of all parents are included and a
// rotation changes nothing.
double scaleOf(const Node& node) {
    return distance(node.toStage({0, 0}), node.toStage({1, 0}));
}

// Whether a node is drawn later than another of the same stage, and is not in it.
bool liesOver(const Node& node, const Node& other) {
    std::vector<const Node*> path;
    for (const Node* one = &other; one; one = one->parent()) path.push_back(one);
    for (const Node* one = &node; one->parent(); one = one->parent()) {
        const auto common = std::ranges::find(path, one->parent());
        if (common == path.end()) continue;
        // common[-1] is the child of the shared parent that leads to the other node, so the order
        // of two siblings decides. When the shared parent is the other node itself, the node lies
        // inside it and doesn't cover it.
        return common != path.begin() && one->parent()->indexOf(*one) > one->parent()->indexOf(*common[-1]);
    }
    return node.stage() != other.stage();
}

// The chips at a table are pictures that can be tapped.
bool isForTaps(const Node& node) {
    return dynamic_cast<const Button*>(&node) || node.name().starts_with("bettingchip");
}

// Enabled, neither pale nor dark nor cut off, and yet closed to fingers.
bool isDeaf(const Node& button) {
    // Compared with products over all parents: a button of alpha 0.8 in a container of 0.7 comes
    // to 0.56 and is pale enough to be excused.
    constexpr double leastAlpha = 0.6, leastLight = 0.7, leastColour = 0.5;
    const Point middle = sight::middleOf(button);
    double alpha = 1, light = 1, colour = 1;
    bool isClosed = false;
    for (const Node* node = &button; node; node = node->parent()) {
        const auto* const outer = dynamic_cast<const Button*>(node);
        if (outer && !outer->enabled()) return false;
        if (node->clip() && !node->clip()->area.contains(node->fromStage(middle))) return false;
        alpha *= node->alpha();
        // The strongest channel of the tint counts, so a grey of 0x808080 gives about 0.5 and is
        // dark, while pure red still gives 1.
        light *= double(std::max({node->tint() >> 16 & 255, node->tint() >> 8 & 255, node->tint() & 255})) / 255;
        colour *= node->saturation();
        isClosed |= !node->touchable();
    }
    if (!isClosed || alpha < leastAlpha || light < leastLight || colour < leastColour) return false;
    if (!Display::current().area().contains(middle)) return false;
    const Node* const touched = Display::current().touchedAt(middle);
    // A node drawn over the button explains why it takes no touch, as under a popup, so only an
    // uncovered one is deaf.
    return !touched || !liesOver(*touched, button);
}

}  // namespace

// Without what moves, and the animation that only tells him to wait. What is still to fade in has come already.
void Answers::Sight::add(const Node& node) {
    // Returning here leaves out the whole subtree, not just this node.
    if (!node.visible() || node.name() == "waiting") return;
    if (dynamic_cast<const CClipEffect*>(&node) || dynamic_cast<const ConvertedClip*>(&node)) return;
    if (dynamic_cast<const Lamps*>(&node)) return;
    const std::hash<std::string> hash;
    // Hashes are added up, so the sum doesn't depend on the order of the nodes, and a name that is
    // there twice counts twice. Overflow merely wraps, as the type is unsigned.
    if (!node.name().empty()) words += hash(node.name());
    if (const auto* const field = dynamic_cast<const TextField*>(&node); field && !field->text().empty()) {
        std::string letters = field->text();
        std::erase_if(letters, [](char character) { return !isLetter(character); });
        words += hash(letters);
        // A text with anything but letters, even a space, is also kept whole. "Win 500" adds the
        // hash of "Win" to the words and goes to the amounts, so a change to "Win 600" leaves the
        // words as they are.
        if (letters.size() < field->text().size()) amounts.push_back(field->text());
    }
    const auto* const container = dynamic_cast<const Container*>(&node);
    if (!container) return;
    for (const auto& child : container->children()) add(*child);
}

Answers::Sight Answers::look() {
    Sight seen;
    seen.add(Display::current().stage());
    seen.add(Display::current().native());
    seen.words += m_player.device().device.opened.size();  // pages in his browser
    return seen;
}

void Answers::notePress(Point place) {
    const WorldScope scope(m_player.world());
    Button* const button = m_player.hasJustTapped(place) ? nullptr : buttonOf(Display::current().touchedAt(place));
    const std::string name = button ? Coverage::fullName(*button) : "";
    // Cleared first, so that await returns at once when the touch hits no enabled button or an
    // exception.
    m_pressed = {};
    if (name.empty() || isException(name)) return;
    const std::string_view row = rowOf(name);
    m_pressed = {name, button, button->life(), sight::middleOf(*button), scaleOf(*button), row, placeOf(row)};
    m_before = look();
}

void Answers::await() {
    if (m_pressed.name.empty()) return;
    const WorldScope scope(m_player.world());
    // The life is asked before the pointer is used, since the press may have destroyed the button.
    const auto isThere = [&] { return m_pressed.life->alive && m_pressed.button->stage(); };
    if (isThere() && hasMoved()) return;
    // One time for each amount of the first look; isAnswered uses the same indices.
    m_restsSince.assign(m_before.amounts.size(), m_simulation.loop.now());
    m_last = m_before;
    for (const Duration end = m_simulation.loop.now() + longestAnswer; m_simulation.loop.now() < end;) {
        if (m_player.wantsEnd() || isAnswered()) return;
        m_simulation.let(betweenLooks);
    }
    if (!isThere() || !sight::reach(*m_pressed.button)) return;  // what it does is done for good
    throw std::runtime_error(m_player.name() + " presses \"" + m_pressed.name + "\" in vain, and sees " +
                             m_player.screen());
}

// The ratio catches shrinking as well as growing: from 0.5 to 0.56 is 12 percent and counts as
// moved, to 0.54 is 8 percent and doesn't.
bool Answers::hasMoved() const {
    return distance(sight::middleOf(*m_pressed.button), m_pressed.place) > slide ||
           std::abs(scaleOf(*m_pressed.button) / m_pressed.scale - 1) > growth;
}

// An amount that has changed and come to rest is an answer too.
bool Answers::isAnswered() {
    if (std::abs(placeOf(m_pressed.row) - m_pressed.rowPlace) > 1) return true;
    const Sight last = std::exchange(m_last, look());
    const std::vector<std::string>& amounts = m_last.amounts;
    // Leaving on a different number of amounts also keeps the loop below in range, since from here
    // on all the lists are equally long.
    if (m_last.words != m_before.words || amounts.size() != m_before.amounts.size()) return true;
    const Duration now = m_simulation.loop.now();
    for (std::size_t i = 0; i < amounts.size(); ++i) {
        if (amounts[i] != last.amounts[i]) m_restsSince[i] = now;
        // An amount that went from 100 to 150 counts once it has stood at 150 for 1200 ms. A
        // countdown starts its rest anew with each second, and an amount that is back at its old
        // value is no answer.
        if (amounts[i] != m_before.amounts[i] && now - m_restsSince[i] >= atRest) return true;
    }
    return false;
}

bool Answers::checkLooks() {
    const WorldScope scope(m_player.world());
    const Duration now = m_simulation.loop.now();
    if (now - std::exchange(m_lastLook, now) > longestPause) m_suspects.clear();  // they may have been away meanwhile
    std::map<const Node*, Suspect> suspects;
    sight::lookAtAll([&](Node& node) {
        if (!isForTaps(node) || !isDeaf(node)) return;
        const auto known = m_suspects.find(&node);
        // A new node can get the address of a destroyed one, so the life has to match too before
        // the earlier time is taken over.
        const bool isKnown = known != m_suspects.end() && known->second.life == node.life();
        const Suspect& suspect = suspects[&node] = isKnown ? known->second : Suspect{node.life(), now};
        if (now - suspect.since < longestPause) return;
        throw std::runtime_error(m_player.name() + " sees that \"" + Coverage::fullName(node) +
                                 "\" looks bright and can't be touched: " + m_player.screen());
    });
    // Only nodes that were deaf in this look are kept, so one that recovers in between starts
    // again from zero.
    m_suspects = std::move(suspects);
    return !m_suspects.empty();
}

}  // namespace marovell
