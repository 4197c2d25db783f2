#pragma once

#include "base/core/Culture.h"
#include "base/core/Event.h"
#include "base/engine/Math.h"

#include <filesystem>
#include <functional>
#include <string>

namespace tolvex {

// The program's connection to the operating system. Tests can set everything here.
class Application {
public:
    static Application& Get();

    Event<bool> OnFocus; // false: another window has the focus; the game keeps running
    Event<bool> OnPause; // true: minimised
    Event<> OnQuit;
    Event<> OnLowMemory;
    Event<std::string> OnLink; // a link that the system passes to the running game

    void SetFocused(bool value);
    void SetPaused(bool value);
    bool IsFocused() const { return focused; }
    bool IsPaused() const { return paused; }

    // Ends the loop after this frame.
    void Quit() { quitting = true; }
    bool IsQuitting() const { return quitting; }
    // Quits, then restarts the program with the same options.
    void Restart() { quitting = restarting = true; }
    bool IsRestarting() const { return restarting; }

    // Folders for the player's data and for files that can be created again. Both exist.
    std::filesystem::path dataFolder;
    std::filesystem::path cacheFolder;

    bool isPlaying = true; // false in tools that use the engine without a game
    bool isEditor = false;
    bool isReady = true; // false while the game is starting; screenshots wait until it is done
    std::string launchLink;
    std::string systemText;                            // "Debian GNU/Linux 12 (x86_64)"
    std::string systemCulture = Culture::SystemName(); // the system's language and region: "pt-BR"
    std::string deviceModel;
    std::string graphicsDevice;

    Vector2 screenSize{1280, 720};  // the window, in pixels
    Rect safeArea{0, 0, 1280, 720}; // the area without notches and rounded corners
    float dotsPerInch = 96;
    int targetFrameRate = 60; // maximum frames per second
    Event<> OnScreenChanged;
    void SetScreen(Vector2 size, Rect safe);
    void SetScreen(Vector2 size) { SetScreen(size, {0, 0, size.x, size.y}); }

    // Provided by the system. Without a window, these only store the last values.
    std::function<bool(const std::string&)> openUrl;
    std::string clipboard;
    Delegate<const std::string&> clipboardChanged;
    // False if there is no browser.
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
