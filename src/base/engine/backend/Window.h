#pragma once

#include "base/engine/Math.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

struct SDL_Window;
union SDL_Event;

namespace tolvex {

class Keyboard;
enum class MouseButton : std::int32_t;

// The desktop window. Passes its events to Input and Application.
class Window {
public:
    struct Options {
        std::string title = "Hollowgrip";
        int width = 1280;
        int height = 720;
        bool fillsLargeScreen = false; // if the window would cover at most a quarter of it
        bool hidden = false;           // for screenshots: keeps the requested size regardless of the desktop
    };
    explicit Window(const Options& options);
    ~Window();
    // Shows an error in a window of its own and waits until the player has closed it. Needs no graphics driver.
    static void ShowError(const char* text);
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Call before each frame.
    void ReadEvents();
    // Also notices when another window covers or uncovers the drawing library's window, which lies inside this one.
    void WatchInnerWindows();
    // Whether other windows hide this one completely. Desktops that blend their windows don't report it.
    bool IsCovered() const { return covered; }
    // Whether the desktop may have lost the picture since the last call.
    bool TakeExposure() { return std::exchange(exposed, false); }
    // Only if the desktop allows it.
    void ComeToFront();
    // The native window handle.
    std::uintptr_t Handle() const;
    int Width() const { return width; }
    int Height() const { return height; }
    // Samples per pixel; 1 with software rendering.
    int Samples() const { return card == Card::Usable && !hidden ? 4 : 0; }
    // TooWeak: the drawing library can't use it.
    enum class Card : std::uint8_t { None, TooWeak, Usable };
    Card GraphicsCard() const { return card; }

private:
    void Read(const SDL_Event& event);
    void ReadWindowEvent(const SDL_Event& event);
    // Counts quick successive taps at the same position.
    int CountTap(Vector2 place, std::uint32_t milliseconds);
    bool OpenUrl(std::string url);
    void LookAfterOpeners();

    SDL_Window* window = nullptr;
    std::unique_ptr<Keyboard> keyboard;
    bool hidden;
    int width;
    int height;
    Card card;
    bool exposed = false;
    bool covered = false;
    // Started programs that open a URL. Some exit immediately, others when the browser closes.
    struct Opener {
        int program;
        std::string url;
    };
    std::vector<Opener> openers;
    struct {
        Vector2 place;
        std::uint32_t milliseconds = 0;
        int count = 0;
    } tap;
};

}
