#pragma once

#include <functional>
#include <mutex>
#include <queue>
#include <vector>

namespace tolvex {

// Passes the results of the server link to the game in their order, one per frame. Any thread may enqueue.
class VekClientMainThreadDispatcher {
public:
    void Enqueue(std::function<void()> action);
    // Keeps the actions together, even if other threads enqueue some.
    void Enqueue(std::vector<std::function<void()>> actions);
    void Pause() { isRunning = false; }
    void Resume() { isRunning = true; }

    // Runs the next action. If it fails, it is dropped, and the next frame continues with the one after it.
    void RunNext();

private:
    std::mutex lock;
    std::queue<std::function<void()>> executionQueue;
    bool isRunning = true;
};

}
