#pragma once

#include <memory>
#include <string>

#include "display/drawing/Viewport.h"
#include "display/window/WindowInput.h"
#include "display/window/WindowSize.h"
#include "platform/Owner.h"
#include "platform/reader/Pixels.h"
#include "platform/storage/Records.h"

struct SDL_Window;

namespace marovell {

class Renderer;

// The window in which a world's Display is seen. Sixty times a second it hands on what the player did, and draws if
// anything on the stages has changed. Its size, and whether it can be seen, make no difference to the game.
class Window : public Owner {
public:
    // In the middle of the display: as the player left it, which the records tell, or in a size that suits the display.
    Window(const std::string& title, Records records);
    Window(const std::string& title, int width, int height);  // in the desktop's units, which can be several pixels

    // One that belongs to no world, takes no input and draws only for picture(), whichever world is current then.
    struct ForPictures {
        int width = 1334, height = 750;
    };
    explicit Window(ForPictures size);
    ~Window() override;

    void icon(Pixels picture);
    void comeToFront();

    // What it shows now, in its own pixels.
    Pixels picture();

private:
    struct Context;

    explicit Window(std::unique_ptr<Context> context);
    void frame();
    void handle(const SDL_Event& event);
    void measure();
    void rememberSize();
    void present();
    void draw();

    std::unique_ptr<Context> m_context;
    std::unique_ptr<Renderer> m_renderer;
    std::optional<Records> m_records;
    WindowSize m_size;  // when it is neither maximised nor fills the screen
    Viewport m_view;
    WindowInput m_input;
    bool m_minimised = false;
    bool m_inBackground = false;  // while the player does something else
    int m_leftOut = 0;            // frames there since the last that was drawn, to spare a slow machine
    bool m_outdated = true;       // it must be drawn, whether or not the stages have changed
};

}  // namespace marovell
