#include "client/link/VekClientMainThreadDispatcher.h"

namespace tolvex {

void VekClientMainThreadDispatcher::Enqueue(std::function<void()> action) {
    const std::scoped_lock guard(lock);
    executionQueue.push(std::move(action));
}

void VekClientMainThreadDispatcher::Enqueue(std::vector<std::function<void()>> actions) {
    const std::scoped_lock guard(lock);
    for (auto& action : actions)
        executionQueue.push(std::move(action));
}

void VekClientMainThreadDispatcher::RunNext() {
    if (!isRunning) return;
    std::function<void()> action;
    {
        const std::scoped_lock guard(lock);
        if (executionQueue.empty()) return;
        action = std::move(executionQueue.front());
        executionQueue.pop();
    }
    action();
}

}
