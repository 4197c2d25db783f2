#pragma once

#include <chrono>

namespace tolvex {

class Display;

// Steps the world in real time and renders it, limited by the screen's refresh rate or the target frame rate.
class FrameLoop {
public:
    explicit FrameLoop(Display& display) : display(display) {}

    // Runs one frame and waits for the next.
    void Step();

private:
    using Clock = std::chrono::steady_clock;

    Display& display;
    Clock::time_point last = Clock::now();
    Clock::time_point drawn;
};

}
