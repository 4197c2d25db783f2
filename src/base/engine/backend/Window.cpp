#include "base/engine/backend/Window.h"

#include "base/core/Delegate.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/Input.h"
#include "base/engine/UnopenedUrls.h"
#include "base/engine/backend/Keyboard.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <memory>
#include <span>
#include <spawn.h>
#include <stdexcept>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#undef None

namespace tolvex {

namespace {

MouseButton ToButton(std::uint8_t button) {
    return button == SDL_BUTTON_RIGHT    ? MouseButton::Right
           : button == SDL_BUTTON_MIDDLE ? MouseButton::Middle
                                         : MouseButton::Left;
}

// Checks the graphics driver with a hidden window. This is slow, so it only happens if there is a device. The drawing
// library gets the version of an ordinary context, even if the driver offers a newer one in the core profile.
Window::Card FindCard() {
    if (access("/dev/dri", F_OK) != 0 && access("/dev/nvidiactl", F_OK) != 0) return Window::Card::None;
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_HIDDEN | SDL_WINDOW_OPENGL);
    SDL_GLContext context = window ? SDL_GL_CreateContext(window) : nullptr;
    std::string name;
    std::string version;
    if (context) {
        constexpr unsigned rendererName = 0x1F01;
        constexpr unsigned openGlVersion = 0x1F02;
        using GetString = const char* (*)(unsigned);
        if (const auto get = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"))) {
            name = get(rendererName);
            version = get(openGlVersion);
        }
        SDL_GL_DeleteContext(context);
    }
    if (window) SDL_DestroyWindow(window);
    if (version < "3.3") return Window::Card::TooWeak;
    return name.starts_with("llvmpipe") || name.starts_with("softpipe") ? Window::Card::None : Window::Card::Usable;
}

// A busy display, for example while our last window closes, may refuse the first connection, so try again.
void ConnectToDisplay() {
    constexpr int tries = 5;
    for (int i = 1; SDL_InitSubSystem(SDL_INIT_VIDEO) != 0; ++i) {
        if (i == tries) throw std::runtime_error(std::string("No display is available: ") + SDL_GetError());
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
}

// On a small screen, the title bar or the lower edge would be outside. On a large one, the texts would be tiny.
bool IsBetterMaximized(const Window::Options& options) {
    SDL_Rect screen;
    SDL_Rect room; // without the desktop's own bars
    if (SDL_GetDisplayBounds(0, &screen) != 0 || SDL_GetDisplayUsableBounds(0, &room) != 0) return false;
    constexpr int titleBar = 48;
    const bool isTooLarge = room.w < options.width || room.h < options.height + titleBar;
    const bool isTiny = 2 * options.width <= screen.w && 2 * options.height <= screen.h;
    return isTooLarge || (isTiny && options.fillsLargeScreen);
}

}

Window::Window(const Options& options) : hidden(options.hidden), width(options.width), height(options.height) {
    // The rendering library needs an X server; other desktops provide one for compatibility. Players may have chosen
    // another driver for all games.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "x11", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // otherwise the click that activates the window is lost
    // The keyboard passes the keys to the input method. The library must not do so too.
    const char* const set = std::getenv("XMODIFIERS");
    const std::string chosen = set ? set : "";
    setenv("XMODIFIERS", "@im=none", 1);
    ConnectToDisplay();
    chosen.empty() ? unsetenv("XMODIFIERS") : setenv("XMODIFIERS", chosen.c_str(), 1);
    std::uint32_t flags = hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE;
    if (!hidden && IsBetterMaximized(options)) flags |= SDL_WINDOW_MAXIMIZED;
    window =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (!window) throw std::runtime_error(std::string("The window cannot be opened: ") + SDL_GetError());
    static const Card found = FindCard(); // tests open many windows
    card = found;
    SDL_SetWindowMinimumSize(window, 640, 360);
    SDL_StopTextInput(); // the keyboard reads it
    keyboard = std::make_unique<Keyboard>(Handle());

    Application& application = Application::Get();
    application.SetScreen({static_cast<float>(width), static_cast<float>(height)});
    if (float dots = 0; SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), nullptr, &dots, nullptr) == 0)
        application.dotsPerInch = dots;
    application.openUrl = [this](const std::string& url) { return OpenUrl(url); };
    application.clipboardChanged =
        Delegate<const std::string&>([](const std::string& text) { SDL_SetClipboardText(text.c_str()); });
}

Window::~Window() {
    keyboard.reset();
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::WatchInnerWindows() {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info)) return;
    ::Display* const desktop = info.info.x11.display;
    ::Window root = 0;
    ::Window parent = 0;
    ::Window* inner = nullptr;
    unsigned count = 0;
    if (!XQueryTree(desktop, info.info.x11.window, &root, &parent, &inner, &count) || !inner) return;
    for (const ::Window one : std::span(inner, count))
        XSelectInput(desktop, one, ExposureMask | VisibilityChangeMask);
    XFree(inner);
    XSync(desktop, 0); // the library may close its window before the next request
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
}

void Window::ShowError(const char* text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Hollowgrip", text, nullptr);
}

void Window::ComeToFront() {
    if (hidden) return;
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
}

std::uintptr_t Window::Handle() const {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info)) throw std::runtime_error(SDL_GetError());
    return info.info.x11.window;
}

// SDL_OpenURL always reports success, so start the program here and watch it.
bool Window::OpenUrl(std::string url) {
    std::string program = "xdg-open";
    char* const words[] = {program.data(), url.data(), nullptr};
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID); // the browser must keep running after the game
    pid_t started = 0;
    const bool isStarted = posix_spawnp(&started, words[0], nullptr, &attributes, words, environ) == 0;
    posix_spawnattr_destroy(&attributes);
    if (isStarted) openers.push_back({started, url});
    return isStarted;
}

void Window::LookAfterOpeners() {
    for (const Opener& opener : std::vector(openers)) {
        int status = 0;
        if (waitpid(opener.program, &status, WNOHANG) == 0) continue;
        std::erase_if(openers, [&](const Opener& one) { return one.program == opener.program; });
        if (!WIFEXITED(status) || WEXITSTATUS(status) != 0) Process::Get<UnopenedUrls>().OnFound(opener.url);
    }
}

void Window::ReadEvents() {
    LookAfterOpeners();
    keyboard->Read(height); // first: a key that was pressed before the window lost the focus is released then
    for (SDL_Event event; SDL_PollEvent(&event);)
        Read(event);
}

int Window::CountTap(Vector2 place, std::uint32_t milliseconds) {
    constexpr std::uint32_t longestPause = 350;
    const float reach = 0.05F * static_cast<float>(height);
    const bool again = milliseconds - tap.milliseconds < longestPause && (place - tap.place).Length() < reach;
    tap = {place, milliseconds, again ? tap.count + 1 : 1};
    return tap.count;
}

void Window::Read(const SDL_Event& event) {
    Input& input = Process::Get<Input>();
    // The game's origin is the lower left corner.
    const auto place = [this](auto x, auto y) {
        return Vector2{static_cast<float>(x), static_cast<float>(height) - static_cast<float>(y)};
    };
    const auto touched = [this](const SDL_TouchFingerEvent& finger) {
        return Vector2{finger.x * static_cast<float>(width), (1 - finger.y) * static_cast<float>(height)};
    };
    switch (event.type) {
    case SDL_QUIT:
        return Application::Get().Quit();
    case SDL_WINDOWEVENT:
        exposed = true;
        return ReadWindowEvent(event);
    case SDL_SYSWMEVENT: {
        const XEvent& desktop = event.syswm.msg->msg.x11.event;
        exposed = exposed || desktop.type == Expose;
        if (desktop.type == VisibilityNotify) covered = desktop.xvisibility.state == VisibilityFullyObscured;
        // SDL doesn't tell when another program takes only the keyboard, and with it the release of a held key.
        if (desktop.type == FocusOut) input.ReleaseAll();
        return;
    }
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID) input.MoveMouse(place(event.motion.x, event.motion.y));
        return;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.which == SDL_TOUCH_MOUSEID) return;
        input.MoveMouse(place(event.button.x, event.button.y));
        if (event.type == SDL_MOUSEBUTTONDOWN)
            input.Press(ToButton(event.button.button));
        else
            input.Release(ToButton(event.button.button));
        return;
    case SDL_MOUSEWHEEL:
        return input.TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
    case SDL_FINGERDOWN:
        return input.BeginTouch(event.tfinger.fingerId, touched(event.tfinger),
                                CountTap(touched(event.tfinger), event.tfinger.timestamp));
    case SDL_FINGERMOTION:
        return input.MoveTouch(event.tfinger.fingerId, touched(event.tfinger));
    case SDL_FINGERUP:
        return input.EndTouch(event.tfinger.fingerId);
    default:
        return;
    }
}

void Window::ReadWindowEvent(const SDL_Event& event) {
    Application& application = Application::Get();
    switch (event.window.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        if (hidden) return;
        width = event.window.data1;
        height = event.window.data2;
        return application.SetScreen({static_cast<float>(width), static_cast<float>(height)});
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        return application.SetFocused(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
        Process::Get<Input>().ReleaseAll();
        return application.SetFocused(false);
    case SDL_WINDOWEVENT_MINIMIZED:
        return application.SetPaused(true);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
        return application.SetPaused(false);
    case SDL_WINDOWEVENT_CLOSE:
        return application.Quit();
    default:
        return;
    }
}

}
