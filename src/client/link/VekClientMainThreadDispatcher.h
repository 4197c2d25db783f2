#pragma once

#include <functional>
#include <mutex>
#include <queue>
#include <vector>

namespace tolvex {

// Passes server responses to the game in order: one per frame, and several while frames are slow. Any thread may
// enqueue.
class VekClientMainThreadDispatcher {
public:
    void Enqueue(std::function<void()> action);
    // Keeps the actions together, even if other threads enqueue some.
    void Enqueue(std::vector<std::function<void()>> actions);
    void Pause() { isRunning = false; }
    void Resume() { isRunning = true; }

    // Call once per frame with the time since the last one. Runs the next action; in a long frame, as many as normal
    // frames would have run in that time. An action that fails is dropped, and the next frame continues after it.
    void Run(double frameSeconds);

private:
    bool RunNext();

    std::mutex lock;
    std::queue<std::function<void()>> executionQueue;
    bool isRunning = true;
};

}
