#include "base/engine/backend/Window.h"

#include "base/core/Delegate.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Input.h"
#include "base/engine/InputMethod.h"
#include "base/engine/UnopenedUrls.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <X11/Xutil.h>
#include <X11/keysym.h>
#include <algorithm>
#include <array>
#include <cctype>
#include <chrono>
#include <functional>
#include <span>
#include <spawn.h>
#include <stdexcept>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#undef None

namespace tolvex {

namespace {

constexpr std::pair<SDL_Keycode, Key> keys[] = {
    {SDLK_ESCAPE, Key::Escape},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_TAB, Key::Tab},
    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},
    {SDLK_SPACE, Key::Space},
    {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},
    {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
    {SDLK_PAGEUP, Key::PageUp},
    {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_LSHIFT, Key::Shift},
    {SDLK_RSHIFT, Key::Shift},
    {SDLK_LCTRL, Key::Control},
    {SDLK_RCTRL, Key::Control},
    {SDLK_LALT, Key::Alt},
    {SDLK_RALT, Key::Alt},
    {SDLK_LGUI, Key::Command},
    {SDLK_RGUI, Key::Command},
    {SDLK_MENU, Key::Menu},
    {SDLK_AC_BACK, Key::Escape},
    {SDLK_MINUS, Key::Minus},
    {SDLK_KP_MINUS, Key::Minus},
    {SDLK_PLUS, Key::Plus},
    {SDLK_KP_PLUS, Key::Plus},
};

Key At(Key first, SDL_Keycode steps) {
    return static_cast<Key>(static_cast<std::int32_t>(first) + steps);
}

Key ToKey(const SDL_Keysym& pressed) {
    const SDL_Keycode code = pressed.sym;
    // For shortcuts, the letters of other scripts count as the Latin ones at their places.
    constexpr SDL_Keycode firstOfOtherScripts = 0x370;
    if (code >= firstOfOtherScripts && pressed.scancode >= SDL_SCANCODE_A && pressed.scancode <= SDL_SCANCODE_Z)
        return At(Key::A, pressed.scancode - SDL_SCANCODE_A);
    if (code >= SDLK_a && code <= SDLK_z) return At(Key::A, code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return At(Key::Digit0, code - SDLK_0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return At(Key::F1, code - SDLK_F1);
    const auto* found = std::ranges::find(keys, code, &std::pair<SDL_Keycode, Key>::first);
    return found == std::end(keys) ? Key::None : found->second;
}

bool IsKorean(std::string_view text) {
    const char32_t last = text.empty() ? 0 : Text::CodePoints(text).back();
    return (last >= 0x3131 && last <= 0x318E) || (last >= 0xAC00 && last <= 0xD7A3);
}

// Whether its text follows the key.
bool Writes(Key key) {
    return key == Key::None || key == Key::Space || key > Key::F12;
}

MouseButton ToButton(std::uint8_t button) {
    return button == SDL_BUTTON_RIGHT    ? MouseButton::Right
           : button == SDL_BUTTON_MIDDLE ? MouseButton::Middle
                                         : MouseButton::Left;
}

void ReadClipboard() {
    if (char* text = SDL_GetClipboardText()) {
        Application::Get().clipboard = text;
        SDL_free(text);
    }
}

// Checks the graphics driver with a hidden window. This is slow, so it only happens if there is a device.
bool HasGraphicsCard() {
    if (access("/dev/dri", F_OK) != 0 && access("/dev/nvidiactl", F_OK) != 0) return false;
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_HIDDEN | SDL_WINDOW_OPENGL);
    SDL_GLContext context = window ? SDL_GL_CreateContext(window) : nullptr;
    std::string name;
    if (context) {
        constexpr unsigned rendererName = 0x1F01;
        using GetString = const unsigned char* (*)(unsigned);
        if (const auto get = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString")))
            name = reinterpret_cast<const char*>(get(rendererName));
        SDL_GL_DeleteContext(context);
    }
    if (window) SDL_DestroyWindow(window);
    return !name.empty() && !name.starts_with("llvmpipe") && !name.starts_with("softpipe");
}

// A busy display, for example while our last window closes, may refuse the first connection, so try again.
void ConnectToDisplay() {
    constexpr int tries = 5;
    for (int i = 1; SDL_InitSubSystem(SDL_INIT_VIDEO) != 0; ++i) {
        if (i == tries) throw std::runtime_error(std::string("No display is available: ") + SDL_GetError());
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
}

}

Window::Window(const Options& options) : hidden(options.hidden), width(options.width), height(options.height) {
    // The rendering library needs an X server; other desktops provide one for compatibility.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // otherwise the click that activates the window is lost
    ConnectToDisplay();
    std::uint32_t flags = hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE;
    // On a small screen, the title bar or the lower edge would be outside.
    constexpr int titleBar = 48;
    SDL_Rect room;
    if (!hidden && SDL_GetDisplayUsableBounds(0, &room) == 0 && (room.w < width || room.h < height + titleBar))
        flags |= SDL_WINDOW_MAXIMIZED;
    window =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (!window) throw std::runtime_error(std::string("The window cannot be opened: ") + SDL_GetError());
    samples = !hidden && HasGraphicsCard() ? 4 : 0;
    SDL_SetWindowMinimumSize(window, 640, 360);
    SDL_StopTextInput(); // until a text field is selected

    Application& application = Application::Get();
    application.SetScreen({static_cast<float>(width), static_cast<float>(height)});
    if (float dots = 0; SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), nullptr, &dots, nullptr) == 0)
        application.dotsPerInch = dots;
    application.openUrl = [this](const std::string& url) { return OpenUrl(url); };
    application.clipboardChanged =
        Delegate<const std::string&>([](const std::string& text) { SDL_SetClipboardText(text.c_str()); });
}

Window::~Window() {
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

// Without a selected text field, all keys belong to the game. Otherwise the list of proposals appears at the caret.
void Window::GuideInputMethod() {
    InputMethod& method = Process::Get<InputMethod>();
    const bool ends = std::exchange(method.isInterrupted, false) || !method.caret;
    if (ends && SDL_IsTextInputActive()) SDL_StopTextInput();
    if (!method.caret) return;
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    if (*method.caret == caret) return;
    caret = *method.caret;
    const SDL_Rect area{static_cast<int>(caret.x), height - static_cast<int>(caret.Top()),
                        static_cast<int>(caret.width), static_cast<int>(caret.height)};
    SDL_SetTextInputRect(&area);
}

void Window::ReadEvents() {
    LookAfterOpeners();
    GuideInputMethod();
    hasAnswered = false;
    // A key that ends a Korean syllable, such as a space, arrives before the syllable, so keys come last.
    const bool keysComeLast = isKorean;
    std::vector<std::function<void()>> later;
    bool isWriting = false;
    bool isTaken = false;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        const bool isKey = event.type == SDL_KEYDOWN || event.type == SDL_KEYUP;
        if (isTaken && event.type == SDL_KEYDOWN) later.pop_back();
        isTaken =
            SDL_IsTextInputActive() && event.type == SDL_SYSWMEVENT && event.syswm.msg->msg.x11.event.type == KeyPress;
        if (isTaken)
            later.push_back([this, pressed = event.syswm.msg->msg.x11.event] { PressUnused(pressed); });
        else if (keysComeLast && isKey)
            later.push_back([this, event] { Read(event); });
        else if (keysComeLast && isWriting && event.type == SDL_TEXTINPUT)
            later.push_back([text = std::string(event.text.text)] { Process::Get<Input>().Type(text); });
        else
            Read(event);
        isWriting = event.type == SDL_KEYDOWN && Writes(ToKey(event.key.keysym));
    }
    for (const auto& read : later)
        read();
}

// Some input methods, above all for Korean, take every key and return those that they don't use in a way that the
// library ignores. This recognises them.
void Window::PressUnused(const XEvent& event) {
    XKeyEvent pressed = event.xkey;
    constexpr SDL_Keycode movements[] = {SDLK_HOME, SDLK_LEFT,   SDLK_UP,       SDLK_RIGHT,
                                         SDLK_DOWN, SDLK_PAGEUP, SDLK_PAGEDOWN, SDLK_END};
    std::array<char, 8> text{};
    KeySym symbol = 0;
    XLookupString(&pressed, text.data(), text.size() - 1, &symbol, nullptr);
    const bool moves = symbol >= XK_Home && symbol <= XK_End;
    const bool isPrinted = text[0] >= ' ' && text[0] <= '~';
    const bool isSwitch = text[0] == ' ' && (pressed.state & ShiftMask) != 0; // to Latin letters
    if ((pressed.state & (ControlMask | Mod1Mask)) != 0 || std::isalpha(text[0]) || isSwitch || (!text[0] && !moves))
        return;
    const bool isFree = !hasAnswered && Process::Get<InputMethod>().composition.empty();
    const bool endsSyllable = hasAnswered && isKorean && symbol != XK_BackSpace;
    if (!(endsSyllable || (isFree && (isKorean || !isPrinted)))) return;
    Input& input = Process::Get<Input>();
    const Key key = ToKey({.sym = moves ? movements[symbol - XK_Home] : text[0]});
    input.Press(key);
    input.Release(key);
    if (isPrinted) input.Type(text.data());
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
        return;
    }
    case SDL_KEYDOWN: {
        const Key key = ToKey(event.key.keysym);
        // The library doesn't report what other programs copy.
        if (key == Key::V && (event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI)) != 0) ReadClipboard();
        return input.Press(key);
    }
    case SDL_KEYUP:
        return input.Release(ToKey(event.key.keysym));
    case SDL_TEXTINPUT: {
        InputMethod& method = Process::Get<InputMethod>();
        method.composition.clear();
        hasAnswered = true;
        isKorean = IsKorean(event.text.text);
        if (std::exchange(method.kept, {}) != event.text.text) input.Type(event.text.text);
        return;
    }
    case SDL_TEXTEDITING: {
        InputMethod& method = Process::Get<InputMethod>();
        const std::string before = method.composition;
        if (event.edit.start == 0) method.composition.clear(); // long ones come in parts
        method.composition += event.edit.text;
        hasAnswered = hasAnswered || method.composition != before;
        if (method.composition.empty()) return;
        method.kept.clear();
        isKorean = IsKorean(method.composition);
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
