#pragma once

#include <functional>
#include <mutex>
#include <queue>
#include <vector>

namespace tolvex {

// Passes the results of the server link to the game in their order, one per frame, and several per frame while frames
// are slow. Any thread may enqueue.
class VekClientMainThreadDispatcher {
public:
    void Enqueue(std::function<void()> action);
    // Keeps the actions together, even if other threads enqueue some.
    void Enqueue(std::vector<std::function<void()>> actions);
    void Pause() { isRunning = false; }
    void Resume() { isRunning = true; }

    // Call once per frame with the time since the last one. Runs the next action, and in a long frame those that its
    // share of normal frames would have run. If an action fails, it is dropped, and the next frame continues after it.
    void Run(double frameSeconds);

private:
    bool RunNext();

    std::mutex lock;
    std::queue<std::function<void()>> executionQueue;
    bool isRunning = true;
};

}
