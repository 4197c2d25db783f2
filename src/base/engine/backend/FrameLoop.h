#pragma once

#include <chrono>

namespace tolvex {

class Display;

// Moves the world on with the clock and shows it, as often as the screen or the target allows.
class FrameLoop {
public:
    explicit FrameLoop(Display& display) : display(display) {}

    // One step of the world, and the wait until the next.
    void Step();

private:
    using Clock = std::chrono::steady_clock;

    Display& display;
    Clock::time_point last = Clock::now();
    Clock::time_point drawn;
};

}
