#include "base/engine/backend/FrameLoop.h"

#include "base/engine/Application.h"
#include "base/engine/Stage.h"
#include "base/engine/World.h"
#include "base/engine/backend/Display.h"

#include <algorithm>
#include <thread>

namespace tolvex {

namespace {

constexpr std::chrono::steady_clock::duration zero{};
constexpr std::chrono::steady_clock::duration frameWithoutFocus = std::chrono::milliseconds(200);
constexpr std::chrono::steady_clock::duration longestPause = std::chrono::milliseconds(200);
constexpr std::chrono::steady_clock::duration timeForTextures = std::chrono::milliseconds(25);
constexpr std::chrono::steady_clock::duration lateWakeUp = std::chrono::microseconds(250);

}

void FrameLoop::Step() {
    const Application& application = Application::Get();
    const auto frame =
        std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / application.targetFrameRate));
    const Clock::time_point now = Clock::now();
    display.ReadEvents();
    // Starting the game takes many steps that load something or wait for a response. Skip rendering for most of them.
    const bool isStarting = !application.isReady;
    const bool isResting = !application.IsFocused() && Stage::Get().restsWithoutFocus;
    const auto pause = isResting ? std::max(frame, frameWithoutFocus) : isStarting ? frame : zero;
    display.isDrawing = !display.IsCovered() && now - drawn >= pause;
    display.preparesUntil = pause == zero ? std::optional(now + timeForTextures) : std::nullopt;
    World::Current().Step(std::chrono::duration<double>(now - last).count());
    last = now;
    // Without a graphics card, drawing is slow. Leave most of the time for loading.
    const Clock::time_point end = Clock::now();
    if (display.isDrawing) drawn = isStarting ? end + std::min(3 * (end - now), longestPause) : end;
    // The system wakes the game slightly late, so plan for that; vertical sync waits if it was in time. Otherwise the
    // screen would show one picture twice every few seconds.
    std::this_thread::sleep_until(now + (isStarting ? std::chrono::milliseconds(1) : frame - lateWakeUp));
}

}
