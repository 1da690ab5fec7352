#include "simulation/SimulatedPlayer.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "display/Display.h"
#include "shell/CJov.h"
#include "startup/JOV.h"
#include "startup/Settings.h"
#include "startup/social/WebSocialNetwork.h"
#include "startup/store/SimulatedStore.h"

namespace marovell {
namespace {

constexpr int finger = 1;

// All nodes that can be seen on both stages, the lowest first.
template <class Visit>
void visit(const std::shared_ptr<Node>& node, Visit look) {
    if (!node->visible()) return;
    look(*node);
    const auto* const container = dynamic_cast<const Container*>(node.get());
    if (!container) return;
    for (const auto& child : container->children()) visit(child, look);
}

template <class Visit>
void visitAll(Visit look) {
    for (Stage* const stage : {&Display::current().stage(), &Display::current().native()}) {
        for (const auto& node : stage->children()) visit(node, look);
    }
}

Point middleOf(const Node& node) {
    const Rect box = node.content();
    return node.toStage({box.x + box.width / 2, box.y + box.height / 2});
}

bool isReachable(const Button& button) {
    const Point place = middleOf(button);
    const Node* touched = Display::current().native().hitTest(place);
    if (!touched) touched = Display::current().stage().hitTest(place);
    while (touched && touched != &button) touched = touched->parent();
    return touched;
}

std::string nameOf(Button& button) {
    return button.name().empty() ? button.label().text() : button.name();
}

}  // namespace

SimulatedPlayer::SimulatedPlayer(std::string name, std::shared_ptr<TestGround> ground, Story& story)
    : m_name(std::move(name)), m_story(story), m_device(std::move(ground)) {}

void SimulatedPlayer::start() {
    end();
    m_story.tell(m_name, "starts the game");
    m_wantsEnd = false;
    const WorldScope scope(m_world.emplace(m_device.services));
    if (m_story.detail == Story::Detail::logs) {
        CDebug::getInstance().viewer = [this](std::string_view, std::string_view, std::string_view line, auto) {
            m_story.tell(m_name + "'s log", line);
            return true;
        };
    }
    m_device.device.quit.add({*m_world, [this] { m_wantsEnd = true; }});
    m_device.phone.purchases = std::make_unique<SimulatedStore>();
    m_device.phone.social = std::make_unique<WebSocialNetwork>();
    Display::current().native().add(std::make_shared<JOV>(Settings::read(), CJov::factory()));
    m_device.device.launched({});
}

void SimulatedPlayer::end() {
    if (m_world) m_story.tell(m_name, "ends the game");
    m_world.reset();
}

std::vector<Button*> SimulatedPlayer::buttons() {
    const WorldScope scope(*m_world);
    std::vector<Button*> buttons;
    visitAll([&](Node& node) {
        auto* const button = dynamic_cast<Button*>(&node);
        if (button && button->enabled() && isReachable(*button)) buttons.push_back(button);
    });
    return buttons;
}

Button* SimulatedPlayer::find(std::string_view button) {
    const auto all = buttons();
    const auto found = std::ranges::find_if(all, [&](Button* one) { return nameOf(*one) == button; });
    return found == all.end() ? nullptr : *found;
}

void SimulatedPlayer::press(Button& button) {
    const WorldScope scope(*m_world);
    if (m_story.detail != Story::Detail::none) {
        const std::string seen = screen();
        if (std::exchange(m_lastSeen, seen) != seen) m_story.tell(m_name, "sees " + seen);
    }
    m_story.tell(m_name, "presses \"" + nameOf(button) + "\"");
    tap(middleOf(button));
}

// On the uppermost stage that has something there, as in a window.
void SimulatedPlayer::tap(Point place) {
    Loop& loop = World::current().loop();
    loop.post({*m_world, [place] {
                   Display& display = Display::current();
                   if (!display.native().touches().began(finger, place)) display.stage().touches().began(finger, place);
               }});
    loop.after(80ms, {*m_world, [place] {
                          Display::current().native().touches().ended(finger, place);
                          Display::current().stage().touches().ended(finger, place);
                      }});
}

bool SimulatedPlayer::sees(std::string_view name) {
    const WorldScope scope(*m_world);
    return Display::current().findShown(name);
}

std::optional<std::string> SimulatedPlayer::read(std::string_view field) {
    const WorldScope scope(*m_world);
    const auto* const found = dynamic_cast<TextField*>(Display::current().findShown(field));
    return found ? std::optional(found->text()) : std::nullopt;
}

std::int64_t SimulatedPlayer::uid() {
    const WorldScope scope(*m_world);
    return std::stoll(CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID());
}

std::string SimulatedPlayer::screen() {
    const WorldScope scope(*m_world);
    std::string all;
    visitAll([&](Node& node) {
        if (auto* const button = dynamic_cast<Button*>(&node)) all += "[" + nameOf(*button) + "] ";
        const auto* const text = dynamic_cast<TextField*>(&node);
        if (text && !text->text().empty()) all += "\"" + text->text() + "\" ";
    });
    return all;
}

}  // namespace marovell
