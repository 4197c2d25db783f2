/*
 * Runs queued work on a fixed set of threads that share one lock. A task moves from `waiting` to
 * `running` under that lock, so the destructor finds it in one of the two. Work and its
 * destruction happen without the lock.
 */
#include "base/core/ThreadPool.h"

#include "base/core/Event.h"

#include <algorithm>
#include <chrono>

namespace tolvex {

ThreadPool::ThreadPool(unsigned threadCount) {
    // The core count can be reported as 0, so there are at least two threads.
    if (threadCount == 0) threadCount = std::max(2U, std::thread::hardware_concurrency());
    for (unsigned i = 0; i < threadCount; ++i)
        threads.emplace_back([this](const std::stop_token& ending) { Serve(ending); });
}

ThreadPool::~ThreadPool() {
    std::deque<Task> dropped;
    {
        const std::scoped_lock guard(lock);
        dropped.swap(waiting);
        // All threads and tasks are asked to stop before the first is joined, so they finish side
        // by side.
        for (auto& thread : threads)
            thread.request_stop();
        for (auto& task : running)
            task.request_stop();
    }
    threads.clear();
}

std::stop_source ThreadPool::Run(Work work) {
    Task task{std::move(work), {}};
    std::stop_source stop = task.stop;
    {
        const std::scoped_lock guard(lock);
        waiting.push_back(std::move(task));
    }
    arrived.notify_all(); // notify_one can lose a wake-up because of a bug in the C library (25847)
    return stop;
}

void ThreadPool::Serve(const std::stop_token& ending) {
    std::unique_lock guard(lock);
    // The wait also succeeds after a stop if work is queued, hence the second test.
    while (arrived.wait(guard, ending, [this] { return !waiting.empty(); }) && !ending.stop_requested()) {
        Task task = std::move(waiting.front());
        waiting.pop_front();
        running.push_back(task.stop);
        guard.unlock();
        try {
            // Work cancelled while it waited is still taken from the queue, but not called.
            if (!task.stop.stop_requested()) task.work(task.stop.get_token());
        } catch (...) {
            LogCaughtError("work on the thread pool");
        }
        task.work = nullptr; // destroying its captures may take a while
        guard.lock();
        running.erase(std::ranges::find(running, task.stop));
    }
}

bool ThreadPool::Sleep(const std::stop_token& stop, double seconds) {
    std::mutex lock;
    std::condition_variable_any never;
    std::unique_lock guard(lock);
    // Nobody notifies this condition, so only the time or a stop ends the wait.
    never.wait_for(guard, stop, std::chrono::duration<double>(seconds), [] { return false; });
    return !stop.stop_requested();
}

}
