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

// Threads for work that would delay a frame. The program's pool is Process::Get<ThreadPool>(), to be called on the main
// thread. Its destructor drops waiting work, asks running work to stop, and waits for it.
class ThreadPool {
public:
    using Work = std::function<void(const std::stop_token&)>;

    // By default, one thread for each core.
    explicit ThreadPool(unsigned threadCount = 0);
    ~ThreadPool();
    ThreadPool(const ThreadPool&) = delete;
    ThreadPool& operator=(const ThreadPool&) = delete;

    // Use the result to cancel: waiting work is dropped, running work must check its token. Logs exceptions.
    std::stop_source Run(Work work);

    // Runs the work and passes its result or exception to the main thread; nothing if it was cancelled.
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

    // Waits until the time has passed or a stop is requested. True if the whole time has passed.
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
