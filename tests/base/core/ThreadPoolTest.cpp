/*
 * Checks how work on a pool reports back, is cancelled and ends with the pool. Results and errors
 * wait in a queue until MainThread::RunQueued calls the receiver. Pools with a single worker make
 * the order predictable, and latches let the test wait for a certain point without sleeping.
 */
#include "base/core/ThreadPool.h"
#include "base/core/Process.h"

#include <atomic>
#include <gtest/gtest.h>
#include <latch>

namespace tolvex {
namespace {

struct Receiver : Trackable {
    void Take(int value) { values.push_back(value); }
    void Fail(std::exception_ptr) { ++failures; }
    // Needs no lock, because the worker doesn't call Take itself; the test's own thread does so in
    // RunQueued.
    std::vector<int> values;
    int failures = 0;
};

struct ThreadPoolTest : testing::Test {
    Process process;
    Receiver receiver;

    std::stop_source Ask(ThreadPool& pool, std::function<int(const std::stop_token&)> work) {
        return pool.Run<int>(std::move(work), {&receiver, &Receiver::Take}, {&receiver, &Receiver::Fail});
    }
};

TEST_F(ThreadPoolTest, PassesResultsAndErrorsToTheMainThread) {
    {
        ThreadPool pool(1);
        std::latch done(1);
        Ask(pool, [](const auto&) { return 7; });
        Ask(pool, [](const auto&) -> int { throw std::runtime_error("no"); });
        // Has no handler for errors, so its exception must not add to the failures of the
        // receiver.
        pool.Run([](const auto&) { throw std::runtime_error("logged"); });
        // The only worker takes the work in order, so this latch opens after the three earlier
        // pieces have finished.
        pool.Run([&](const auto&) { done.count_down(); });
        done.wait();
        EXPECT_TRUE(receiver.values.empty());
    }
    MainThread::RunQueued();
    EXPECT_EQ(receiver.values, std::vector{7});
    EXPECT_EQ(receiver.failures, 1);
}

TEST_F(ThreadPoolTest, CancelledWorkReportsNothing) {
    std::atomic<bool> ranLater = false;
    {
        ThreadPool pool(1);
        std::latch begun(1);
        std::latch ended(1);
        auto running = Ask(pool, [&](const std::stop_token& stop) {
            begun.count_down();
            EXPECT_FALSE(ThreadPool::Sleep(stop, 60));
            return 1;
        });
        auto waiting = pool.Run([&](const auto&) { ranLater = true; });
        begun.wait();
        // Cancelled before the running work: stopping that one first would free the worker, which
        // could then start this one.
        waiting.request_stop();
        running.request_stop();
        pool.Run([&](const auto&) { ended.count_down(); });
        ended.wait();
    }
    MainThread::RunQueued();
    EXPECT_TRUE(receiver.values.empty());
    EXPECT_FALSE(ranLater);
}

TEST_F(ThreadPoolTest, DestructorStopsRunningAndDropsWaitingWork) {
    std::atomic<int> ran = 0;
    std::latch begun(1);
    {
        ThreadPool pool(1);
        pool.Run([&](const std::stop_token& stop) {
            begun.count_down();
            // Sleep returns false when it is stopped early. The final 1 therefore means that the
            // sleep was cut short, and that the waiting work, which would add 10, didn't run.
            ran += ThreadPool::Sleep(stop, 60) ? 100 : 1;
        });
        pool.Run([&](const auto&) { ran += 10; });
        begun.wait();
    }
    EXPECT_EQ(ran, 1);
}

}
}
