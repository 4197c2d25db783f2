/*
 * Hands actions from other threads to the claimed thread through a locked queue, which that thread
 * empties with RunQueued.
 */
#include "base/core/MainThread.h"

#include "base/core/Guarded.h"

#include <mutex>
#include <thread>
#include <vector>

namespace tolvex {

namespace {

// Until Claim, this id matches no thread, so Run queues its actions.
std::atomic<std::thread::id> mainThread;
std::mutex queueLock;
std::vector<std::function<void()>> queued;

}

void MainThread::Claim() {
    mainThread = std::this_thread::get_id();
}

bool MainThread::IsCurrent() {
    return mainThread.load() == std::this_thread::get_id();
}

void MainThread::Post(std::function<void()> action) {
    const std::scoped_lock guard(queueLock);
    queued.push_back(std::move(action));
}

void MainThread::Run(std::function<void()> action) {
    if (!IsCurrent()) return Post(std::move(action));
    Guarded("an action on the main thread", action);
}

void MainThread::RunQueued() {
    std::vector<std::function<void()>> actions;
    {
        const std::scoped_lock guard(queueLock);
        // Empties the queue before running anything, so an action can call Post without a
        // deadlock.
        actions.swap(queued);
    }
    for (auto& action : actions)
        Run(std::move(action));
}

}
