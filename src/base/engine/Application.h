#pragma once

#include "base/core/Culture.h"
#include "base/core/Event.h"
#include "base/engine/Math.h"

#include <filesystem>
#include <functional>
#include <string>

namespace tolvex {

// The program as the system around it sees it. Everything here can be set by tests.
class Application {
public:
    static Application& Get();

    Event<bool> OnFocus; // false: another window is in front; the game runs on
    Event<bool> OnPause; // true: minimised
    Event<> OnQuit;
    Event<> OnLowMemory;
    Event<std::string> OnLink; // a link that the system hands to the running game

    void SetFocused(bool value);
    void SetPaused(bool value);
    bool IsFocused() const { return focused; }
    bool IsPaused() const { return paused; }

    // Ends the loop after this frame.
    void Quit() { quitting = true; }
    bool IsQuitting() const { return quitting; }
    // Quits, and starts the program again with the same options.
    void Restart() { quitting = restarting = true; }
    bool IsRestarting() const { return restarting; }

    // What the player keeps, and what can be made anew. Both exist.
    std::filesystem::path dataFolder;
    std::filesystem::path cacheFolder;

    bool isPlaying = true; // false in tools that use the engine without a game
    bool isEditor = false;
    bool isMobile = false;
    bool isReady = true; // false while the game is starting; a picture of it waits until it is done
    std::string launchLink;
    std::string systemText;                            // "Debian GNU/Linux 12 (x86_64)"
    std::string systemCulture = Culture::SystemName(); // the language and region that the system speaks: "pt-BR"
    std::string deviceModel;
    std::string graphicsDevice;

    Vector2 screenSize{1280, 720};  // the window, in pixels
    Rect safeArea{0, 0, 1280, 720}; // what no notch or curve covers
    float dotsPerInch = 96;
    int targetFrameRate = 60; // frames a second that the loop does not exceed
    Event<> OnScreenChanged;
    void SetScreen(Vector2 size, Rect safe);
    void SetScreen(Vector2 size) { SetScreen(size, {0, 0, size.x, size.y}); }

    // The system's part; without a window these remember what they were asked.
    std::function<bool(const std::string&)> openUrl;
    std::string clipboard;
    Delegate<const std::string&> clipboardChanged;
    // False when there is no browser to show it.
    bool OpenUrl(const std::string& url);
    void SetClipboard(const std::string& text);
    std::string lastOpenedUrl;

private:
    bool focused = true;
    bool paused = false;
    bool quitting = false;
    bool restarting = false;
};

}
