#pragma once

#include <functional>
#include <mutex>
#include <queue>
#include <vector>

namespace tolvex {

// Hands the results of the server link to the game, one a frame and in their order. Any thread may enqueue.
class VekClientMainThreadDispatcher {
public:
    void Enqueue(std::function<void()> action);
    // Nothing that another thread enqueues comes between them.
    void Enqueue(std::vector<std::function<void()>> actions);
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
