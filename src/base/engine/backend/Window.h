#pragma once

#include "base/engine/Math.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

struct SDL_Window;
union SDL_Event;

namespace tolvex {

enum class Key : std::int32_t;
enum class MouseButton : std::int32_t;

// The window on the desktop. It tells the game's input and application what happens to it.
class Window {
public:
    struct Options {
        std::string title = "Hollowgrip";
        int width = 1280;
        int height = 720;
        bool hidden = false; // for pictures: it keeps the wanted size whatever the desktop says
    };
    explicit Window(const Options& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Call it before each frame.
    void ReadEvents();
    // Where the desktop lets a window do so.
    void ComeToFront();
    // Of the desktop's window system.
    std::uintptr_t Handle() const;
    int Width() const { return width; }
    int Height() const { return height; }
    // For each pixel: one where the processor has to draw.
    int Samples() const { return samples; }

private:
    void Read(const SDL_Event& event);
    void ReadWindowEvent(const SDL_Event& event);
    // How often a finger has come down there in quick succession.
    int CountTap(Vector2 place, std::uint32_t milliseconds);
    bool OpenUrl(std::string url);
    void LookAfterOpeners();

    SDL_Window* window = nullptr;
    bool hidden;
    int width;
    int height;
    int samples;
    // Programs that look for a browser. Some end at once, others only with the browser.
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
