#include "display/window/Window.h"

#include <GLES2/gl2.h>
#include <SDL.h>

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <string_view>

#include "display/Display.h"
#include "display/FullScreen.h"
#include "display/Keyboard.h"
#include "display/drawing/Renderer.h"
#include "display/window/WindowManager.h"
#include "platform/Loop.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"

namespace marovell {

constexpr std::string_view sizeRecord = "window";
constexpr int framesForOneInBackground = 3;  // a slow machine misses some anyway, so that two would save little

// What docks and panels leave of the display, below the room for a title bar.
static Rect roomOnDisplay() {
    constexpr int titleBar = 40;
    SDL_Rect room{};
    SDL_GetDisplayUsableBounds(0, &room);
    return {double(room.x), double(room.y + titleBar), double(room.w), double(room.h - titleBar)};
}

// The system's part of a window. It goes last.
struct Window::Context {
    Context(const std::string& title, int width, int height, Uint32 flags = 0) {
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail();
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");  // so that only signals come as SDL_QUIT
        SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);            // which tells of the window's end
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        window = SDL_CreateWindow(title.c_str(), 0, 0, width, height,
                                  SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | flags);
        if (!window || !(graphics = SDL_GL_CreateContext(window))) fail();
        SDL_GL_SetSwapInterval(0);  // the loop gives the beat
        SDL_StopTextInput();
        const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
        drawsSlowly = renderer.starts_with("llvmpipe");
        keepsPicture = drawsSlowly && SDL_GetCurrentVideoDriver() == std::string_view("x11");
    }
    ~Context() {
        SDL_GL_DeleteContext(graphics);
        SDL_DestroyWindow(window);
        SDL_FlushEvent(SDL_WINDOWEVENT);  // what it still had to tell would be taken for news of the next one
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    Context(const Context&) = delete;
    Context& operator=(const Context&) = delete;

    // Of a window that is still to be opened. The software renderer gets one of X11 if it can, where it has less to
    // draw.
    static std::unique_ptr<Context> hidden(const std::string& title);

    // In the middle of the room.
    void open(const Rect& room, const WindowSize& size) {
        const auto toMiddle = [&] {
            SDL_SetWindowPosition(window, int(room.x + (room.width - size.width) / 2),
                                  int(room.y + (room.height - size.height) / 2));
        };
        SDL_SetWindowMinimumSize(window, WindowSize::leastWidth, WindowSize::leastHeight);
        SDL_SetWindowSize(window, size.width, size.height);
        toMiddle();
        SDL_ShowWindow(window);
        SDL_PumpEvents();  // tells how high the title bar is, above which X11 has put the window
        toMiddle();
        if (size.isFull) fillScreen(true);
    }

    void fillScreen(bool on) const {
        if (on && !canFillScreen(window)) return;  // or most of the picture would lie outside
        SDL_SetWindowFullscreen(window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }

    [[noreturn]] static void fail() { throw std::runtime_error(std::string("no window: ") + SDL_GetError()); }

    SDL_Window* window = nullptr;
    SDL_GLContext graphics = nullptr;

    // The software renderer pays for every pixel with the processor's time.
    bool drawsSlowly = false;

    // It also draws into a single picture and shows copies of it. A graphics card changes between several.
    bool keepsPicture = false;
};

std::unique_ptr<Window::Context> Window::Context::hidden(const std::string& title) {
    const auto make = [&] {
        return std::make_unique<Context>(title, Stage::stageWidth, Stage::stageHeight, SDL_WINDOW_HIDDEN);
    };
    auto context = make();
    if (!context->drawsSlowly || SDL_GetCurrentVideoDriver() != std::string_view("wayland")) return context;
    context.reset();
    if (SDL_VideoInit("x11") != 0) SDL_VideoInit(nullptr);
    return make();
}

Window::Window(const std::string& title, Records records) : Window(Context::hidden(title)) {
    m_records.emplace(std::move(records));
    const Rect room = roomOnDisplay();
    const auto left = WindowSize::read(m_records->read(sizeRecord).value_or(""));
    m_size = left && left->fits(room) ? *left
                                      : WindowSize::suiting(room, Display::current().area(), !m_context->drawsSlowly);
    m_context->open(room, m_size);
}

Window::Window(const std::string& title, int width, int height)
    : Window(std::make_unique<Context>(title, width, height)) {}

Window::Window(std::unique_ptr<Context> context)
    : m_context(std::move(context)), m_renderer(std::make_unique<Renderer>()) {
    measure();
    Keyboard& keyboard = Keyboard::current();
    keyboard.writeClipboard = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
    keyboard.readClipboard = [] {
        const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
        return std::string(text.get());
    };
    keyboard.forgetComposed = [] {
        SDL_StopTextInput();
        SDL_StartTextInput();
    };
    FullScreen::current().request = Callback<void(bool)>(*this, [this](bool on) { m_context->fillScreen(on); });
    World::current().loop().everyFrame({*this, [this](Duration) { frame(); }});
}

Window::Window(ForPictures size)
    : m_context(std::make_unique<Context>("", size.width, size.height)), m_renderer(std::make_unique<Renderer>()) {}

Window::~Window() {
    rememberSize();
}

void Window::frame() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        World::current().loop().guard([&] { handle(event); });
    }
    m_input.followEntry();
    World::current().loop().post({*this, [this] { present(); }});  // once the clocks have had this frame too
}

void Window::present() {
    if (m_minimised) return;  // phones end a program that uses the graphics card in the background
    m_leftOut = m_inBackground && m_context->drawsSlowly ? (m_leftOut + 1) % framesForOneInBackground : 0;
    if (m_leftOut != 0) return;
    SDL_PumpEvents();
    if (SDL_HasEvent(SDL_WINDOWEVENT)) return;  // a new size brings an empty picture, which can't be mended
    Display& display = Display::current();
    const bool stageChanged = m_renderer->differs(display.stage());
    const bool nativeChanged = m_renderer->differs(display.native());
    if (!stageChanged && !nativeChanged && !m_outdated) return;
    if (m_context->keepsPicture && !m_outdated) {
        m_renderer->mend(m_view, {&display.stage(), &display.native()});
    } else {
        draw();
    }
    SDL_GL_SwapWindow(m_context->window);
    m_outdated = false;
}

void Window::handle(const SDL_Event& event) {
    Device& device = World::current().platform().device;
    m_input.handle(event);
    if (event.type == SDL_QUIT || isDestroyed(m_context->window, event)) device.quit();
    if (event.type == SDL_DROPFILE || event.type == SDL_DROPTEXT) {  // also how a phone hands over a link
        const std::unique_ptr<char, void (*)(void*)> link(event.drop.file, SDL_free);
        device.launched({link.get()});
    }
    if (event.type == SDL_RENDER_DEVICE_RESET) {  // the system has made a new graphics context
        m_renderer = std::make_unique<Renderer>();
        m_outdated = true;
    }
    if (event.type != SDL_WINDOWEVENT) return;
    switch (event.window.event) {
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            m_minimised = true;
            device.active(false);
            break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_SHOWN:
            m_minimised = false;
            m_outdated = true;
            device.active(true);
            break;
        case SDL_WINDOWEVENT_CLOSE:
            device.close();
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            m_inBackground = event.window.event == SDL_WINDOWEVENT_FOCUS_LOST;
            break;
        case SDL_WINDOWEVENT_EXPOSED:
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            measure();
            FullScreen::current().report(SDL_GetWindowFlags(m_context->window) & SDL_WINDOW_FULLSCREEN);
            World::current().loop().after(1s, {*this, [this] { rememberSize(); }});  // it has settled by then
            break;
        default:
            break;
    }
}

void Window::measure() {
    int units = 0, width = 0, height = 0;
    SDL_GetWindowSize(m_context->window, &units, nullptr);
    SDL_GL_GetDrawableSize(m_context->window, &width, &height);
    m_outdated = true;
    if (units <= 0 || width <= 0 || height <= 0) return;  // as some systems say of a minimised window
    m_view = Viewport(width, height, Display::current().area());
    m_input.measure(m_view, double(width) / units);
    Display::current().density(m_view.density);
}

// What the window had before it was maximised or filled the screen is what it goes back to.
void Window::rememberSize() {
    const Uint32 flags = SDL_GetWindowFlags(m_context->window);
    if (!m_records || flags & SDL_WINDOW_MINIMIZED) return;
    WindowSize size = m_size;
    size.isFull = flags & SDL_WINDOW_FULLSCREEN;
    if (!size.isFull && !(flags & SDL_WINDOW_MAXIMIZED)) {
        SDL_GetWindowSize(m_context->window, &size.width, &size.height);
    }
    if (std::exchange(m_size, size) != size) m_records->write(sizeRecord, size.record());
}

void Window::icon(Pixels picture) {
    constexpr int bits = 32;
    SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormatFrom(picture.bytes.data(), picture.width, picture.height,
                                                                    bits, 4 * picture.width, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(m_context->window, surface);
    SDL_FreeSurface(surface);
}

void Window::comeToFront() {
    bringToFront(m_context->window);
}

void Window::draw() {
    m_renderer->begin(m_view);
    m_renderer->draw(Display::current().stage());
    m_renderer->draw(Display::current().native());
}

Pixels Window::picture() {
    measure();
    draw();  // finds out what has grown since the last picture, and needs finer tiles
    draw();
    return m_renderer->picture();
}

}  // namespace marovell
