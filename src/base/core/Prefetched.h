#pragma once

#include "base/core/Process.h"
#include "base/core/ThreadPool.h"

#include <chrono>
#include <functional>
#include <future>
#include <memory>
#include <mutex>

namespace tolvex {

// A value that another thread computes before it is needed. The first caller does the work; others wait.
template<class T>
class Prefetched {
public:
    explicit Prefetched(std::function<T()> make) : make(std::move(make)) {}

    // Starts on the program's thread pool.
    static std::shared_ptr<Prefetched> Start(std::function<T()> make) {
        auto coming = std::make_shared<Prefetched>(std::move(make));
        Process::Get<ThreadPool>().Run([coming](const std::stop_token&) { coming->Run(); });
        return coming;
    }

    // Throws what the work has thrown.
    const T& Get() {
        Run();
        return value.get();
    }
    bool IsDoneBefore(std::chrono::steady_clock::time_point end) const {
        return value.wait_until(end) == std::future_status::ready;
    }

private:
    void Run() {
        std::call_once(once, [this] {
            try {
                result.set_value(make());
            } catch (...) {
                result.set_exception(std::current_exception());
            }
            make = nullptr;
        });
    }

    std::function<T()> make;
    std::once_flag once;
    std::promise<T> result;
    std::shared_future<T> value = result.get_future().share();
};

}
