/*
 * Runs repeated actions on a TimerAsync and checks what happens on failures, on stopping and on
 * overlap. The actions run on other threads than the test, so atomics and latches carry the
 * results. The last two constructor arguments decide whether actions may overlap and whether the
 * timer goes on after a failure.
 */
#include "client/foundation/TimerAsync.h"
#include "base/core/Errors.h"

#include <gtest/gtest.h>
#include <latch>

namespace tolvex {
namespace {

TEST(TimerAsyncTest, ReportsFailuresAndContinues) {
    std::atomic<int> runs = 0;
    std::atomic<int> errors = 0;
    std::latch thrice(3);
    TimerAsync timer(
        [&](const std::stop_token&) {
            // A latch may not be counted below zero, so runs after the third leave it alone.
            if (++runs <= 3) thrice.count_down();
            throw Error("no");
        },
        {}, TimeSpan::FromMilliseconds(1), false, true);
    const auto owner = std::make_shared<int>();
    timer.OnError += {owner, [&](TimerAsync&, std::exception_ptr) { ++errors; }};
    timer.Start();
    timer.Start();
    thrice.wait();
    timer.Stop();
    timer.Stop();
    EXPECT_FALSE(timer.IsRunning());
    // A failure while the timer is being stopped isn't reported.
    EXPECT_GE(errors, runs - 1);
    // There were at least three runs, and at most one of them goes unreported.
    EXPECT_GE(errors, 2);
}

TEST(TimerAsyncTest, StopsAtTheFirstFailureOtherwise) {
    // One count for each Start: the first failure ends the timer, even though the handler throws
    // as well, and it can then be started again.
    std::latch failed(2);
    TimerAsync timer([](const std::stop_token&) { throw Error("no"); }, {}, {}, false, false);
    const auto owner = std::make_shared<int>();
    timer.OnError += {owner, [&](TimerAsync&, std::exception_ptr) {
                          failed.count_down();
                          throw Error("also no");
                      }};
    timer.Start();
    while (timer.IsRunning())
        std::this_thread::yield();
    timer.Start();
    failed.wait();
}

TEST(TimerAsyncTest, CanBeStoppedByItsFirstAction) {
    for (int round = 0; round < 100; ++round) {
        std::atomic<int> runs = 0;
        std::unique_ptr<TimerAsync> timer;
        // The variable must be set before Start, because the action reaches the timer through it.
        // Stop is called from inside the action here, so it may not wait for that action to end.
        timer = std::make_unique<TimerAsync>(
            [&](const std::stop_token&) {
                ++runs;
                timer->Stop();
            },
            TimeSpan{}, TimeSpan{}, false, true);
        timer->Start();
        while (timer->IsRunning())
            std::this_thread::yield();
        EXPECT_EQ(runs, 1);
    }
}

TEST(TimerAsyncTest, ActionsMayOverlapAndTheEndWaitsForThem) {
    // The latch opens only when three actions are inside at the same time; without overlap the
    // test would hang.
    std::latch together(3);
    std::atomic<int> ended = 0;
    {
        TimerAsync timer(
            [&](const std::stop_token& stop) {
                if (!stop.stop_requested() && !together.try_wait()) together.arrive_and_wait();
                ++ended;
            },
            {}, TimeSpan::FromMilliseconds(5), true, true);
        timer.Start();
        together.wait();
    }
    // The timer's destructor has waited for the running actions, so the three that met at the
    // latch have been counted.
    EXPECT_GE(ended, 3);
    EXPECT_THROW(TimerAsync({}, {}, {}, false, false), MissingArgumentError);
    EXPECT_THROW(TimerAsync([](const auto&) {}, {}, TimeSpan{-1}, false, false), OutOfRangeError);
}

}
}
