/*
 * Queues actions from other threads and runs them one after another in the thread that calls Run.
 * Both overloads of Enqueue take the same lock, and RunNext holds it only while it takes an action
 * out.
 */
#include "client/link/VekClientMainThreadDispatcher.h"

#include <chrono>

namespace tolvex {

namespace {

constexpr double NormalFrame = 1.0 / 30;
// Per frame, so that expensive actions don't slow down a slow game further.
constexpr std::chrono::milliseconds LongestTime{30};

}

void VekClientMainThreadDispatcher::Enqueue(std::function<void()> action) {
    const std::scoped_lock guard(lock);
    executionQueue.push(std::move(action));
}

void VekClientMainThreadDispatcher::Enqueue(std::vector<std::function<void()>> actions) {
    const std::scoped_lock guard(lock);
    for (auto& action : actions)
        executionQueue.push(std::move(action));
}

void VekClientMainThreadDispatcher::Run(double frameSeconds) {
    const auto end = std::chrono::steady_clock::now() + LongestTime;
    double left = frameSeconds;
    // A frame of 0.12 s runs three actions: 0.087 and 0.053 s remain after the first two, then
    // 0.02, less than a normal frame.
    while (RunNext() && (left -= NormalFrame) >= NormalFrame && std::chrono::steady_clock::now() < end) {
    }
}

bool VekClientMainThreadDispatcher::RunNext() {
    if (!isRunning) return false;
    std::function<void()> action;
    {
        const std::scoped_lock guard(lock);
        if (executionQueue.empty()) return false;
        action = std::move(executionQueue.front());
        executionQueue.pop();
    }
    // Runs outside the lock, so the action may itself call Enqueue.
    action();
    return true;
}

}
