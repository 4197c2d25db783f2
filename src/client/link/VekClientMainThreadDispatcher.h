#pragma once

#include <functional>
#include <mutex>
#include <queue>

namespace tolvex {

// Hands the results of the server link to the game, one a frame and in their order. Any thread may enqueue.
class VekClientMainThreadDispatcher {
public:
    void Enqueue(std::function<void()> action);
    void Pause() { isRunning = false; }
    void Resume() { isRunning = true; }

    // Runs the next action; one that fails is gone, and the frame after runs the next.
    void RunNext();

private:
    std::mutex lock;
    std::queue<std::function<void()>> executionQueue;
    bool isRunning = true;
};

}
