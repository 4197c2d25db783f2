#include "base/engine/backend/FrameLoop.h"

#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "base/engine/backend/Display.h"

#include <thread>

namespace tolvex {

void FrameLoop::Step() {
    const Application& application = Application::Get();
    const auto frame =
        std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / application.targetFrameRate));
    const Clock::time_point now = Clock::now();
    display.ReadEvents();
    // Starting the game takes many steps that load something or wait for a response. Skip rendering for most of them.
    const bool isStarting = !application.isReady;
    display.isDrawing = !isStarting || now - drawn >= frame;
    World::Current().Step(std::chrono::duration<double>(now - last).count());
    last = now;
    if (display.isDrawing) drawn = Clock::now();
    std::this_thread::sleep_until(now + (isStarting ? std::chrono::milliseconds(1) : frame));
}

}
