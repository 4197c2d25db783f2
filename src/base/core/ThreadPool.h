#pragma once

#include "base/core/Delegate.h"
#include "base/core/MainThread.h"

#include <condition_variable>
#include <deque>
#include <exception>
#include <functional>
#include <mutex>
#include <optional>
#include <stop_token>
#include <thread>
#include <vector>

namespace tolvex {

// Threads for work that would hold up a frame. The program's own is Process::Get<ThreadPool>(), asked for on the main
// thread; work that waits when the pool ends is dropped, and running work is asked to stop and awaited.
class ThreadPool {
public:
    using Work = std::function<void(const std::stop_token&)>;

    // By default as many threads as the machine has cores.
    explicit ThreadPool(unsigned threadCount = 0);
    ~ThreadPool();
    ThreadPool(const ThreadPool&) = delete;
    ThreadPool& operator=(const ThreadPool&) = delete;

    // The answer cancels: work that has not begun never does, and running work sees it in its token.
    // An error of the work is logged.
    std::stop_source Run(Work work);

    // Runs the work and hands its result, or its error, to the main thread; nothing when it was cancelled.
    template<class T>
    std::stop_source Run(std::function<T(const std::stop_token&)> work, Delegate<T> done,
                         Delegate<std::exception_ptr> failed) {
        return Run(
            [work = std::move(work), done = std::move(done), failed = std::move(failed)](const std::stop_token& stop) {
                std::exception_ptr error;
                std::optional<T> result;
                try {
                    result = work(stop);
                } catch (...) {
                    error = std::current_exception();
                }
                auto shared = std::make_shared<std::optional<T>>(std::move(result));
                MainThread::Post([=] {
                    if (stop.stop_requested()) return;
                    if (error) return failed(error);
                    done(*std::move(*shared));
                });
            });
    }

    // Waits, but no longer than until the token asks to stop. True when the whole time has passed.
    static bool Sleep(const std::stop_token& stop, double seconds);

private:
    struct Task {
        Work work;
        std::stop_source stop;
    };

    void Serve(const std::stop_token& ending);

    std::mutex lock;
    std::condition_variable_any arrived;
    std::deque<Task> waiting;
    std::vector<std::stop_source> running;
    std::vector<std::jthread> threads;
};

}
