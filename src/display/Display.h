#pragma once

#include <memory>
#include <optional>

#include "display/Stage.h"
#include "display/Textures.h"
#include "platform/World.h"

namespace marovell {

// What a world shows, with a window or without: the engine's stage, which is made anew after each sign-out, and above
// it the native one, which stays. Sign-in screen and native dialogs are on that one, since they are there before the
// engine runs.
class Display {
public:
    static Display& current() { return World::current().single<Display>(); }

    Stage& stage() { return *m_stage; }
    Stage& native() { return *m_native; }

    // The pictures that the program is delivered with, by the names of the drawings in assets/builtin/.
    Textures& builtIn() { return m_builtIn; }

    // How far down the stages reach. Screens take Stage::stageHeight; in a browser something lies below them.
    double height() const { return m_height; }
    void height(double height) { m_height = height; }
    Rect area() const { return {0, 0, Stage::stageWidth, m_height}; }

    // What fingers and mouse do, on the native stage where that has something, else on the engine's.
    Node* touchedAt(Point place);
    std::optional<Point> placeToTouch(const Node& node);  // something may lie over a part of it, or over all
    void began(int finger, Point place);
    void moved(int finger, Point place);
    void ended(int finger, Point place);
    void hover(Point place);
    void wheel(Point place, double steps);

    // Ends all that is on the engine's stage and on its clock, and begins with an empty one.
    void restart();

    // The pixels of the window to one stage unit.
    void density(double density);

private:
    friend class World;
    Display() = default;

    Textures m_builtIn;
    double m_height = Stage::stageHeight;
    std::shared_ptr<Stage> m_stage = std::make_shared<Stage>();
    std::shared_ptr<Stage> m_native = std::make_shared<Stage>();
};

}  // namespace marovell
