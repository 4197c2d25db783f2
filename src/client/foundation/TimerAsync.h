#pragma once

#include "base/core/DateTime.h"
#include "base/core/Event.h"

#include <atomic>
#include <functional>
#include <future>
#include <list>
#include <mutex>
#include <stop_token>
#include <thread>

namespace tolvex {

// Repeats an action on its own thread: first after `dueTime`, then `period` after the end of each run.
class TimerAsync {
public:
    using Action = std::function<void(const std::stop_token&)>;

    // With overlap, a run begins one period after the previous one began, even if that one hasn't ended. With recovery,
    // an error is reported and the timer continues; otherwise the timer ends.
    TimerAsync(Action scheduledAction, TimeSpan dueTime, TimeSpan period,
               bool canStartNextActionBeforePreviousIsCompleted, bool automaticErrorRecovery);
    // Stops, and waits for running actions.
    ~TimerAsync();
    TimerAsync(const TimerAsync&) = delete;
    TimerAsync& operator=(const TimerAsync&) = delete;

    // Subscribe before the start. Called on the timer's thread.
    Event<TimerAsync&, std::exception_ptr> OnError;

    void Start();
    // Returns when the last action has ended.
    void Stop();
    bool IsRunning() const { return isRunning; }

private:
    void RunScheduledAction(const std::stop_token& stop);
    void RunTimedAction(const std::stop_token& stop);
    void Report();

    const Action scheduledAction;
    const TimeSpan dueTime;
    const TimeSpan period;
    const bool overlaps;
    const bool recovers;

    std::mutex lock; // makes Start and Stop exclusive
    std::atomic<bool> isRunning = false;
    std::list<std::future<void>> overlapping;
    std::stop_source stopping; // of the running loop
    std::jthread loop;
};

}
