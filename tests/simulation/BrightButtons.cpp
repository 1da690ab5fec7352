#include "simulation/BrightButtons.h"

#include <stdexcept>

#include "display/Button.h"
#include "display/Display.h"
#include "driver/Sight.h"
#include "simulation/Coverage.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

constexpr Duration longestPause = 2s;  // in which a button takes no touch, as while it slides in

// Whether a node is drawn later than another of the same stage, and is not in it.
bool liesOver(const Node& node, const Node& other) {
    std::vector<const Node*> path;
    for (const Node* one = &other; one; one = one->parent()) path.push_back(one);
    for (const Node* one = &node; one->parent(); one = one->parent()) {
        const auto common = std::ranges::find(path, one->parent());
        if (common == path.end()) continue;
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
    constexpr double leastAlpha = 0.6, leastLight = 0.7, leastColour = 0.5;
    const Point middle = sight::middleOf(button);
    double alpha = 1, light = 1, colour = 1;
    bool isClosed = false;
    for (const Node* node = &button; node; node = node->parent()) {
        const auto* const outer = dynamic_cast<const Button*>(node);
        if (outer && !outer->enabled()) return false;
        if (node->name() == "lifted") return false;  // the hostess only shows it
        if (node->clip() && !node->clip()->area.contains(node->fromStage(middle))) return false;
        alpha *= node->alpha();
        light *= double(std::max({node->tint() >> 16 & 255, node->tint() >> 8 & 255, node->tint() & 255})) / 255;
        colour *= node->saturation();
        isClosed |= !node->touchable();
    }
    if (!isClosed || alpha < leastAlpha || light < leastLight || colour < leastColour) return false;
    if (!Display::current().area().contains(middle)) return false;
    const Node* const touched = Display::current().touchedAt(middle);
    return !touched || !liesOver(*touched, button);
}

}  // namespace

bool BrightButtons::check() {
    const WorldScope scope(m_player.world());
    const Duration now = m_simulation.loop.now();
    if (now - std::exchange(m_lastLook, now) > longestPause) m_suspects.clear();  // they may have been away meanwhile
    std::map<const Node*, Suspect> suspects;
    sight::lookAtAll([&](Node& node) {
        if (!isForTaps(node) || !isDeaf(node)) return;
        const auto known = m_suspects.find(&node);
        const bool isKnown = known != m_suspects.end() && known->second.life == node.life();
        const Suspect& suspect = suspects[&node] = isKnown ? known->second : Suspect{node.life(), now};
        if (now - suspect.since < longestPause) return;
        throw std::runtime_error(m_player.name() + " sees that \"" + Coverage::fullName(node) +
                                 "\" looks bright and can't be touched: " + m_player.screen());
    });
    m_suspects = std::move(suspects);
    return !m_suspects.empty();
}

}  // namespace marovell
